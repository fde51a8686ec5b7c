namespace Tarnwick.Scenes;

/// <summary>Shows text messages above everything else, as a telephone does. Touching one closes it.</summary>
public sealed class TextMessages : Component
{
    const double VisibleTime = 60;

    readonly Label text = new() { Style = Styles.Body, Side = TextSide.Centre };
    readonly View notice;
    int newest;

    public TextMessages() => notice = new("Text message")
    {
        Anchor = Anchor.AcrossTop, Inset = new(60, 60), MaxSize = LobbyLooks.Readable, Style = Panels.Toast with { Radius = 44 },
        Transition = Transition.Rise with { From = new(0, -160) },
        Children = [new Button { Name = "Put away", Style = Buttons.Bare, Anchor = Anchor.Fill, Pressed = () => notice!.Hide() }, text],
    };

    protected override void OnStart()
    {
        Process.Scenes.Kept.Add(new Canvas("Text messages") { Order = 1000, KeepSafe = true, Children = [notice] });
        // Once the player is signed in, the code is no longer needed.
        Process.Scenes.Opened.Add(PutAway);
    }

    protected override void OnDestroyed() => Process.Scenes.Opened.Remove(PutAway);

    void PutAway(Scene opened) => notice.Hide();

    public void Show(string message) => ShowFor(message).Detach(this);

    async Task ShowFor(string message)
    {
        var (mine, key, end) = (++newest, AccountKey.Value, Process.Time + VisibleTime);
        text.Text = message;
        notice.Show();
        // A player who has got his account's key needs no code, and the message would cover what lies below.
        await Wait.Until(() => mine != newest || AccountKey.Value != key || Process.Time >= end);
        if (mine == newest) notice.Hide();
    }
}
