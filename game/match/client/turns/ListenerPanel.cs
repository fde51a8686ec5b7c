namespace Tarnwick.Match.Client;

/// <summary>Tells listeners when their own turn comes, and the dead that they can leave.</summary>
public sealed class ListenerPanel : OwnPanel
{
    readonly Label text = new() { Style = Styles.Body, Side = TextSide.Centre };

    /// <summary>For players who are out. Ignores touches at first, because they may be meant for the vote's buttons.</summary>
    public readonly Button again = new("یک دست دیگر")
    {
        Name = "Play again", Style = ActionsPanel.Small, Icon = "icons/mask", Active = false, Components = [new DeafAtFirst(2)],
    };

    public ListenerPanel() : base("Other's turn") => Children = [text];

    /// <summary>Whether the player is out and can leave.</summary>
    public bool IsWatching
    {
        get;
        set
        {
            (field, again.Active) = (value, value);
            if (value) text.Text = "دیگر فقط تماشا می‌کنی و می‌شنوی. اگر خواستی برو؛ جریمه‌ای ندارد.";
        }
    }

    /// <summary>Shows how many players speak before this one.</summary>
    public void Wait(string speaker, int before) =>
        text.Spans = Markup.Read(before == 0 ? $"بعد از {speaker} نوبت توست." : $"{before} نفر دیگر تا نوبت تو");

    /// <summary>Tells the player that he can talk at any time.</summary>
    public void TalkFreely() => text.Text = "میکروفونت باز است؛ آزادانه حرف بزن.";
}
