namespace Tarnwick.Match.Client;

/// <summary>For those who listen: whom they hear, and when their own turn comes.</summary>
public sealed class ListenerPanel : OwnPanel
{
    readonly Label text = new() { Style = Styles.Body, Side = TextSide.Centre };

    public readonly Button again = new("یک دست دیگر") { Name = "Play again", Style = Buttons.Second, Icon = "icons/mask", Active = false };

    public ListenerPanel() : base("Other's turn") => Children = [text, again];

    /// <summary>He is out: nobody needs him here any more.</summary>
    public void Watch()
    {
        text.Text = "دیگر فقط تماشا می‌کنی و می‌شنوی. اگر خواستی برو؛ جریمه‌ای ندارد.";
        again.Active = true;
    }

    /// <param name="before">How many speak before the player does, if he still will.</param>
    public void Hear(string speaker, int? before) => text.Spans = Markup.Read(before switch
    {
        null => $"به {speaker} گوش بده.",
        0 => $"بعد از {speaker} نوبت توست.",
        _ => $"{before} نفر دیگر تا نوبت تو",
    });

    /// <summary>He may talk whenever he likes.</summary>
    public void TalkFreely() => text.Text = "میکروفونت باز است؛ آزادانه حرف بزن.";
}
