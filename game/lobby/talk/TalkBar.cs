namespace Tarnwick.Lobby;

/// <summary>Talking outside of a match: a button to hold while speaking, with the remaining time.</summary>
public sealed class TalkBar : Row
{
    static readonly ButtonStyle usual = Buttons.Round with { Padding = new(30), IconSize = 64 };
    static readonly ButtonStyle speaking = usual with { Fill = Palette.TurquoiseDeep, Border = new(Palette.TurquoiseLight, 4) };

    readonly Image meter = new("ornament/shamseh") { Size = new(170), Tint = Palette.Saffron, FillWay = FillWay.Clockwise };
    readonly Label hint = new() { Style = Styles.Small, Grow = 1, MaxLines = 2 };

    public TalkBar() : base("Talk")
    {
        Spacing = 24;
        Across = Across.Centre;
        Wraps = true;
        // Only the reconnect button may wrap: the microphone must not move while it is held.
        Children =
        [
            new Row { Grow = 1, Spacing = 24, Across = Across.Centre,
                Children = [new Panel { Size = new(170), Children = [meter, Microphone] }, hint, Lock] }, Reconnect,
        ];
    }

    public Button Microphone { get; } = new() { Name = "Talk", Icon = "icons/microphone", Style = usual };

    /// <summary>Keeps the microphone open without holding the button.</summary>
    public Button Lock { get; } = new() { Name = "Lock talk", Icon = "icons/lock", Style = Buttons.Round, Active = false };

    public Button Reconnect { get; } = new("دوباره وصل کن") { Name = "Reconnect talk", Style = Buttons.Quiet, Active = false };

    /// <param name="isMuted">Whether the table is muted.</param>
    /// <param name="needsPause">Whether the player tries to talk, but needs a pause first.</param>
    public void Show(TalkState state, bool talks, bool isLocked, bool isMuted = false, bool needsPause = false)
    {
        Microphone.Interactable = state == TalkState.LoggedIn && !isMuted;
        Microphone.Icon = isMuted ? "icons/microphone-off" : "icons/microphone";
        Microphone.Style = talks ? speaking : usual;
        Reconnect.Active = state == TalkState.LoggedOut;
        Lock.Active = Microphone.Interactable;
        Lock.Style = isLocked ? Buttons.Round with { Fill = Palette.SaffronDeep } : Buttons.Round;
        hint.Text = state switch
        {
            TalkState.LoggedOut => "صدایت وصل نیست.",
            TalkState.LoggedIn when isMuted => "فعلاً فقط گوش می‌دهی.",
            TalkState.LoggedIn when needsPause => "صدایت را نمی‌شنوند؛ کمی بعد دوباره بزن.",
            TalkState.LoggedIn when talks && !GameProcess.Current.The<Microphone>().IsPluggedIn => "میکروفونت وصل نیست.",
            TalkState.LoggedIn => talks ? "بقیه صدایت را می‌شنوند." : "تا حرف می‌زنی، دکمه را نگه دار.",
            _ => "صدایت وصل می‌شود…",
        };
    }

    /// <summary>Share of the talking time that is left.</summary>
    public float Left { set => meter.Fill = MathF.Round(value * 50) / 50; }
}
