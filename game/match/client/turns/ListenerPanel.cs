namespace Tarnwick.Match.Client;

/// <summary>For those who listen: when their own turn comes, and for the dead that they may go.</summary>
public sealed class ListenerPanel : OwnPanel
{
    readonly Label text = new() { Style = Styles.Body, Side = TextSide.Centre };

    /// <summary>For whoever is out. It stands far from where he voted a moment ago, and takes no touch that was meant for his vote.</summary>
    public readonly Button again = new("یک دست دیگر")
    {
        Name = "Play again", Style = ActionsPanel.Small, Icon = "icons/mask", Active = false, Components = [new DeafAtFirst(2)],
    };

    public ListenerPanel() : base("Other's turn") => Children = [text];

    /// <summary>He is out: nobody needs him here any more.</summary>
    public bool IsWatching
    {
        get;
        set
        {
            (field, again.Active) = (value, value);
            if (value) text.Text = "دیگر فقط تماشا می‌کنی و می‌شنوی. اگر خواستی برو؛ جریمه‌ای ندارد.";
        }
    }

    /// <summary>Says how many speak before the player does.</summary>
    public void Wait(string speaker, int before) =>
        text.Spans = Markup.Read(before == 0 ? $"بعد از {speaker} نوبت توست." : $"{before} نفر دیگر تا نوبت تو");

    /// <summary>He may talk whenever he likes.</summary>
    public void TalkFreely() => text.Text = "میکروفونت باز است؛ آزادانه حرف بزن.";
}
