namespace Tarnwick.Match.Systems;

/// <summary>Gives a player a gun for the next day. Only the giver knows whether it is real.</summary>
public sealed class ActionGiveGun(string name, bool isReal)
    : MarkingAction(name, isReal ? StatusEffectsData.GIVE_REAL_GUN : StatusEffectsData.GIVE_FAKE_GUN)
{
    /// <summary>Players who have had a real gun can't get another one.</summary>
    readonly List<string> armed = [];

    /// <summary>Whether this gunslinger gave a player a real gun.</summary>
    public bool HasArmed(string controllerId) => isReal && armed.Contains(controllerId);

    public override async Task<string[]> GetForbiddenTargets() =>
        [.. armed, .. (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(false))).Players
            .Where(static player => ActionConditions.HasGun(player.Entity)).Select(static player => player.ConnectionId)];

    public override async Task Execute(IEntity executor, IEntity target, ActionHolder chosen)
    {
        var role = await RoleOf(target);
        if (isReal)
        {
            armed.Add(target.ControllerId);
            if (role.Character.team == TeamNames.Citizen) await Score(executor, ScoresData.GIVE_REAL_GUN_NAME, target);
        }
        await MasterJobManager.DoJob(new MasterJobAddNewActionToWorker(role.ControllerId, role.EntityId,
            isReal ? ActionsData.CITITZEN_REALGUNSHOT_ACTION_NAME : ActionsData.CITITZEN_FAKEGUNSHOT_ACTION_NAME));
        await MasterJobManager.DoJob(new MasterJobAddAttributeToWorker(role.EntityId, AttributesData.ATTRIBUTE_BULLET, 1, 1));
        await Unmark(executor, target);
        await MasterJobManager.DoJob(new MasterJobCreateCustomPopupForSpecificPlayer(
            target.ControllerId, "تفنگی به دستت رسید. امروز خودت می‌دانی و ماشه؛ ولی اگر فقط سه نفر مانده باشید، نمی‌شود شلیک کرد."));
    }
}

/// <summary>Fires a gun in front of everybody. It happens at once and can't be withdrawn.</summary>
public sealed class ActionGunShot(string name, bool isReal) : BaseAction(name)
{
    const string FlightName = "GunShot";
    const float FlightTime = 4, MarkTime = 15, FakeFreeze = 5, RealFreeze = 45;

    public override async Task<bool> Added(IEntity executor, IEntity? target)
    {
        var (shooter, victim) = (await PlayerOf(executor), await PlayerOf(target!));
        await Freeze(executor.ControllerId);
        Marks(shooter.Entity).AddStatusEffect(new StatusEffectDurable(executor.ControllerId, StatusEffectsData.CITIZEN_GUNSHOT, MarkTime,
            isReal ? StatusEffectsData.GROUP_TYPE_ENDTIMER : StatusEffectsData.GROUP_TYPE_STARTSPEAKTURN), SyncInfo.Everybody);
        ShowBullet(shooter, victim).Detach(Name);
        if (isReal) await Reward(executor, target!);
        await MasterJobManager.DoJob(new MasterJobGunShotEventOccurs(
            executor.EntityId, executor.ControllerId, target!.EntityId, target.ControllerId, isReal));
        return true;
    }

    /// <summary>Blocks everybody's actions until the result is known.</summary>
    async Task Freeze(string shooter)
    {
        foreach (var player in (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(false))).Players)
            // After a real shot, the end of the victim's last words unblocks them.
            if (isReal)
                Marks(player.Entity).AddStatusEffect(new StatusEffectDurable(
                    shooter, StatusEffectsData.FREEZE_ACTIONS, RealFreeze, StatusEffectsData.GROUP_TYPE_ENDINTERRUPT), SyncInfo.Everybody);
            else
                Marks(player.Entity).AddDurableStatusEffect(new(
                    shooter, StatusEffectsData.FREEZE_ACTIONS, FakeFreeze, StatusEffectsData.GROUP_TYPE_ENDSPEAKTURN), SyncInfo.Everybody);
    }

    async Task ShowBullet(Player shooter, Player victim)
    {
        await MasterJobManager.DoJob(new MasterJobInterActionPlayers(FlightName, shooter.Entity.TargetObject.WorldPosition,
        [
            new(victim.Entity, victim.Entity.TargetObject.WorldPosition, FlightTime, _ => Marks(victim.Entity).AddDurableStatusEffect(
                new(shooter.ConnectionId, StatusEffectsData.CITIZEN_SHOTCOLLISION, MarkTime, StatusEffectsData.GROUP_TYPE_STARTSPEAKTURN), SyncInfo.Everybody)),
        ]));
        var bullet = isReal ? "<color=red>جنگی</color>" : "<color=blue>مشقی</color>";
        await MasterJobManager.DoJob(new MasterJobCreateCustomPopup(
            $"{Markup.Escape(shooter.DisplayName)} به {Markup.Escape(victim.DisplayName)} شلیک کرد. تیرش {bullet} بود."));
    }

    /// <summary>A citizen who hits one of the Mafia scores, and so does the gunslinger whose gun it was.</summary>
    static async Task Reward(IEntity executor, IEntity target)
    {
        if (((await RoleOf(target)).Character.team, (await RoleOf(executor)).Character.team) != (TeamNames.Mafia, TeamNames.Citizen)) return;
        await Score(executor, ScoresData.SHOT_REAL_GUN_NAME, target);
        var giver = (await MasterJobManager.DoJob(new MasterJobGetAllCharacterEntities(TeamNames.Citizen))).Characters
            .FirstOrDefault(role => role.FindWorker<WorkerAction>()?.FindAction(ActionsData.GUNSLINGER_GIVEREALGUN_ACTION_NAME) is ActionGiveGun gift
                && gift.HasArmed(executor.ControllerId));
        if (giver is not null) await Score(giver, ScoresData.SHOT_REAL_GUN_NAME, target);
    }
}
