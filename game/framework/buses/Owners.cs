namespace Tarnwick.Framework;

/// <summary>Ends registrations on the buses together with their owners.</summary>
static class Owners
{
    /// <summary>Whether the owner outlives a change of scenes: all do except components of those scenes.</summary>
    public static bool IsKept(IOwner owner) => owner is not Component { Object.Scene: { } home } || home == home.Scenes.Kept;
}
