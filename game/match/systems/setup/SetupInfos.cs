using System.ComponentModel.DataAnnotations;

namespace Tarnwick.Match.Systems;

/// <summary>A variant of the game, and what loads its scene.</summary>
public sealed record SetupSceneInfo(string id, MasterWorkerSceneAdditiveLoader sceneLoader);

/// <summary>A variant of the game as described in content. Its decks are in a file of the same name.</summary>
/// <param name="scenario">Name of the scenario's file; empty if the scenario is a script.</param>
/// <param name="startTime">Seconds until the roles are dealt.</param>
/// <param name="numberOfStatuses">Number of status requests in a match, by the number of players, counted from one.</param>
/// <param name="roles">All roles that can occur in a match.</param>
public sealed record SetupInformation(
    string scenario, [Range(1, 600)] float startTime, [MinLength(1)] int[] numberOfStatuses, [MinLength(1)] CharacterNames[] roles);
