using Tarnwick.Lobby;
using Tarnwick.Tests.Backend;

namespace Tarnwick.Tests.Lobby;

/// <summary>How the lobby treats the backend's answers.</summary>
public sealed class BackendAnswerTests : IDisposable
{
    readonly BackendClient client = new();
    readonly List<MasterJobAddPopupMaster> popups = [];

    public BackendAnswerTests() => client.Process.Do(() => MasterJobManager.SubscriptJob(this, (MasterJobAddPopupMaster popup) =>
    {
        popups.Add(popup);
        return new MasterJobAddPopupMasterCallback();
    }));

    public void Dispose() => client.Dispose();

    void Answer(int error, string response = "{}") => client.Reply = $$"""{"error_code":{{error}},"response":{{response}}}""";

    T Start<T>(T worker) where T : MasterWorkerAsync
    {
        client.Process.Do(() => client.Process.Scenes.Kept.Add(new SceneObject("Worker") { Components = [worker] }));
        client.Ask(async () =>
        {
            await worker.ActiveMasterWorker();
            return true;
        });
        return worker;
    }

    [Fact]
    public void AnUnknownPlayersPhoneRestartsButNotEndlessly()
    {
        var restarts = 0;
        client.Process.Scenes.Define("Restarter", () =>
        {
            restarts++;
            return [];
        });
        Start(new MasterWorkerResponseErrorHandler());
        int After(int code, double seconds = 0)
        {
            Answer(code);
            client.Clock.Run(seconds);
            client.Ask(VellApi.SyncGifts);
            client.Clock.Run(1);
            return restarts;
        }

        Assert.Equal((0, 0, 1, 1, 2), (After(0), After(403), After(416), After(416, 60), After(416, 600)));
    }

    [Fact]
    public void ForgettingAnAccountOrItsPhoneReportsTheResult()
    {
        var hud = Start(new MasterWorkerTestLobbyHud());
        foreach (var (press, code, popup) in new (Action, int, string)[]
        {
            (hud.ForgetAccount, 0, "ForgettingAccountSuccess"), (hud.ForgetAccount, 107, "ForgettingAccountFailed"),
            (hud.DeActiveDeviceOnAccount, 0, "DeActiveDeviceOnAccountSuccess"), (hud.DeActiveDeviceOnAccount, 107, "DeActiveDeviceOnAccountFailed"),
        })
        {
            Answer(code);
            client.Process.Do(press);
            client.Clock.Run(1);
            Assert.Equal(popup, popups[^1].PopupName);
        }
    }

    [Theory]
    [InlineData(0, true, "o 77 paid", "Offer")]
    [InlineData(0, false, "", "Offer")]
    [InlineData(107, true, "", "PostFailed")]
    [InlineData(191, true, "", "ItemIsNotAvailable")]
    public void AnOfferIsBoughtThroughAnInvoiceAndAPayment(int code, bool pays, string expected, string lastTold)
    {
        client.Process.Do(() =>
        {
            MasterJobManager.SubscriptJob(this, (MasterJobGetTargetMarket _) => new MasterJobGetTargetMarketCallback(EnumMarketTarget.ZarinPal));
            MasterJobManager.SubscriptJob(this, (MasterJobPurchaseProduct job) =>
                new MasterJobPurchaseProductCallback(pays && job is { IsPackage: true, Sku: "i", Amount: 150, InvoiceId: 77 }, job.Sku, "paid",
                    job.MarketTarget));
        });
        var bought = "";
        client.Ask(() => new ModuleShowOffer().Execute(new(
            new("o", "i", "p", "", 200, 150, Date.Read("2022-02-03 08:00:00"), Date.Read("2022-01-01 00:00:00")),
            (offer, invoice, token) => bought = $"{offer.OfferId} {invoice} {token}")));
        var popup = Assert.Single(popups);
        Assert.Equal(("150 تومان", "800:0:0"), (popup.RButtonTexts![0], popup.CustomDynamicData![0].value.stringValue));

        Answer(code, """{"invoice_info":{"invoice_id":77}}""");
        client.Process.Do(popup.ButtonEvents[0]!);
        client.Clock.Run(1);
        Assert.EndsWith("&store_item_id=p&market_id=4", client.Form);
        Assert.Equal((expected, lastTold), (bought, popups[^1].PopupName));
    }
}
