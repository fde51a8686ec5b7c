namespace Tarnwick.Lobby;

/// <summary>Puts its view before the others when it is opened.</summary>
sealed class Uppermost : Component
{
    protected override void OnEnabled() => Object.IndexInParent = int.MaxValue;
}
