namespace Tarnwick.Scenes;

// The end of a scripted match, whose result has more details than others.
public sealed partial class MatchScene
{
    void ShowScriptedEnd(GameOverView end, MasterWorkerPlayersHud seats)
    {
        if (scriptSystems is not []) huds.Add(new MasterWorkerGameOverHyBirdHud(end, seats) { Links = [new MasterWorkerLinkGameOverHyBirdHud()] });
    }
}
