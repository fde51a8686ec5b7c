using static Tarnwick.Match.Systems.AttributesData;

namespace Tarnwick.Match.Systems;

/// <summary>Something that must hold for the role that wants to act. Phones ask the same, to say why a button is dark.</summary>
public sealed record ActionCondition(string Name, Func<IEntity, Task<bool>> Holds);

public static class ActionConditions
{
    public static readonly ActionCondition HaveEnoughEnergy = new(nameof(HaveEnoughEnergy), Has(ATTRIBUTE_ENERGY));
    public static readonly ActionCondition HaveEnoughAmo = new(nameof(HaveEnoughAmo), Has(ATTRIBUTE_AMO));
    public static readonly ActionCondition HaveEnoughMana = new(nameof(HaveEnoughMana), Has(ATTRIBUTE_MANA));
    public static readonly ActionCondition HaveEnoughBullet = new(nameof(HaveEnoughBullet), Has(ATTRIBUTE_BULLET));

    public static readonly ActionCondition IsNotSilenced = new("ConditionIsNotPlayerSilenced", static role => Task.FromResult(!Have(role, ATTRIBUTE_SILENCE)));

    public static readonly ActionCondition IsNotFrozen = new("ConditionPlayerIsNotFreeze",
        static async role => (await PlayerOf(role))?.FindWorker<WorkerStatusEffect>()?.HaveStatusEffect(StatusEffectsData.FREEZE_ACTIONS) != true);

    public static readonly ActionCondition GameIsNotPaused = new("ConditionGameIsNotPause",
        static async _ => (await MasterJobManager.DoJob(new MasterJobGetTimerDetail())).Tag != TimerTag.Extra);

    /// <summary>Only who is about to die may strike back.</summary>
    public static readonly ActionCondition HealthIsZero = new("ConditionHealthIsZero",
        static async role => await PlayerOf(role) is { } player && !Have(player, ATTRIBUTE_HEALTH));

    public static readonly ActionCondition DidntGiveTwoGunsAlready = new("DIDNT_GIVE_TWO_GUNS_ALREADY", static async _ =>
        (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(false))).Players.Count(static player => HasGun(player.Entity)) < 2);

    public static readonly ActionCondition IsOneOrMoreMafiaDead = new("ConditionIsOneOrMoreMafiaDead", static async _ => (await MafiaDeaths.Get()).Count > 0);

    public static readonly ActionCondition IsOneOrMoreMafiaDiedToday = new("ConditionIsOneOrMoreMafiaDiedToday", static role =>
        new ConditionIsOneOrMoreMafiaDiedToday().CheckCondition(new EntityConditionTarget(role), new()));

    public static readonly ActionCondition IsNegotiationDone = new("IsNegotiationDone", static async _ =>
        (await MasterJobManager.DoJob(new MasterJobGetInGameData(InGameDataData.NEGOTIATED))).Value is { boolValue: true });

    /// <summary>Somebody whom a moderator has sent away has not gone yet.</summary>
    public static readonly ActionCondition HaveWatchManKickPlayers = new("HaveWatchManKickPlayers", static async _ =>
        (await MasterJobManager.DoJob(new MasterJobGetPlayersDisconnectInfo())).PlayersDisconnectInfo
            .Any(static player => player is { ReasonId: LeaveReasons.Moderator, Kicked: false }));

    /// <summary>Whether the gunslinger has chosen this player tonight.</summary>
    public static bool HasGun(IEntity player) => player.FindWorker<WorkerStatusEffect>() is { } marks
        && (marks.HaveStatusEffect(StatusEffectsData.GIVE_REAL_GUN) || marks.HaveStatusEffect(StatusEffectsData.GIVE_FAKE_GUN));

    static Func<IEntity, Task<bool>> Has(string attribute) => role => Task.FromResult(Have(role, attribute));

    static bool Have(IEntity entity, string attribute) => entity.FindWorker<WorkerAttribute>()?.HaveAttribute(attribute, 1) ?? false;

    static async Task<IEntity?> PlayerOf(IEntity role) => (await MasterJobManager.DoJob(new MasterJobGetPlayer(role.ControllerId))).Player?.Entity;
}
