using System.ComponentModel.DataAnnotations;

namespace Tarnwick.Match.Systems;

/// <summary>A variant of the game, and what loads its scene.</summary>
public sealed record SetupSceneInfo(string id, MasterWorkerSceneAdditiveLoader sceneLoader);

/// <summary>What content tells about a variant of the game; its decks lie in a file of the same name.</summary>
/// <param name="scenario">The course of its matches, by the name of the file; empty if it is a script.</param>
/// <param name="startTime">The seconds before the roles are dealt.</param>
/// <param name="numberOfStatuses">How often the state of the game may be asked for, by the number of players from one on.</param>
/// <param name="roles">All that can be dealt or come up in it.</param>
public sealed record SetupInformation(
    string scenario, [Range(1, 600)] float startTime, [MinLength(1)] int[] numberOfStatuses, [MinLength(1)] CharacterNames[] roles);
