namespace Tarnwick.Match.Client;

/// <summary>Asks whether the player wants to know how many of each side have left, and shows how many others do.</summary>
public sealed class StatusQueryPanel : OwnPanel
{
    public readonly Button buttonAsk = new() { Name = "Ask", Style = Beside(Buttons.Second), Icon = "icons/question" };
    readonly Label textCount = new() { Style = Styles.Small, Side = TextSide.Centre, MaxLines = 1, SmallestSize = 26 };

    public StatusQueryPanel() : base("Status request") => Children =
    [
        InOneRow(new Column
        {
            Grow = 1,
            Children =
            [
                new Label("تو هم می‌پرسی؟")
                {
                    Style = Styles.Heading with { Size = 44, Colour = Palette.SaffronLight }, Side = TextSide.Centre, MaxLines = 1, SmallestSize = 30,
                },
                textCount,
            ],
        }, buttonAsk),
    ];

    /// <summary>Shows how many players have asked, and how many are needed.</summary>
    public void Count(int asking, int needed, bool asked)
    {
        textCount.Text = asking >= needed ? "به همه می‌گوییم"
            : asking > 0 ? $"تا حالا {asking} از {needed} نفر"
            : $"{needed} نفر لازم است";
        (buttonAsk.Interactable, buttonAsk.Text) = (!asked, asked ? "پرسیدی" : "من هم می‌پرسم");
    }
}
