namespace Tarnwick.Lobby;

/// <summary>Brings its view to the front whenever it is opened.</summary>
sealed class Uppermost : Component
{
    protected override void OnEnabled() => Object.IndexInParent = int.MaxValue;
}
