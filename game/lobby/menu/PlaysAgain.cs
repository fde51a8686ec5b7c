namespace Tarnwick.Lobby;

/// <summary>Whoever wants to play again after a match finds himself on the way to the next table at once.</summary>
public sealed class PlaysAgain(Button play) : Component
{
    protected override void OnStart()
    {
        if (PublicData.Instance.dataHandler.Remove(PublicDataKeys.PlaysAgain)) play.Press();
    }
}
