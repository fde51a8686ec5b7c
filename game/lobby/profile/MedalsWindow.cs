namespace Tarnwick.Lobby;

public sealed class MedalsWindow : LobbyWindow
{
    public MedalsWindow(IReadOnlyList<MedalGroup> medals) : base("Medals", "نشان‌ها")
    {
        UiContentMedal[] cards = [.. medals.Select(static medal => new UiContentMedal(medal))];
        Body.Add(new ScrollView { Anchor = Anchor.Fill, Children = [new Column { Padding = new(36, 28), Spacing = 16, Children = cards }] });
        Hud = new() { medalGroups = medals, view = this, contents = cards };
        Back.Pressed = Hud.HideView;
    }

    public MasterWorkerMedalsHud Hud { get; }
}
