namespace Tarnwick.Match.Systems;

/// <summary>Saves a player who was shot this night.</summary>
public sealed class ActionHealth(string name) : MarkingAction(name, StatusEffectsData.HEALTH_TARGET)
{
    public override async Task Execute(IEntity executor, IEntity target, ActionHolder chosen)
    {
        if (Marks(target).HaveStatusEffect(StatusEffectsData.FREEZE_HEALTH)) return;
        if (executor.ControllerId == target.ControllerId) executor.FindWorker<WorkerAttribute>()!.DecreaseAttribute(AttributesData.ATTRIBUTE_SELF_ACTION, 1);
        var health = target.FindWorker<WorkerAttribute>()!;
        if (!health.HaveAttribute(AttributesData.ATTRIBUTE_HEALTH, 1))
        {
            if ((await RoleOf(target)).Character.team == TeamNames.Citizen) await Score(executor, ScoresData.HEAL_NAME, target);
            health.SetAttribute(AttributesData.ATTRIBUTE_HEALTH, 1);
        }
        await MasterJobManager.DoJob(new MasterJobCheckSnipeTargetHeals(target.ControllerId));
        await Unmark(executor, target);
    }
}

/// <summary>Protects a player from the hostage taker, whose action comes later. The mark stays until morning, because it is the protection.</summary>
public sealed class ActionGuard(string name) : MarkingAction(name, StatusEffectsData.GUARDED, StatusEffectsData.GROUP_TYPE_STARTDAY)
{
    public override async Task Execute(IEntity executor, IEntity target, ActionHolder chosen)
    {
        if ((await MasterJobManager.DoJob(new MasterJobGetActionFromActionList(ActionsData.MAFIA_HOSTAGE_ACTION_NAME, target.ControllerId))).Action is not null
            && (await RoleOf(target)).Character.characterName is
                CharacterNames.Detective or CharacterNames.Doctor or CharacterNames.Commando or CharacterNames.Gunslinger)
            await Score(executor, ScoresData.GUARD_NAME, target);
    }
}

/// <summary>Asks about a player. Only the asking player gets the answer, at once, and he can't withdraw the action.</summary>
public abstract class AskingAction(string name, string yes, string no) : BaseAction(name)
{
    /// <summary>The answer; null if there is none for this player.</summary>
    protected abstract Task<bool?> Answer(IEntity executor, IEntity target, CharacterInformationObject role);

    /// <summary>Seconds for which the answer is shown, at most until the end of the turn.</summary>
    protected virtual float Seconds => float.PositiveInfinity;

    /// <summary>Several players can ask about the same one, and each has his own answer.</summary>
    StatusEffectStackOwner Mark(IEntity executor, string answer) =>
        new(executor.ControllerId, answer, StatusEffectsData.GROUP_TYPE_ENDTIMER) { Duration = Seconds };

    public override async Task<bool> Added(IEntity executor, IEntity? target)
    {
        if (await Answer(executor, target!, (await RoleOf(target!)).Character) is { } answer)
            Marks(target!).Add(Mark(executor, answer ? yes : no), SyncInfo.Only(executor.ControllerId));
        return true;
    }

    public override Task<bool> Removed(IEntity executor, IEntity? target)
    {
        Forget(executor, target!);
        return Task.FromResult(false);
    }

    public override Task Execute(IEntity executor, IEntity target, ActionHolder chosen)
    {
        Forget(executor, target);
        return Task.CompletedTask;
    }

    void Forget(IEntity executor, IEntity target)
    {
        foreach (var answer in new[] { yes, no }) Marks(target).Remove(Mark(executor, answer), SyncInfo.Only(executor.ControllerId));
    }
}

/// <summary>Whether a player belongs to the Mafia. For the Godfather the answer is always no.</summary>
public sealed class ActionInquiry(string name) : AskingAction(name, StatusEffectsData.INQUIRY_SUCCESS, StatusEffectsData.INQUIRY_FAILED)
{
    protected override async Task<bool?> Answer(IEntity executor, IEntity target, CharacterInformationObject role)
    {
        if (role.team == TeamNames.Citizen) return false;
        if (role.team != TeamNames.Mafia) return null;
        await Score(executor, ScoresData.INQUIRY_NAME, target);
        return (await RoleOf(target)).FindWorker<WorkerAttribute>()?.FindAttribute(AttributesData.ATTRIBUTE_GODFATHER_SHIELD) is null;
    }
}

/// <summary>Whether a player has changed sides.</summary>
public sealed class ActionReport(string name) : AskingAction(name, StatusEffectsData.Report_SUCCESS, StatusEffectsData.Report_FAILED)
{
    protected override float Seconds => 10;

    protected override async Task<bool?> Answer(IEntity executor, IEntity target, CharacterInformationObject role)
    {
        if (role.team is not (TeamNames.Citizen or TeamNames.Mafia)) return null;
        if (role.characterName != CharacterNames.Negotiated) return false;
        await Score(executor, ScoresData.REPORTER_INQUIRY_NAME, target);
        return true;
    }
}

/// <summary>A shot by a citizen. If he hits another citizen, he dies himself.</summary>
public abstract class CityShot(string name, string mark, string deed, string counter) : MarkingAction(name, mark, "Normal")
{
    protected override bool CanShare => true;

    protected override BaseStatusEffect Mark(IEntity executor) => new StatusEffectStackOwner(executor.ControllerId, MarkName, "Normal");

    public override async Task Execute(IEntity executor, IEntity target, ActionHolder chosen)
    {
        await Unmark(executor, target);
        var (role, shooter) = (await RoleOf(target), (await PlayerOf(executor)).Entity);
        switch (role.Character.team)
        {
            case TeamNames.Citizen:
                Hurt(shooter);
                await MasterJobManager.DoJob(new MasterJobCreateCustomPopupForSpecificPlayer(
                    executor.ControllerId, "تیرت به یک شهروند خورد و به خودت برگشت. از بازی بیرون می‌روی."));
                Marks(shooter).Add(new(executor.ControllerId, StatusEffectsData.FREEZE_HEALTH, StatusEffectsData.GROUP_TYPE_STARTDAY),
                    SyncInfo.Only(executor.ControllerId));
                break;
            case TeamNames.Mafia:
                if (role.FindWorker<WorkerAttribute>()?.HaveAttribute(AttributesData.ATTRIBUTE_GODFATHER_SHIELD, 1) != true)
                {
                    Hurt(target);
                    await MasterJobManager.DoJob(new MasterJobSniperSuccessShot(target.ControllerId));
                }
                await Score(executor, deed, target);
                Hit(shooter);
                break;
        }
        await Count(counter);
    }

    /// <summary>Called when the target belongs to the Mafia.</summary>
    protected virtual void Hit(IEntity shooter) { }
}

public sealed class ActionSnipe(string name)
    : CityShot(name, StatusEffectsData.SNIPE, ScoresData.SNIPE_NAME, InGameDataData.SNIPER_SHOT_COUNT);

/// <summary>The commando shoots back after he was shot, and survives if he hits one of the Mafia.</summary>
public sealed class ActionCommandoShot(string name)
    : CityShot(name, StatusEffectsData.COMMANDO, ScoresData.COMMANDO_SHOT_NAME, InGameDataData.COMMANDO_SHOT_COUNT)
{
    protected override void Hit(IEntity shooter) => shooter.FindWorker<WorkerAttribute>()!.IncreaseAttribute(AttributesData.ATTRIBUTE_HEALTH, 1);
}
