using static Tarnwick.Match.Systems.ActionConditions;
using static Tarnwick.Match.Systems.AttributesData;

namespace Tarnwick.Match.Systems;

/// <summary>The rules for an action.</summary>
/// <param name="SortNumber">Order within a pass, from the lowest.</param>
/// <param name="CostName">Attribute that is lowered by one for each use.</param>
/// <param name="ExecutionOrder">Pass of the night in which it is carried out; -1 for the Mafia's common action.</param>
/// <param name="Time">When it can be chosen.</param>
/// <param name="Conditions">Conditions for choosing it.</param>
public sealed record ActionInfo(
    int SortNumber, string CostName, int ExecutionOrder, ActionTime Time, Func<string, BaseAction> Make, params ActionCondition[] Conditions)
{
    /// <summary>Whether players can use the action on themselves, as long as they have "Self_Action" left.</summary>
    public bool SelfUse { get; init; }

    public bool HasTarget { get; init; } = true;

    /// <summary>Conditions checked again when the action is carried out. If one fails, it has no effect.</summary>
    public ActionCondition[] ExecuteConditions { get; init; } = [];
}

/// <summary>All actions, by the names used by phones, marks and scenarios.</summary>
public static class ActionsData
{
    public const string MAFIA_SHOT_ACTION_NAME = "Mafia Shot";
    public const string MAFIA_SHOT_TARGET_ACTION_NAME = "Mafia Shot Target";
    public const string MAFIA_SHOTLESS_TARGET_ACTION_NAME = "Mafia Shotless Target";
    public const string MAFIA_NEGOTIATE_ACTION_NAME = "Mafia Negotiate";
    public const string MAFIA_NATO_ACTION_NAME = "Mafia Nato";
    public const string MAFIA_HOSTAGE_ACTION_NAME = "Mafia Hostage";
    public const string DOCTOR_HEALTH_ACTION_NAME = "Doctor Health";
    public const string INQUIRY_ACTION_NAME = "Inquiry";
    public const string SNIPE_ACTION_NAME = "Snipe";
    public const string COMMANDO_SHOT_ACTION_NAME = "CommandoShot";
    public const string REPORT_ACTION_NAME = "Report";
    public const string GUNSLINGER_GIVEFAKEGUN_ACTION_NAME = "Gunslinger GiveFakeGun";
    public const string GUNSLINGER_GIVEREALGUN_ACTION_NAME = "Gunslinger GiveRealGun";
    public const string CITITZEN_FAKEGUNSHOT_ACTION_NAME = "Cititzen Fake Gun Shot";
    public const string CITITZEN_REALGUNSHOT_ACTION_NAME = "Cititzen Real Gun Shot";
    public const string GUARDIAN_GUARD_ACTION_NAME = "Guardian Guard";
    public const string MUTE_PLAYER_ACTION_NAME = "Mute Player";
    public const string UNMUTE_PLAYER_ACTION_NAME = "UnMute Player";
    public const string PAUSE_GAME_ACTION_NAME = "Pause Game";
    public const string UNPAUSE_GAME_ACTION_NAME = "UnPause Game";
    public const string KICK_PLAYER_ACTION_NAME = "Kick Player";
    public const string UNDO_KICK_PLAYER_ACTION_NAME = "Undo Kick Player";
    public const string SHOW_PLAYER_ROLE_ACTION_NAME = "Show Player Role";
    public const string SET_MICROPHONE_ON_ACTION_NAME = "Set Microphone On";
    public const string SET_MICROPHONE_OFF_ACTION_NAME = "Set Microphone Off";
    public const string BAN_PLAYER_ACTION_NAME = "Ban Player";

