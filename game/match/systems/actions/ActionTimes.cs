namespace Tarnwick.Match.Systems;

/// <summary>When an action can be chosen.</summary>
public enum ActionTime { TurnOfTheMafia, TurnOfTheCity, Day, Ever }

/// <summary>Tells from the scenario's state whose time it is, on the server and on phones.</summary>
public static class ActionTimes
{
    public static bool Allows(this ActionTime time, string state) => time switch
    {
        ActionTime.TurnOfTheMafia => state is "NightTurn_Guardian" or "NightTurn_Mafia" or "NightTurn_First" or "Break" or "ListenForActions",
        ActionTime.TurnOfTheCity => state is "NightTurn_Citizen" or "NightTurn_Second" or "ListenForActions",
        ActionTime.Day => state is "Speaking" or "FirstDaySpeaking" or "TimesForUsingGuns",
        _ => true,
    };

    /// <summary>Whether the action can be chosen now. A moderator can make it day in the middle of a turn of the night.</summary>
    public static async Task<bool> IsNow(this ActionTime time) =>
        time.Allows((await MasterJobManager.DoJob(new MasterJobGetStateMachineCoreStatus())).CurrentStateName ?? "")
        && (time is ActionTime.Day or ActionTime.Ever || (await MasterJobManager.DoJob(new MasterJobIsNight())).IsNight);
}
