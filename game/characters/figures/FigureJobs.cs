namespace Tarnwick.Characters;

/// <summary>Shows the player's own character anew, dressed as this stored outfit says.</summary>
public readonly record struct MasterJobVisualize(string Data) : IMasterJobArgs;