    static readonly Dictionary<string, ActionInfo> table = new()
    {
        [MAFIA_SHOT_ACTION_NAME] = Mafia(0, ATTRIBUTE_ENERGY, -1, static name => new ActionShot(name), HaveEnoughEnergy),
        [MAFIA_SHOT_TARGET_ACTION_NAME] =
            Mafia(0, ATTRIBUTE_ENERGY, -1, static name => new ActionShotTarget(name), HaveEnoughEnergy) with { ExecuteConditions = [NatoNotOccured] },
        [MAFIA_SHOTLESS_TARGET_ACTION_NAME] =
            Mafia(0, ATTRIBUTE_ENERGY, -1, static name => new ActionShotTarget(name), HaveEnoughEnergy, IsOneOrMoreMafiaDiedToday) with
            {
                ExecuteConditions = [NatoNotOccured, IsOneOrMoreMafiaDiedToday],
            },
        [MAFIA_NEGOTIATE_ACTION_NAME] =
            Mafia(1, ATTRIBUTE_AMO, 1, static name => new ActionNegotiate(name), HaveEnoughEnergy, HaveEnoughAmo, IsOneOrMoreMafiaDead) with
            {
                ExecuteConditions = [IsOneOrMoreMafiaDead],
            },
        [MAFIA_HOSTAGE_ACTION_NAME] =
            Mafia(1, ATTRIBUTE_MANA, 1, static name => new ActionHostage(name), HaveEnoughMana) with
            {
                ExecuteConditions = [IsNight, IsNotSilenced, IsNotFrozen],
            },
        [MAFIA_NATO_ACTION_NAME] = Mafia(2, ATTRIBUTE_AMO, 3, static name => new ActionNato(name), HaveEnoughEnergy, HaveEnoughAmo),
        // Without the condition that he isn't silenced: he is the one who frees silenced players.
        [GUARDIAN_GUARD_ACTION_NAME] = new(2, ATTRIBUTE_ENERGY, 1, ActionTime.TurnOfTheMafia, static name => new ActionGuard(name),
            IsNotFrozen, HaveEnoughEnergy, GameIsNotPaused),

        [INQUIRY_ACTION_NAME] = City(1, ATTRIBUTE_ENERGY, static name => new ActionInquiry(name), HaveEnoughEnergy),
        [REPORT_ACTION_NAME] =
            City(1, ATTRIBUTE_ENERGY, static name => new ActionReport(name), HaveEnoughEnergy, IsNegotiationDone) with
            {
                ExecuteConditions = [IsNegotiationDone],
            },
        [SNIPE_ACTION_NAME] = City(1, ATTRIBUTE_AMO, static name => new ActionSnipe(name), HaveEnoughAmo),
        [COMMANDO_SHOT_ACTION_NAME] =
            City(1, ATTRIBUTE_AMO, static name => new ActionCommandoShot(name), HealthIsZero, HaveEnoughAmo, CommandoShotDidntAddAlready),
        [GUNSLINGER_GIVEFAKEGUN_ACTION_NAME] =
            City(1, ATTRIBUTE_ENERGY, static name => new ActionGiveGun(name, isReal: false), HaveEnoughEnergy, DidntGiveTwoGunsAlready) with { SelfUse = true },
        [GUNSLINGER_GIVEREALGUN_ACTION_NAME] =
            City(1, ATTRIBUTE_AMO, static name => new ActionGiveGun(name, isReal: true), HaveEnoughAmo, DidntGiveTwoGunsAlready),
        [DOCTOR_HEALTH_ACTION_NAME] = City(2, ATTRIBUTE_ENERGY, static name => new ActionHealth(name), HaveEnoughEnergy) with { SelfUse = true },

        [CITITZEN_FAKEGUNSHOT_ACTION_NAME] = Gun(static name => new ActionGunShot(name, isReal: false)),
        [CITITZEN_REALGUNSHOT_ACTION_NAME] = Gun(static name => new ActionGunShot(name, isReal: true)),

        [SET_MICROPHONE_ON_ACTION_NAME] = Moderator(static name => new ActionSetMicrophoneOn(name)) with { HasTarget = false },
        [SET_MICROPHONE_OFF_ACTION_NAME] = Moderator(static name => new ActionSetMicrophoneOff(name)) with { HasTarget = false },
        [BAN_PLAYER_ACTION_NAME] = Moderator(static name => new ActionBanPlayer(name)),
        [MUTE_PLAYER_ACTION_NAME] = Moderator(static name => new ActionMutePlayer(name, mutes: true)),
        [UNMUTE_PLAYER_ACTION_NAME] = Moderator(static name => new ActionMutePlayer(name, mutes: false)),
        [PAUSE_GAME_ACTION_NAME] = Moderator(static name => new ActionPauseGame(name)) with { HasTarget = false },
        [UNPAUSE_GAME_ACTION_NAME] = Moderator(static name => new ActionUnPause(name)) with { HasTarget = false },
        [KICK_PLAYER_ACTION_NAME] = Moderator(static name => new ActionKickPlayer(name)),
        [UNDO_KICK_PLAYER_ACTION_NAME] =
            Moderator(static name => new ActionUndoKickPlayer(name), HaveWatchManKickPlayers) with { ExecuteConditions = [HaveWatchManKickPlayers] },
        [SHOW_PLAYER_ROLE_ACTION_NAME] = Moderator(static name => new ActionShowPlayerRole(name)) with { HasTarget = false },
    };

