using static Tarnwick.Backend.CharacterNames;

namespace Tarnwick.Match.Systems;

/// <summary>How often a role can use its action in a match; 0 for no limit.</summary>
public static class ActionsCountData
{
    const string Heal = "Doctor Health", Snipe = "Snipe", CommandoShot = "CommandoShot";
    const string GiveRealGun = "Gunslinger GiveRealGun", GiveFakeGun = "Gunslinger GiveFakeGun";

    public static async Task<int> GetCharacterActionMaxCount(CharacterNames character, string actionName) => (character, actionName) switch
    {
        (Doctor, _) => (await Day(), await Seats()) switch
        {
            (1, 12) => 3,
            (<= 3, >= 8) => 2,
            _ => 1,
        },
        (Guardian, _) => (await Day(), await Seats()) switch
        {
            (<= 2, 12) => 3,
            (<= 2, >= 8) => 2,
            _ => 1,
        },
        (Sniper, Snipe) or (Commando, CommandoShot) => await Seats() >= 15 ? 2 : 1,
        (Gunslinger, GiveRealGun) => await Seats() == 12 ? 2 : 1,
        (Gunslinger, GiveFakeGun) => 2,
        _ => 0,
    };

    /// <summary>How often the role can still use it.</summary>
    public static async Task<int> GetCharacterActionCurrentCount(CharacterNames character, string actionName) =>
        (character, actionName) switch
        {
            (Sniper, _) => await Left(character, actionName, InGameDataData.SNIPER_SHOT_COUNT),
            (Commando, _) => await Left(character, actionName, InGameDataData.COMMANDO_SHOT_COUNT),
            (Gunslinger, GiveRealGun) => await Left(character, actionName, InGameDataData.REAL_GUN_GIVE_COUNT),
            // Fake guns only serve to hide real ones, so they end with them.
            (Gunslinger, GiveFakeGun) when await Left(character, GiveRealGun, InGameDataData.REAL_GUN_GIVE_COUNT) == 0 => 0,
            _ => await GetCharacterActionMaxCount(character, actionName),
        };

    /// <summary>How often the role can use it on itself.</summary>
    public static async Task<int> GetCharacterActionSelfUseMaxCount(CharacterNames character, string actionName) =>
        (character, actionName) is not (Doctor, Heal) ? 0 : await Seats() switch
        {
            <= 7 => 1,
            <= 11 => 2,
            _ => 3,
        };

    /// <summary>How often the doctor can heal himself, for any attribute.</summary>
    public static Task<int> GetDoctorAttributeMaxCount(string attributeName) => GetCharacterActionSelfUseMaxCount(Doctor, Heal);

    static async Task<int> Left(CharacterNames character, string actionName, string counter)
    {
        var used = (await MasterJobManager.DoJob(new MasterJobGetInGameData(counter))).Value?.intValue ?? 0;
        return Math.Max(0, await GetCharacterActionMaxCount(character, actionName) - used);
    }

    static async Task<int> Day() => (await MasterJobManager.DoJob(new MasterJobGetDayNumber())).DayNumber;

    /// <summary>Number of players, with the dead.</summary>
    static async Task<int> Seats() => (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(true))).Players?.Length ?? 0;
}
