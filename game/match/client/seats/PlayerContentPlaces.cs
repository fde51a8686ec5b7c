using System.Numerics;

namespace Tarnwick.Match.Client;

/// <summary>The places at a seat where huds put what belongs to its player, on the side that has room.</summary>
public sealed class PlayerContentPlaces : Component
{
    public required IReadOnlyList<Mount> mounts { get; init; }
    public Vector3 rightVotCounter { get; init; } = new(0.6f, 0.35f, 0);
    public Vector3 leftVotCounter { get; init; } = new(-0.6f, 0.35f, 0);
    public Vector3 leftChallenge { get; init; } = new(0.6f, 0.25f, 0);
    public Vector3 rightChallenge { get; init; } = new(-0.6f, 0.25f, 0);
    public Vector3 leftReportPlayer { get; init; } = new(0.55f, 0.5f, 0);
    public Vector3 rightReportPlayer { get; init; } = new(-0.55f, 0.5f, 0);

    /// <summary>Arranges the places for the seat at which the player's entity now sits.</summary>
    public Task Init() => throw new NotImplementedException();

    public SceneObject? GetPlace(string placeName) => mounts.FirstOrDefault(mount => mount.tag == placeName)?.mount;
}
