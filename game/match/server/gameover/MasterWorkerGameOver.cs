namespace Tarnwick.Match.Server;

/// <summary>Turns what is known of each player into the result of the match, and tells every phone.</summary>
public sealed class MasterWorkerGameOver : MasterWorkerNetworked
{
    /// <summary>Comes before the scores are read, so that the last ones can still be added.</summary>
    public readonly MasterWorkerEvent<GameOveredEvent> onGameEndedEvent = new();
    public readonly MasterWorkerEvent<GameOveredEvent> onGameOverEvent = new();
    public readonly MasterWorkerEvent<PostGameProcessEvent> onPostGameProcessEvent = new();
}
