using static Tarnwick.Backend.CharacterNames;
using static Tarnwick.Match.Systems.ActionsData;

namespace Tarnwick.Match.Systems;

/// <summary>How often a role can use its action in a match; 0 for no limit.</summary>
public static class ActionsCountData
{
    public static async Task<int> GetCharacterActionMaxCount(CharacterNames character, string actionName) => (character, actionName) switch
    {
        (Doctor, _) => (day: await Day(), seats: await Seats()) switch
        {
            (1, 12) => 3,
            (day: <= 3, seats: >= 8) => 2,
            _ => 1,
        },
        (Guardian, _) => (day: await Day(), seats: await Seats()) switch
        {
            (day: <= 2, seats: 12) => 3,
            (day: <= 2, seats: >= 8) => 2,
            _ => 1,
        },
        (Sniper, SNIPE_ACTION_NAME) or (Commando, COMMANDO_SHOT_ACTION_NAME) => await Seats() >= 15 ? 2 : 1,
        (Gunslinger, GUNSLINGER_GIVEREALGUN_ACTION_NAME) => await Seats() == 12 ? 2 : 1,
        (Gunslinger, GUNSLINGER_GIVEFAKEGUN_ACTION_NAME) => 2,
        _ => 0,
    };

    /// <summary>How often the role can still use it.</summary>
    public static async Task<int> GetCharacterActionCurrentCount(CharacterNames character, string actionName) =>
        (character, actionName) switch
        {
            (Sniper, _) => await Left(character, actionName, InGameDataData.SNIPER_SHOT_COUNT),
            (Commando, _) => await Left(character, actionName, InGameDataData.COMMANDO_SHOT_COUNT),
            (Gunslinger, GUNSLINGER_GIVEREALGUN_ACTION_NAME) => await Left(character, actionName, InGameDataData.REAL_GUN_GIVE_COUNT),
            // Fake guns only serve to hide real ones, so they end with them.
            (Gunslinger, GUNSLINGER_GIVEFAKEGUN_ACTION_NAME)
                when await Left(character, GUNSLINGER_GIVEREALGUN_ACTION_NAME, InGameDataData.REAL_GUN_GIVE_COUNT) == 0 => 0,
            _ => await GetCharacterActionMaxCount(character, actionName),
        };

    /// <summary>How often the role can use it on itself.</summary>
    public static async Task<int> GetCharacterActionSelfUseMaxCount(CharacterNames character, string actionName) =>
        (character, actionName) is not (Doctor, DOCTOR_HEALTH_ACTION_NAME) ? 0 : await Seats() switch
        {
            <= 7 => 1,
            <= 11 => 2,
            _ => 3,
        };

    /// <summary>How often the doctor can heal himself, for any attribute.</summary>
    public static Task<int> GetDoctorAttributeMaxCount(string attributeName) => GetCharacterActionSelfUseMaxCount(Doctor, DOCTOR_HEALTH_ACTION_NAME);

    static async Task<int> Left(CharacterNames character, string actionName, string counter)
    {
        var used = (await MasterJobManager.DoJob(new MasterJobGetInGameData(counter))).Value?.intValue ?? 0;
        return Math.Max(0, await GetCharacterActionMaxCount(character, actionName) - used);
    }

    static async Task<int> Day() => (await MasterJobManager.DoJob(new MasterJobGetDayNumber())).DayNumber;

    /// <summary>Number of players, with the dead.</summary>
    static async Task<int> Seats() => (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(true))).Players?.Length ?? 0;
}
