namespace Tarnwick.Match.Systems;

/// <summary>The buffs of one entity.</summary>
public sealed class WorkerBuff(IEntity entity, MasterWorkerBuff buffs) : WorkerHoldings<RuntimeBuff>(entity)
{
    /// <summary>Gives the entity a buff. Answers the present one if it has it already and can't have it twice.</summary>
    public RuntimeBuff? Add(Template<Buff> buff, string[] audienceIds, string sourceId = "")
    {
        if (Find(buff.Name) is { } known && !known.Buff.Stackable.Get(Args())) return known;
        if (!buffs.IsServer) return null;
        if (buffs.FindBuff(buff.Name) is null) GameProcess.Current.Log.Error("Buff", $"The match's scripts don't name {buff.Name}: no phone will know it.");
        return AddBuff(buff, audienceIds, Holding.NewInstanceId(), sourceId);
    }

    public RuntimeBuff AddBuff(Template<Buff> buff, string[] audienceIds, string instanceId, string sourceId)
    {
        var copy = buff.Copy(Entity.TargetObject);
        if (copy.Object.Names() is { } names)
        {
            names["Controller-Id"] = Entity.ControllerId;
            names["Entity"] = Entity.TargetObject;
            names["Entity-Id"] = Entity.EntityId;
            names["Instance-Id"] = instanceId;
            names["Source-Id"] = sourceId;
        }
        double? ends = copy.HasTime.Get(Args()) ? GameProcess.Current.Time + copy.Time.Get(Args()) : null;
        var added = new RuntimeBuff(copy, instanceId, audienceIds, sourceId, ends);
        Held.Add(added);
        Start(copy.onAdded);
        buffs.eventBuffAdded.Announce(new(Entity, added, audienceIds));
        return added;
    }

    public string TypeOf(RuntimeBuff buff) => buff.Buff.Type.Get(Args());

    protected override void Removed(RuntimeBuff buff)
    {
        Start(buff.Buff.onRemove);
        buffs.eventBuffRemoved.Announce(new(Entity, buff));
        buff.Buff.Object.Destroy();
    }

    /// <summary>Runs the buffs' scripts for each frame, and on the server removes the buffs that are over.</summary>
    public void Tick()
    {
        for (var i = Count - 1; i >= 0; i--)
        {
            if (Get(i) is not { } buff) continue;
            if (buffs.IsServer && GameProcess.Current.Time > buff.Ends) RemoveByInstanceId(buff.InstanceId);
            else Start(buff.Buff.Tick);
        }
    }
}
