using System.Numerics;

namespace Tarnwick.Match.Systems;

/// <summary>Places around a seat where huds put what belongs to its player, on the side that has room.</summary>
public sealed class PlayerContentPlaces : Component
{
    Vector3 center;

    public required IReadOnlyList<Mount> mounts { get; init; }

    // The counter's and the report's "right" places are used when the table's centre lies to the right, the challenge's when it lies to the left.
    public Vector3 rightVotCounter { get; init; } = new(0.6f, 0.35f, 0);
    public Vector3 leftVotCounter { get; init; } = new(-0.6f, 0.35f, 0);
    public Vector3 leftChallenge { get; init; } = new(0.6f, 0.25f, 0);
    public Vector3 rightChallenge { get; init; } = new(-0.6f, 0.25f, 0);
    public Vector3 leftReportPlayer { get; init; } = new(0.55f, 0.5f, 0);
    public Vector3 rightReportPlayer { get; init; } = new(-0.55f, 0.5f, 0);

    /// <summary>Arranges the places for the player's present seat.</summary>
    public async Task Init()
    {
        var data = (Object.Get<IEntity>() ?? throw new InvalidOperationException($"{Object} has no player.")).CustomDataHandler;
        var seat = (await MasterJobManager.DoJob(new MasterJobGetSpawnPoint(data.Text("PointTag"), data.Int("Number")))).Position;
        center = (await MasterJobManager.DoJob(new MasterJobGetSpawnPoint("Center", 0))).Position;
        Put("ChallengePoint", GetChallengePositionByPoint(seat, center));
        Put("VoteCounterPoint", GetVoteCounterPointByPoint(seat, center));
        Put("ReportPlayer", GetReportPlayerPoint(seat, center));
        if (data.Bool("IsServer")) return;
        data.OnChanged -= OnCustomDataChangedCallback;
        data.OnChanged += OnCustomDataChangedCallback;
        OnCustomDataChangedCallback(data, "Position");
    }

    public SceneObject? GetPlace(string placeName) => mounts.FirstOrDefault(mount => mount.tag == placeName)?.mount;

    /// <summary>Moves the vote counter along with the player.</summary>
    void OnCustomDataChangedCallback(CustomDynamicDataHandler data, string key)
    {
        if (key == "Position" && data.GetValue(key, out var position))
            Put("VoteCounterPoint", GetVoteCounterPointByPoint(position.vector3Value, center));
    }

    public Vector3 GetVoteCounterPointByPoint(Vector3 seat, Vector3 center) =>
        CentreIsRight(seat, center) ? rightVotCounter : leftVotCounter;

    public Vector3 GetChallengePositionByPoint(Vector3 seat, Vector3 center) =>
        CentreIsRight(seat, center) ? leftChallenge : rightChallenge;

    public Vector3 GetReportPlayerPoint(Vector3 seat, Vector3 center) =>
        CentreIsRight(seat, center) ? rightReportPlayer : leftReportPlayer;

    static bool CentreIsRight(Vector3 seat, Vector3 center) =>
        center - seat is var way && way.Length() > 1e-5f && way.X > 0;

    void Put(string place, Vector3 position)
    {
        if (GetPlace(place) is { } mount) mount.Position = position;
    }
}
