/*
 * Turns role entities into the controller ids that messages are addressed to, with the group
 * overload filtering first and leaving the projection to GetControllerId.
 */
namespace Tarnwick.Match.Server;

/// <summary>The controller ids of a team's players, the dead among them.</summary>
public static class CharactersExt
{
    public static Task<string[]> GetControllerIdByTeam(TeamNames team) => throw new NotImplementedException();

    public static Task<string[]> GetControllerIdFromTeamAndGroup(TeamNames team, EnumTeamGroups group) => throw new NotImplementedException();

    /// <summary>
    /// Reads Character of each entity, which starts out null and so must be set before this is
    /// called.
    /// </summary>
    public static string[] GetControllerIdByGroup(this IEnumerable<EntityBaseCharacter> characters, EnumTeamGroups group) =>
        characters.Where(character => character.Character.group == group).GetControllerId();

    /// <summary>
    /// Keeps the order and any duplicates; an empty sequence gives an empty array.
    /// </summary>
    public static string[] GetControllerId(this IEnumerable<EntityBaseCharacter> characters) =>
        [.. characters.Select(static character => character.ControllerId)];
}
