namespace Tarnwick.Match.Client;

/// <summary>For those who listen: whom they hear, and when their own turn comes.</summary>
public sealed class ListenerPanel : OwnPanel
{
    readonly Label text = new() { Style = Styles.Body, Side = TextSide.Centre };

    public ListenerPanel() : base("Other's turn") => Children = [text];

    /// <param name="before">How many speak before the player does, if he still will.</param>
    public void Hear(string speaker, int? before) => text.Spans = Markup.Read(before switch
    {
        null => $"به {speaker} گوش بده.",
        0 => $"بعد از {speaker} نوبت توست.",
        _ => $"{before} نفر دیگر تا نوبت تو",
    });

    /// <summary>He may talk whenever he likes.</summary>
    public void TalkFreely() => text.Text = "میکروفنت باز است؛ آزادانه حرف بزن.";
}
