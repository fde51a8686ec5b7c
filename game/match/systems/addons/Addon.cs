namespace Tarnwick.Match.Systems;

/// <summary>
/// An extra rule that a deck switches on. Its template's name is its name; the copy's list holds the ids of those who see it, and its
/// name variables reach them. Its scripts run with the copy as self and target.
/// </summary>
public sealed class Addon : Component
{
    /// <summary>Fills the copy's list with those who see it. Runs on the server.</summary>
    public InstructionList InitAudience { get; init; } = [];

    // These run on the server and on the phones that see it.

    public InstructionList Execute { get; init; } = [];
    public InstructionList UnExecute { get; init; } = [];

    /// <summary>Runs on the server when one of those who see it asks for something; the target's name variables hold what he says.</summary>
    public InstructionList ReceiveCommand { get; init; } = [];
}

/// <summary>An add-on of this match.</summary>
public sealed class RuntimeAddon(Addon addon, string[] audienceIds)
{
    public string AddonName => addon.Object.Template!.Name;

    /// <summary>Another one on each side.</summary>
    public string InstanceId { get; } = Holding.NewInstanceId();
    public Addon Addon => addon;
    public SceneObject AddonSceneObject => addon.Object;

    /// <summary>Who sees it.</summary>
    public string[] AudienceIds => audienceIds;
}
