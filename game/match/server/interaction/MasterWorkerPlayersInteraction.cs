/*
 * Offers listeners separate events for the start and end of an interaction, for the start and end
 * at one of its points, and for changes of position, so that each listener can take up only the
 * stages it needs.
 */
namespace Tarnwick.Match.Server;

/// <summary>Lets something fly from one player to another, a bullet for instance.</summary>
public sealed class MasterWorkerPlayersInteraction : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<OnInterActionStartedEvent> onInterActiveStartedEvent = new();
    public readonly MasterWorkerEvent<OnInterActionEndedEvent> onInterActiveEndedEvent = new();
    public readonly MasterWorkerEvent<OnInterActionPointStartEvent> onInteractPointStartEvent = new();
    public readonly MasterWorkerEvent<OnInterActionPointEndEvent> onInteractPointEndEvent = new();
    public readonly MasterWorkerEvent<OnInterActionPositionChangedEvent> onInterActivePositionChangedEvent = new();

    public override Task ActiveMasterWorker() => Task.CompletedTask;
}
