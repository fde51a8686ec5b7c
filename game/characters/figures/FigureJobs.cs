namespace Tarnwick.Characters;

/// <summary>Shows the player's own character in this stored outfit.</summary>
public readonly record struct MasterJobVisualize(string Data) : IMasterJobArgs;
