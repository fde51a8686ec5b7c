namespace Tarnwick.Scenes;

// How a match of scripts ends. They tell more of it than the other matches do.
public sealed partial class MatchScene
{
    void ShowScriptedEnd(GameOverView end, MasterWorkerPlayersHud seats)
    {
        if (scriptSystems is not []) huds.Add(new MasterWorkerGameOverHyBirdHud(end, seats) { Links = [new MasterWorkerLinkGameOverHyBirdHud()] });
    }
}
