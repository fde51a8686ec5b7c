using Tarnwick.Look;

namespace Tarnwick.Tests.Framework;

public class PurchaseTests
{
    readonly HandClock clock = new();
    readonly GameProcess phone = new("phone");
    readonly PopupGroup window;
    readonly List<string> done = [];

    public PurchaseTests()
    {
        PopupGroup? made = null;
        phone.Run(() => phone.The<Screen>().Resize(new(450, 1000)));
        phone.Use(Controls.Theme);
        phone.Scenes.Define("shop", () =>
        {
            made = PopupWindows.StoreProductPurchase();
            var hud = new MasterWorkerPopupHud { groups = [made, PopupWindows.Message()] };
            return WorkerScene.Of([new MasterWorkerStaticsInitiator(), hud])
                .Append(new Canvas { Children = [.. hud.groups.Select(static group => group.View)] });
        });
        clock.Add(phone);
        phone.Run(() => phone.Scenes.Load("shop").Detach("test"));
        clock.Run(.5);
        window = made!;
    }

    void Show(string message, PopupButtonInfo? button, bool haveAlternative = false, string alternative = "", bool gems = true) =>
        clock.Ask(phone, new MasterJobShowStoreProductPurchase(
            "Store", message, "120", phone.The<Pictures>().Get("icons/gift"), button, button is not null, haveAlternative, alternative, gems));

    (string Title, string Alternative, string Buttons, string? Currency) Seen
    {
        get
        {
            Assert.True(window.View.IsVisible && window.images[0].Active);
            var buttons = window.buttons!.Children.OfType<Button>().ToArray();
            return (window.texts[0].Text, window.texts[1].Active ? window.texts[1].Text : "", string.Join(", ", buttons.Select(static button => button.Text)),
                buttons.FirstOrDefault()?.Icon);
        }
    }

    [Fact]
    public void APurchaseIsConfirmedWithItsPriceAndReported()
    {
        clock.Ask(phone, new MasterJobAddPopupMessage(true, "خبر", "چای آماده است", true));
        Show("Purchase", new(null, () => done.Add("bought")), gems: false);
        Assert.Equal(("این را می‌خری؟", "", "120, بی‌خیال", "icons/coin"), Seen);
        phone.Run(window.buttons!.Children.OfType<Button>().First().Press);
        Assert.False(window.View.IsVisible);

        Show("Purchase Success", new("بپوشش", () => done.Add("worn")), haveAlternative: true);
        Assert.Equal(("مبارکت باشد!", "از همین حالا مال توست.", "بپوشش", null), Seen);
        Show("Purchase Success", null, haveAlternative: true, alternative: "تا فردا مال توست.");
        Assert.Equal(("مبارکت باشد!", "تا فردا مال توست.", "", null), Seen);
        phone.Run(window.PressBackground);
        Assert.False(window.View.IsVisible);
        Assert.Equal(["bought"], done);
        // The popup that was open before keeps waiting for its own answer.
        Assert.Single(phone.Scenes.All<PopupGroup>(), static group => group.View.IsVisible);
    }
}
