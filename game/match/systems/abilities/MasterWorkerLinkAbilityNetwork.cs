namespace Tarnwick.Match.Systems;

/// <summary>Tells each player his own abilities only. On a phone, asks the server to use them.</summary>
public sealed class MasterWorkerLinkAbilityNetwork : MatchNews
{
    /// <summary>Abilities used since the last nightfall or daybreak.</summary>
    readonly Dictionary<RuntimeAbility, EventAbilityUsed> uses = [];

    public required MasterWorkerAbility abilities { get; init; }

    protected override void OnSetup()
    {
        MasterBroadcast.SubscripBroadcast(this, (GoNightSuccessEvent _) => { uses.Clear(); });
        MasterBroadcast.SubscripBroadcast(this, (GoDaySuccessEvent _) => { uses.Clear(); });
    }

    public void AbilityAddedCallback(EventAbilityAdded added) =>
        Tell(added.Entity.ControllerId, new MessageAbilityAdded().About(added.Entity, added.RuntimeAbility));

    public void AbilityRemovedCallback(EventAbilityRemoved removed) =>
        Tell(removed.Entity.ControllerId, new MessageAbilityRemoved().About(removed.Entity, removed.RuntimeAbility));

    public void AbilityUsedCallback(EventAbilityUsed used)
    {
        uses[used.RuntimeAbility] = used;
        Tell(used.Entity.ControllerId, new MessageAbilityUsed { TargetId = used.TargetId }.About(used.Entity, used.RuntimeAbility));
    }

    public void AbilityCommandUseCallback(EventAbilityCommandUse used)
    {
        if (!IsServer)
            Worker.LinesHandler.SendToGlobal(new MessageAbilityCommandUse { Command = used.Command, Data = used.Data }.About(used.Entity, used.RuntimeAbility));
    }

    public override Task BringUpToDate(Player player)
    {
        foreach (var worker in abilities.GetAllWorkers<WorkerAbility>().Where(worker => worker.Entity.ControllerId == player.ConnectionId))
            foreach (var ability in worker.GetAll())
            {
                AbilityAddedCallback(new(worker.Entity, ability));
                if (uses.TryGetValue(ability, out var used)) AbilityUsedCallback(used);
                if (ability.CoolDown is not null)
                    Tell(player.ConnectionId, new MessageAbilityRest { Seconds = (float)ability.Rest }.About(worker.Entity, ability));
            }
        return Task.CompletedTask;
    }
}
