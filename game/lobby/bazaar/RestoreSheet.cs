using System.Globalization;

namespace Tarnwick.Lobby;

/// <summary>Finds goods that were paid but never arrived. Lists the player's last payments.</summary>
public sealed class RestoreSheet : FormSheet
{
    static readonly PersianCalendar calendar = new();

    readonly Column purchaseDetailParent;

    /// <param name="help">Opens the help for payments.</param>
    public RestoreSheet(Action help) : this(
        new() { Spacing = 12 }, new("در پرداخت گیر کرده‌ام") { Name = "Payment help", Style = Buttons.Bare, Pressed = help })
    {
    }

    RestoreSheet(Column details, Button help) : base(
        "Restore", "چیزی خریدی و نرسید؟", "پرداختت را بزن، یا شماره‌اش را بنویس.", "شماره‌ی پرداخت", "پیدایش کن", details, help) =>
        purchaseDetailParent = details;

    public void Open()
    {
        EventTracerExtensions.AddEvent("Tap purchase recovery btn");
        CreatePurchaseDetailContents().Detach(Name);
        Show();
    }

    async Task CreatePurchaseDetailContents()
    {
        purchaseDetailParent.DestroyChildrenNow();
        foreach (var payment in Payments.Own.Where(static payment => payment.HasNumber).ToArray())
        {
            var item = await Goods.Find(payment.ItemId);
            var row = new Button { Name = "Payment", Style = LobbyLooks.Line, Along = Along.Start, Spacing = 20, Pressed = () => input.Text = payment.Token };
            row.Add(new Image(item?.Icon?.Path ?? "icons/gift") { Size = new(80) });
            row.Add(new Label(item?.DisplayName ?? "بسته‌ی ویژه") { Style = Styles.Body, Grow = 1 });
            row.Add(new Label(When(payment.At)) { Style = Styles.Small });
            purchaseDetailParent.Add(row);
        }
        if (purchaseDetailParent.Children.Count == 0)
            purchaseDetailParent.Add(new Label("این‌جا هنوز چیزی نخریده‌ای.") { Style = Styles.Small, Side = TextSide.Centre });
    }

    static string When(DateTime at) =>
        string.Create(CultureInfo.InvariantCulture, $"{calendar.GetYear(at)}/{calendar.GetMonth(at)}/{calendar.GetDayOfMonth(at)}، {at:HH:mm}");

    protected override async Task<bool> Confirmed(string typed)
    {
        var market = (await MasterJobManager.DoJob(new MasterJobGetTargetMarket())).TargetMarket;
        var answer = await Waiting.For(() => VellApi.RestorePurchase((int)market, typed));
        // The answer may have been lost although it worked.
        if (answer.Success || answer.ErrorCode == VellErrorCode.PostFailed) await MasterJobManager.DoJob(new MasterJobSyncGiftData());
        if (answer.Success) EventTracerExtensions.AddEvent("Success Recovery Purchase");
        else if (answer.ErrorCode == VellErrorCode.PostFailed) await MasterWorkerIap.TellUnreachable();
        else await Popups.Tell("Store", answer.ErrorCode switch
        {
            VellErrorCode.OldTokenFromOwnPlayerPurchaseSuccess or VellErrorCode.UsedTokenBefore => "UsedTokenBefore",
            VellErrorCode.AccessLimited => "AccessLimited",
            VellErrorCode.InvalidPurchaseToken or VellErrorCode.InvalidToken => "InvalidPurchaseToken",
            _ => "RestorePurchaseFailed",
        });
        return answer.Success;
    }
}
