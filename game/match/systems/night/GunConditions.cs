namespace Tarnwick.Match.Systems;

/// <summary>Data about the real guns that were fired, numbered from 1.</summary>
public static class GunShots
{
    public static async Task<int> Count() => (await Get(InGameDataData.REAL_GUN_SHOT_USED_COUNT))?.intValue ?? 0;
    public static async Task<string?> Executor(int shot) => (await Get($"{InGameDataData.REAL_GUN_SHOT_EXECUTOR_ID}{shot}"))?.stringValue;
    public static async Task<string?> Target(int shot) => (await Get($"{InGameDataData.REAL_GUN_SHOT_TARGET_ID}{shot}"))?.stringValue;
    public static async Task<int?> Day(int shot) => (await Get($"{InGameDataData.REAL_GUN_SHOT_USED_TURN}{shot}"))?.intValue;

    /// <summary>Real guns that one gunslinger can give in a match.</summary>
    public static Task<int> EachHas() =>
        ActionsCountData.GetCharacterActionMaxCount(CharacterNames.Gunslinger, ActionsData.GUNSLINGER_GIVEREALGUN_ACTION_NAME);

    /// <summary>Real guns that all gunslingers, with the dead, can give in a match.</summary>
    public static async Task<int> Most() => await EachHas()
        * (await MasterJobManager.DoJob(new MasterJobGetAllCharacterEntities(TeamNames.Unknown))).Characters
            .Count(static role => role.Character.characterName == CharacterNames.Gunslinger);

    static async Task<DynamicVariable?> Get(string key) => (await MasterJobManager.DoJob(new MasterJobGetInGameData(key))).Value;
}

public sealed class ConditionSetupHadGunslingerRole : ScenarioCondition
{
    protected override async Task<bool> Ask() =>
        (await DoJob(new MasterJobGetCharactersFromCharacterSetup())).SpawnCharacterList.Contains(CharacterNames.Gunslinger);
}

/// <summary>Whether no real gun will be fired any more, because all were used or nobody can give them out.</summary>
public sealed class ConditionRealGunShotsEnd : ScenarioCondition
{
    protected override async Task<bool> Ask() =>
        !(await DoJob(new MasterJobGetAllCharacterEntities(TeamNames.Unknown))).Characters
            .Any(static role => role.Character.characterName == CharacterNames.Gunslinger)
        || await GunShots.Count() is > 0 and var fired && fired >= await GunShots.Most();
}

public sealed class ConditionRealGunShotOccured : ScenarioCondition
{
    protected override async Task<bool> Ask() => await GunShots.Count() is > 0 and var fired && fired >= await GunShots.Most();
}

/// <summary>Whether the last real gun was fired today.</summary>
public sealed class ConditionRealGunShotOccuredInCurrentTurn : ScenarioCondition
{
    protected override async Task<bool> Ask() => await GunShots.Count() is > 0 and var fired
        && await GunShots.Day(fired) == (await DoJob(new MasterJobGetDayNumber())).DayNumber;
}
