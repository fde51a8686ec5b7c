namespace Tarnwick.Match.Client;

/// <summary>Popup messages that explain why an action can't be used.</summary>
static class ActionErrors
{
    const string Spent = "Action Error Player HaveNotEnoughAttributesToSelectAction", MafiaIsWhole = "Action Error AllOfMafiasAreAlive",
        NobodyToAvenge = "Action Error NoMafiaDiedToday", Done = "CantUseActionTwiceInOneTurn";

    static readonly Dictionary<ActionCondition, string> messages = new()
    {
        [ActionConditions.HaveEnoughEnergy] = "Action Error Player HaveNotEnoughEnergyToSelectAction",
        [ActionConditions.HaveEnoughAmo] = "Action Error Player HaveNotEnoughAmoToSelectAction",
        [ActionConditions.HaveEnoughBullet] = "Action Error Player HaveNotEnoughAmoToSelectAction",
        [ActionConditions.IsNotSilenced] = "Action Error Player Silence",
        [ActionConditions.HealthIsZero] = "Action Error CommandoHealthIsNotZero",
        [ActionConditions.DidntGiveTwoGunsAlready] = "CantGiveTwoRealGunsInOneNight",
        [ActionConditions.CommandoShotDidntAddAlready] = Done,
        [ActionConditions.SnipeDidntAddAlready] = Done,
        [ActionConditions.IsOneOrMoreMafiaDead] = MafiaIsWhole,
        [ActionConditions.IsOneOrMoreMafiaDiedToday] = NobodyToAvenge,
        [ActionConditions.IsNegotiationDone] = "Action Error NobodyNegotiated",
        [ActionConditions.GameIsNotPaused] = "Action Error GameIsPaused",
        [ActionConditions.IsNotFrozen] = "Action Error Frozen",
        [ActionConditions.HaveWatchManKickPlayers] = "Action Error NobodyKicked",
    };

    public static string MessageOf(ActionCondition why) => messages.GetValueOrDefault(why, Spent);

    /// <summary>The error code for a message.</summary>
    public static EnumError ErrorOf(string message) => message switch
    {
        "Action Error Player HaveNotEnoughEnergyToSelectAction" => EnumError.HaveNotEnoughEnergyToSelectAction,
        "Action Error Player HaveNotEnoughAmoToSelectAction" => EnumError.HaveNotEnoughAmoToSelectAction,
        "Action Error Player Silence" => EnumError.PlayerSilenced,
        "Action Error CommandoHealthIsNotZero" => EnumError.CommandoHealthIsNotZero,
        MafiaIsWhole or NobodyToAvenge => EnumError.AllOfMafiasAreAlive,
        "CantGiveTwoRealGunsInOneNight" => EnumError.CantGiveTwoRealGunsInOneNight,
        Done => EnumError.CantUseActionTwiceInOneTurn,
        _ => EnumError.HaveNotEnoughAttributesToSelectAction,
    };

    /// <summary>The message when the match server refuses an action without a reason.</summary>
    public static async Task<string> Refusal(string action) => action switch
    {
        ActionsData.MAFIA_SHOT_TARGET_ACTION_NAME or ActionsData.MAFIA_SHOTLESS_TARGET_ACTION_NAME when await HasGuessed() => "Action Error RoleGuessed",
        ActionsData.MAFIA_NEGOTIATE_ACTION_NAME => MafiaIsWhole,
        ActionsData.MAFIA_SHOTLESS_TARGET_ACTION_NAME => NobodyToAvenge,
        _ => Spent,
    };

    /// <summary>Whether one of the Mafia has guessed a role tonight. Only phones of the Mafia know.</summary>
    static async Task<bool> HasGuessed() => (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(false))).Players
        .Any(static player => player.Entity.FindWorker<WorkerStatusEffect>()?.HaveStatusEffect(StatusEffectsData.MAFIA_NATO) == true);

    public static async Task<string> Reason(ActionCondition why) =>
        (await MasterJobManager.DoJob(new MasterJobGetPopupMessage("Action", MessageOf(why)))).Message?.texts[0].GetText() ?? "";
}
