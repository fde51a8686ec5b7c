namespace Tarnwick.Match.Systems;

/// <summary>The abilities of one role, each at most once.</summary>
public sealed class WorkerAbility(IEntity entity, MasterWorkerAbility abilities) : WorkerHoldings<RuntimeAbility>(entity)
{
    public const string Use = "Use", Reset = "Reset";

    /// <summary>Key under which a use names its target.</summary>
    public const string Target = "Target-Id";

    public void Add(Template<Ability> ability)
    {
        if (abilities.IsServer) AddInstance(ability, Holding.NewInstanceId());
    }

    public void AddInstance(Template<Ability> ability, string instanceId)
    {
        if (Find(ability.Name) is not null)
        {
            GameProcess.Current.Log.Info("Already Exist!", $"{ability.Name} Is Already Exist On {Entity.Name} of {Entity.ControllerId}");
            return;
        }
        var copy = ability.Copy(Entity.TargetObject);
        if (copy.Object.Names() is { } names)
        {
            names["Entity"] = Entity.TargetObject;
            names["Controller-Id"] = Entity.ControllerId;
            names["Instance-Id"] = instanceId;
        }
        var args = Args(copy.Object);
        var added = new RuntimeAbility(copy, instanceId, Entity.ControllerId, copy.hasCoolDown.Get(args) ? copy.coolDown.Get(args) : null);
        Held.Add(added);
        Start(copy.OnEnquipInstructions, copy.Object);
        abilities.eventAbilityAdded.Announce(new(Entity, added));
    }

    protected override void Removed(RuntimeAbility ability)
    {
        Start(ability.Ability.OnDeEnquipInstructions, ability.Ability.Object);
        abilities.eventAbilityRemoved.Announce(new(Entity, ability));
        ability.Ability.Object.Destroy();
    }

    /// <summary>Carries out what the owner of the ability asked for. Runs on the server.</summary>
    public void ReceivedCommand(RuntimeAbility ability, string command, CustomDynamicData[] data)
    {
        if (command == Use) UseAbility(ability, data);
        else if (command == Reset) ResetAbility(ability);
    }

    void UseAbility(RuntimeAbility held, CustomDynamicData[] data)
    {
        var args = Args(held.Ability.Object);
        if (held.Ability.conditionUse.Check(args) && Entity.CheckUseAbilityConditionInEntityBuff(held.Ability, args) && HasCooledDown(held)
            && Entity.CheckBeforeCreateTriggerConditionInEntityBuff(args))
            CreateTrigger(held, data).Detach(Owner);
    }

    static bool HasCooledDown(RuntimeAbility ability)
    {
        var now = GameProcess.Current.Time;
        if (now <= ability.UseTime + ability.CoolDown) return false;
        ability.UseTime = now;
        return true;
    }

    /// <summary>Marks an ability as used. On a phone, follows the server's word.</summary>
    public void Used(RuntimeAbility ability, string targetId)
    {
        ability.UseTime = GameProcess.Current.Time;
        abilities.eventAbilityUsed.Announce(new(Entity, ability, targetId));
    }

    /// <summary>Makes the object that stands for this use. What follows from it is decided by the scenario.</summary>
    async Task CreateTrigger(RuntimeAbility held, CustomDynamicData[] data)
    {
        if (held.Ability.trigger?.Copy() is not { } trigger) return;
        Used(held, Array.Find(data, static told => told.key == Target)?.value.stringValue ?? "");
        if (trigger.Names() is { } names)
        {
            names["Self"] = Entity.TargetObject;
            names["Self-Entity-Id"] = Entity.EntityId;
            names["Self-Controller-Id"] = Entity.ControllerId;
            names["Ability"] = held.Ability.Object;
            names["Ability-Id"] = held.Id;
            names["Ability-Type"] = held.Ability.type.Get(Args(held.Ability.Object));
            names.SetDynamicVariablesInLocalVariables(data);
        }
        await held.Ability.triggerBranch.Run(Args(trigger), Owner).IgnoreErrors();
        Entity.AfterCreateTriggerInstructionInEntityBuff(Args(trigger));
    }

    public void ResetAbility(RuntimeAbility ability)
    {
        if (ability.Ability.conditionReset.Check(Args(ability.Ability.Object))) Start(ability.Ability.resetBranch, ability.Ability.Object);
    }

    /// <summary>The abilities that share a tag; none for an empty one.</summary>
    public RuntimeAbility[] Related(string tag) =>
        tag.Length == 0 ? [] : [.. Held.Where(held => held.Ability.relatedTag.Get(Args(held.Ability.Object)) == tag)];

    /// <summary>The ability, and the entity's others that share its tag.</summary>
    public IEnumerable<Ability> WithRelated(Ability ability) =>
        Related(ability.relatedTag.Get(Args(ability.Object))).Select(static held => held.Ability).Append(ability).Distinct();

    // Called by scripts.

    /// <summary>On a phone, asks the server to use or reset the player's ability.</summary>
    public void CommandAbility(Ability ability, string command, CustomDynamicData[] data)
    {
        if (Find(ability.Id) is { } held) abilities.eventAbilityCommandUse.Announce(new(Entity, held, command, data));
        else NotExist(ability.Id);
    }

    public void AbilityTriggerCalled(Ability ability, SceneObject trigger)
    {
        if (Find(ability.Id) is { } held) abilities.eventAbilityTriggerCall.Announce(new(Entity, held, trigger));
    }
}
