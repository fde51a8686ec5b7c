namespace Tarnwick.Lobby;

/// <summary>Whoever wants to play again after a match finds himself on the way to the next table at once: with strangers, or with the same friends.</summary>
public sealed class PlaysAgain(Button play, Action? withFriends) : Component
{
    /// <summary>For so many seconds no greeting comes in his way: by then a window stands before him.</summary>
    const double Way = 12;

    double begun = double.NegativeInfinity;

    public bool IsOnWay => Process.Time < begun + Way;

    protected override void OnStart()
    {
        var known = PublicData.Instance.dataHandler;
        if (!known.Remove(PublicDataKeys.PlaysAgain)) return;
        begun = Process.Time;
        var isFromQueue = known.Int(PublicDataKeys.MatchMakerTypeConnection) == (int)EnumConnectMatchType.Random;
        if (withFriends is not null && !isFromQueue && known.Text(PublicDataKeys.MatchType) == nameof(MatchType.Party)) withFriends();
        else play.Press();
    }
}
