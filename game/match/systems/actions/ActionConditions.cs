using static Tarnwick.Match.Systems.AttributesData;

namespace Tarnwick.Match.Systems;

/// <summary>A condition for using an action. Phones check it too, to explain why a button is disabled.</summary>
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

    /// <summary>Only a player who was shot tonight can shoot back.</summary>
    public static readonly ActionCondition HealthIsZero = new("ConditionHealthIsZero",
        static async role => await PlayerOf(role) is { } player && !Have(player, ATTRIBUTE_HEALTH));

    public static readonly ActionCondition DidntGiveTwoGunsAlready = new("DIDNT_GIVE_TWO_GUNS_ALREADY", static async role =>
        (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(false))).Players.Count(player => HasGun(player.Entity, role.ControllerId)) < 2);

    public static readonly ActionCondition IsOneOrMoreMafiaDead = new("ConditionIsOneOrMoreMafiaDead", static async _ => (await MafiaDeaths.Get()).Count > 0);

    public static readonly ActionCondition IsOneOrMoreMafiaDiedToday = new("ConditionIsOneOrMoreMafiaDiedToday", static role =>
        new ConditionIsOneOrMoreMafiaDiedToday().CheckCondition(new EntityConditionTarget(role), new()));

    public static readonly ActionCondition IsNegotiationDone = new("IsNegotiationDone", static async _ =>
        (await MasterJobManager.DoJob(new MasterJobGetInGameData(InGameDataData.NEGOTIATED))).Value is { boolValue: true });

    public static readonly ActionCondition IsNight = new("ConditionIsNight", static async _ => (await MasterJobManager.DoJob(new MasterJobIsNight())).IsNight);

    /// <summary>While one of the Mafia guesses a role, the others can't act.</summary>
    public static readonly ActionCondition NatoNotOccured = new(nameof(NatoNotOccured), static async _ => !await IsChosen(ActionsData.MAFIA_NATO_ACTION_NAME));

    public static readonly ActionCondition CommandoShotDidntAddAlready = new("COMMANDO_SHOT_DIDNT_ADD_ALREADY",
        static async _ => await Marked(StatusEffectsData.COMMANDO) == 0);

    // Not used by any of the game's own actions.

    public static readonly ActionCondition GaveTwoGunsAlready = new(nameof(GaveTwoGunsAlready),
        static async role => !await DidntGiveTwoGunsAlready.Holds(role));
    public static readonly ActionCondition DidntGiveRealGunShotAlready = new("DIDNT_GIVE_REAL_GUN_YET",
        static async _ => await Marked(StatusEffectsData.GIVE_REAL_GUN) == 0);
    public static readonly ActionCondition IsNotTimeForUseGuns = new(nameof(IsNotTimeForUseGuns), static async _ => !await ActionTime.Day.IsNow());
    public static readonly ActionCondition SnipeDidntAddAlready = new(nameof(SnipeDidntAddAlready), static async _ =>
        PublicData.Instance.dataHandler.Text(PublicDataKeys.SetupId) switch { "" => false, "Sniper" => true, _ => await Marked(StatusEffectsData.SNIPE) == 0 });
    public static readonly ActionCondition DunShotNotOccured = new(nameof(DunShotNotOccured),
        static async _ => !await IsChosen(ActionsData.MAFIA_SHOT_ACTION_NAME));
    public static readonly ActionCondition IsPlayerIsGuarded = new(nameof(IsPlayerIsGuarded), static role => Task.FromResult(IsGuarded(role)));
    public static readonly ActionCondition PlayerIsNotGuarded = new(nameof(PlayerIsNotGuarded), static async role => !IsGuarded(await PlayerOf(role)));

    public static readonly ActionCondition IsGuardianNight = new("ISGUARDIANNIGHT", static _ => StateIs("NightTurn_Guardian"));
    public static readonly ActionCondition IsFirstNight = new(nameof(IsFirstNight), static _ => StateIs("FirstNight"));
    public static readonly ActionCondition IsSpeakingTurn = new(nameof(IsSpeakingTurn), static _ => StateIs("Speaking", "FirstDaySpeaking"));

    public static readonly ActionCondition InExtraTime = new("In Extra Time", static async _ => !await GameIsNotPaused.Holds(null!));
    public static readonly ActionCondition CanChangePlayerMicrophoneStatus = new("Can change player microphone status", static async _ =>
        (await MasterJobManager.DoJob(new MasterJobGetTurnedPlayerData())).TurnTag == TurnTag.Speaking || await InExtraTime.Holds(null!));
    public static readonly ActionCondition CanPauseTheGame = new("Can pause the game",
        static async _ => (await MasterJobManager.DoJob(new MasterJobGetTimerDetail())).PauseRemainingTime > 0);

    /// <summary>A moderator has kicked a player who is still in the game.</summary>
    public static readonly ActionCondition HaveWatchManKickPlayers = new("HaveWatchManKickPlayers", static async _ =>
        (await MasterJobManager.DoJob(new MasterJobGetPlayersDisconnectInfo())).PlayersDisconnectInfo
            .Any(static player => player is { ReasonId: LeaveReasons.Moderator, Kicked: false }));

    /// <summary>Never holds: a voice permission doesn't tell who took it away.</summary>
    public static readonly ActionCondition HaveWatchManMutePlayers = new(nameof(HaveWatchManMutePlayers), static async _ =>
    {
        await MasterJobManager.DoJob(new MasterJobGetEntitiesMuteStatus());
        return false;
    });

    /// <summary>Whether a player is given a gun tonight, by anybody or by this gunslinger.</summary>
    public static bool HasGun(IEntity player, string? giver = null) => player.FindWorker<WorkerStatusEffect>() is { } marks
        && Array.Exists(marks.GetAllStatusEffect(), mark => mark.StatusName is StatusEffectsData.GIVE_REAL_GUN or StatusEffectsData.GIVE_FAKE_GUN
            && (giver is null || mark.ApplierId == giver));

    static bool IsGuarded(IEntity? entity) => entity?.FindWorker<WorkerStatusEffect>()?.HaveStatusEffect(StatusEffectsData.GUARDED) == true;

    static async Task<bool> StateIs(params string[] names)
    {
        var status = await MasterJobManager.DoJob(new MasterJobGetStateMachineCoreStatus());
        return names.Contains(status.CurrentStateName);
    }

    static async Task<bool> IsChosen(string action) => (await MasterJobManager.DoJob(new MasterJobGetActionFromActionList(action))).Action is not null;

    /// <summary>Number of living players with a mark.</summary>
    static async Task<int> Marked(string mark) => (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(false))).Players
        .Count(player => player.Entity.FindWorker<WorkerStatusEffect>()?.HaveStatusEffect(mark) == true);

    static Func<IEntity, Task<bool>> Has(string attribute) => role => Task.FromResult(Have(role, attribute));

    static bool Have(IEntity entity, string attribute) => entity.FindWorker<WorkerAttribute>()?.HaveAttribute(attribute, 1) ?? false;

    static async Task<IEntity?> PlayerOf(IEntity role) => (await MasterJobManager.DoJob(new MasterJobGetPlayer(role.ControllerId))).Player?.Entity;
}
