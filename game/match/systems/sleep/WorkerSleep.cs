namespace Tarnwick.Match.Systems;

/// <summary>Whether a player is asleep, as stored in his entity's data.</summary>
public sealed class WorkerSleep(IEntity entity) : BaseEntityWorker(entity)
{
    public readonly Signal<EventPlayerSleepChanged> OnSleepChanged = new();

    public bool IsPlayerSleep => Entity.CustomDataHandler.Bool("Sleep");

    public void SetSleep(bool sleep, string[] audience)
    {
        Entity.CustomDataHandler.Add("Sleep", sleep);
        OnSleepChanged.Raise(new(Entity, sleep, audience));
    }
}
