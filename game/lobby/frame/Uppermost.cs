namespace Tarnwick.Lobby;

/// <summary>Brings its view to the front whenever it is opened, also above windows of another scene.</summary>
sealed class Uppermost : Component
{
    protected override void OnEnabled()
    {
        Object.IndexInParent = int.MaxValue;
        ((Widget)Object).Canvas?.Raise();
    }
}
