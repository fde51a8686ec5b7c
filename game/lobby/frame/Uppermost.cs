namespace Tarnwick.Lobby;

/// <summary>Brings its view to the front whenever it is opened, also above windows of another scene.</summary>
sealed class Uppermost : Component
{
    protected override void OnStart() => ((View)Object).ShownAgain = Rise;
    protected override void OnEnabled() => Rise();

    void Rise()
    {
        Object.IndexInParent = int.MaxValue;
        ((View)Object).Canvas?.Raise();
    }
}
