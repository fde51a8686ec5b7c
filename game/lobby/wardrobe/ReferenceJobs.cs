namespace Tarnwick.Lobby;

/// <summary>A view of another scene that can be gone to directly.</summary>
public enum ReferenceTag { None, EmojiCustom, OutfitBundleCustom, OutfitEditCustom, GiftCode }

public sealed record ReferenceData(ReferenceTag tag, string referenceScene, SceneLoadMode sceneOpenType);

/// <summary>Loads the scene of that view; the scene opens it.</summary>
public readonly record struct MasterJobGoToReference(ReferenceTag ReferenceTag) : IMasterJobArgs;

/// <summary>Asks which view was gone to.</summary>
/// <param name="Remove">Whether that is forgotten then.</param>
public readonly record struct MasterJobGetLastReference(bool Remove) : IMasterJobArgs<MasterJobGetLastReferenceCallback>;
public readonly record struct MasterJobGetLastReferenceCallback(ReferenceTag Tag) : IMasterJobCallback;

public sealed record SceneLoadEvent(string SceneName, SceneLoadMode Mode) : IMasterWorkerArgs;
