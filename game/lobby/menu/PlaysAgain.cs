namespace Tarnwick.Lobby;

/// <summary>Whoever wants to play again after a match finds himself on the way to the next table at once: with strangers, or with the same friends.</summary>
public sealed class PlaysAgain(Button play, Action? withFriends) : Component
{
    protected override void OnStart()
    {
        var known = PublicData.Instance.dataHandler;
        if (!known.Remove(PublicDataKeys.PlaysAgain)) return;
        var isFromQueue = known.Int(PublicDataKeys.MatchMakerTypeConnection) == (int)EnumConnectMatchType.Random;
        if (withFriends is not null && !isFromQueue && known.Text(PublicDataKeys.MatchType) == nameof(MatchType.Party)) withFriends();
        else play.Press();
    }
}
