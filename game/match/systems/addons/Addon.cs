namespace Tarnwick.Match.Systems;

/// <summary>
/// An extra rule that a deck switches on. Its template's name is its name; the copy's list holds the ids of the players who see it, and its name variables are
/// mirrored on their phones. Its scripts run with the copy as self and target.
/// </summary>
public sealed class Addon : Component
{
    /// <summary>Fills the copy's list with the players who see the add-on. Runs on the server.</summary>
    public InstructionList InitAudience { get; init; } = [];

    // Run on the server and on the phones that see the add-on.

    public InstructionList Execute { get; init; } = [];
    public InstructionList UnExecute { get; init; } = [];

    /// <summary>Runs on the server when a player who sees the add-on sends it a command; the target's name variables hold the command's data.</summary>
    public InstructionList ReceiveCommand { get; init; } = [];
}

/// <summary>An add-on that runs in this match.</summary>
public sealed class RuntimeAddon(Addon addon, string[] audienceIds)
{
    public string AddonName => addon.Object.Template!.Name;

    /// <summary>Differs between server and phones.</summary>
    public string InstanceId { get; } = Holding.NewInstanceId();
    public Addon Addon => addon;
    public SceneObject AddonSceneObject => addon.Object;

    /// <summary>Players who see the add-on.</summary>
    public string[] AudienceIds => audienceIds;
}