    public static IEnumerable<string> Names => table.Keys;

    public static ActionInfo? Find(string name) => table.GetValueOrDefault(name);

    /// <summary>Creates an entity's own action; null for an unknown name.</summary>
    public static BaseAction? CreateActionWithTag(string name) => Find(name)?.Make(name);

    /// <summary>A moderator's actions by his level. The house's moderators have level 0.</summary>
    public static string[] GetActionsForAgents(int level) =>
    [
        SET_MICROPHONE_ON_ACTION_NAME, .. level == 0 ? (string[])[] : [SET_MICROPHONE_OFF_ACTION_NAME], MUTE_PLAYER_ACTION_NAME, UNMUTE_PLAYER_ACTION_NAME,
        .. level == 1 ? (string[])[BAN_PLAYER_ACTION_NAME] : [], PAUSE_GAME_ACTION_NAME, .. level == 0 ? (string[])[UNPAUSE_GAME_ACTION_NAME] : [],
        KICK_PLAYER_ACTION_NAME, UNDO_KICK_PLAYER_ACTION_NAME, SHOW_PLAYER_ROLE_ACTION_NAME,
    ];

    /// <summary>The name that a player is told for his gun. Whether it is real he learns only by firing it.</summary>
    public static string NameForPlayer(string name) => name == CITITZEN_REALGUNSHOT_ACTION_NAME ? CITITZEN_FAKEGUNSHOT_ACTION_NAME : name;

    static ActionInfo Mafia(int sort, string cost, int order, Func<string, BaseAction> make, params ActionCondition[] conditions) =>
        new(sort, cost, order, ActionTime.TurnOfTheMafia, make, InOrder(conditions));

    static ActionInfo City(int sort, string cost, Func<string, BaseAction> make, params ActionCondition[] conditions) =>
        new(sort, cost, 2, ActionTime.TurnOfTheCity, make, InOrder(conditions));

    /// <summary>
    /// Sorts conditions by importance, as a player is told only the first that fails: what was done to him, then what he lacks, then what has yet to happen to
    /// others.
    /// </summary>
    static ActionCondition[] InOrder(ActionCondition[] own)
    {
        ActionCondition[] ofOthers = [.. own.Intersect([IsNegotiationDone, IsOneOrMoreMafiaDead, IsOneOrMoreMafiaDiedToday])];
        return [IsNotSilenced, IsNotFrozen, .. own.Except(ofOthers), GameIsNotPaused, .. ofOthers];
    }

    static ActionInfo Gun(Func<string, BaseAction> make) =>
        new(3, ATTRIBUTE_BULLET, 3, ActionTime.Day, make, IsNotFrozen, HaveEnoughBullet, GameIsNotPaused);

    static ActionInfo Moderator(Func<string, BaseAction> make, params ActionCondition[] conditions) =>
        new(5, ATTRIBUTE_ENERGY, 0, ActionTime.Ever, make, conditions);
}
