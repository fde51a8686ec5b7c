namespace Tarnwick.Match.Systems;

/// <summary>Puts a gun into somebody's hands for the next day. Whether it is real only the giver knows.</summary>
public sealed class ActionGiveGun(string name, bool isReal)
    : MarkingAction(name, isReal ? StatusEffectsData.GIVE_REAL_GUN : StatusEffectsData.GIVE_FAKE_GUN)
{
    /// <summary>Who has had a real gun gets no second one.</summary>
    readonly List<string> armed = [];

    public override async Task<string[]> Spared() =>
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
            target.ControllerId, "تفنگی به دستت رسید. فردا خودت می‌دانی و ماشه."));
    }
}

/// <summary>Fires a gun before everybody's eyes. It happens at once, and can't be taken back.</summary>
public sealed class ActionGunShot(string name, bool isReal) : BaseAction(name)
{
    const string Flight = "GunShot";
    const float FlightTime = 4, Shown = 15, FakeFreeze = 5, RealFreeze = 45;

    public override async Task<bool> Added(IEntity executor, IEntity? target)
    {
        var (shooter, victim) = (await SeatOf(executor), await SeatOf(target!));
        await Freeze(executor.ControllerId);
        Marks(shooter.Entity).AddStatusEffect(new StatusEffectDurable(executor.ControllerId, StatusEffectsData.CITIZEN_GUNSHOT, Shown,
            isReal ? StatusEffectsData.GROUP_TYPE_ENDTIMER : StatusEffectsData.GROUP_TYPE_STARTSPEAKTURN), SyncInfo.Everybody);
        Fly(shooter, victim).Detach(Name);
        if (isReal) await Reward(executor, target!);
        await MasterJobManager.DoJob(new MasterJobGunShotEventOccurs(
            executor.EntityId, executor.ControllerId, target!.EntityId, target.ControllerId, isReal));
        return true;
    }

    /// <summary>Nobody else does anything until it is clear what has happened.</summary>
    async Task Freeze(string shooter)
    {
        foreach (var player in (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(false))).Players)
            // After a real shot the last word of whoever was hit lifts it.
            if (isReal)
                Marks(player.Entity).AddStatusEffect(new StatusEffectDurable(
                    shooter, StatusEffectsData.FREEZE_ACTIONS, RealFreeze, StatusEffectsData.GROUP_TYPE_ENDINTERRUPT), SyncInfo.Everybody);
            else
                Marks(player.Entity).AddDurableStatusEffect(new(
                    shooter, StatusEffectsData.FREEZE_ACTIONS, FakeFreeze, StatusEffectsData.GROUP_TYPE_ENDSPEAKTURN), SyncInfo.Everybody);
    }

    async Task Fly(Player shooter, Player victim)
    {
        await MasterJobManager.DoJob(new MasterJobInterActionPlayers(Flight, shooter.Entity.TargetObject.WorldPosition,
        [
            new(victim.Entity, victim.Entity.TargetObject.WorldPosition, FlightTime, _ => Marks(victim.Entity).AddDurableStatusEffect(
                new(shooter.ConnectionId, StatusEffectsData.CITIZEN_SHOTCOLLISION, Shown, StatusEffectsData.GROUP_TYPE_STARTSPEAKTURN), SyncInfo.Everybody)),
        ]));
        var bullet = isReal ? "<color=red>جنگی</color>" : "<color=blue>مشقی</color>";
        await MasterJobManager.DoJob(new MasterJobCreateCustomPopup(
            $"{Markup.Escape(shooter.DisplayName)} به {Markup.Escape(victim.DisplayName)} شلیک کرد. تیرش {bullet} بود."));
    }

    /// <summary>One of the city who hits one of the Mafia is praised, and so is whoever gave him the gun.</summary>
    static async Task Reward(IEntity executor, IEntity target)
    {
        if (((await RoleOf(target)).Character.team, (await RoleOf(executor)).Character.team) != (TeamNames.Mafia, TeamNames.Citizen)) return;
        await Score(executor, ScoresData.SHOT_REAL_GUN_NAME, target);
        var giver = (await MasterJobManager.DoJob(new MasterJobGetAllCharacterEntities(TeamNames.Citizen))).Characters
            .FirstOrDefault(static role => role.Character.characterName == CharacterNames.Gunslinger);
        if (giver is not null) await Score(giver, ScoresData.SHOT_REAL_GUN_NAME, target);
    }
}
