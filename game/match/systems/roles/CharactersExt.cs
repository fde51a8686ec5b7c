namespace Tarnwick.Match.Systems;

/// <summary>Finds players by team, with the dead.</summary>
public static class CharactersExt
{
    /// <summary>For an unknown team, everybody's.</summary>
    public static async Task<string[]> GetControllerIdByTeam(TeamNames team) => (await CharactersOf(team)).GetControllerId();

    public static async Task<string[]> GetControllerIdFromTeamAndGroup(TeamNames team, EnumTeamGroups group) =>
        (await CharactersOf(team)).GetControllerIdByGroup(group);

    public static string[] GetControllerIdByGroup(this IEnumerable<EntityBaseCharacter> characters, EnumTeamGroups group) =>
        characters.Where(character => character.Character.group == group).GetControllerId();

    public static string[] GetControllerId(this IEnumerable<EntityBaseCharacter> characters) =>
        [.. characters.Select(static character => character.ControllerId)];

    static async Task<EntityBaseCharacter[]> CharactersOf(TeamNames team) =>
        (await MasterJobManager.DoJob(new MasterJobGetAllCharacterEntities(team))).Characters;
}
