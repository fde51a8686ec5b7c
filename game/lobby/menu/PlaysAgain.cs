namespace Tarnwick.Lobby;

/// <summary>After "play again", leads straight to the next table: with strangers, or with the same friends.</summary>
public sealed class PlaysAgain(Button play, Action? withFriends) : Component
{
    /// <summary>Seconds in which greetings wait, until the player has reached the next window.</summary>
    const double ArrivalTime = 12;

    double startTime = double.NegativeInfinity;

    public bool IsOnWay => Process.Time < startTime + ArrivalTime;

    protected override void OnStart()
    {
        var known = PublicData.Instance.dataHandler;
        if (!known.Remove(PublicDataKeys.PlaysAgain)) return;
        startTime = Process.Time;
        var isFromQueue = known.Int(PublicDataKeys.MatchMakerTypeConnection) == (int)EnumConnectMatchType.Random;
        if (withFriends is not null && !isFromQueue && known.Text(PublicDataKeys.MatchType) == nameof(MatchType.Party)) withFriends();
        else play.Press();
    }
}
