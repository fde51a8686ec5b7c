namespace Tarnwick.Lobby;

/// <summary>Whatever is opened last stands before the others.</summary>
sealed class Uppermost : Component
{
    protected override void OnEnabled() => Object.IndexInParent = int.MaxValue;
}
