namespace Tarnwick.Framework;

/// <summary>Registrations on the buses end with their owners.</summary>
static class Owners
{
    /// <summary>Whether he stays when the scenes around him go: all do but the components of those scenes.</summary>
    public static bool IsKept(IOwner owner) => owner is not Component { Object.Scene: { } home } || home == home.Scenes.Kept;
}
