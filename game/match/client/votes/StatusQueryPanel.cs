namespace Tarnwick.Match.Client;

/// <summary>Asks the player whether he wants to know how the city stands, and says how many want to.</summary>
public sealed class StatusQueryPanel : OwnPanel
{
    public readonly Button buttonAsk = new("وضعیت را بپرس") { Name = "Ask", Style = Buttons.Second, Icon = "icons/question" };
    readonly Label textCount = new() { Style = Styles.Small, Side = TextSide.Centre };

    public StatusQueryPanel() : base("Status request") => Children =
    [
        new Label("می‌خواهی بدانی از هر گروه چند نفر رفته‌اند؟") { Style = Styles.Body, Side = TextSide.Centre }, buttonAsk, textCount,
    ];

    /// <summary>How many want to know.</summary>
    public int Asking { set => textCount.Text = value == 0 ? "هنوز کسی نپرسیده است" : $"{value} نفر وضعیت شهر را می‌پرسند"; }
}
