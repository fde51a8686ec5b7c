namespace Tarnwick.Lobby;

/// <summary>A page of the training that only stands there.</summary>
public class TabTraining(Widget panel, Button page) : BaseTab
{
    public override void Init() { }

    public override void RunCommand(string commandName, ITabCommandData? iArgs) { }

    public override void Active() => (panel.Active, page.Style) = (true, LobbyLooks.ChosenPage);

    public override void InActive() => (panel.Active, page.Style) = (false, LobbyLooks.Page);
}
