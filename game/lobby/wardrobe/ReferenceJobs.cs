namespace Tarnwick.Lobby;

/// <summary>A view in another scene that can be opened directly.</summary>
public enum ReferenceTag { None, EmojiCustom, OutfitBundleCustom, OutfitEditCustom, GiftCode }

public sealed record ReferenceData(ReferenceTag tag, string referenceScene, SceneLoadMode sceneOpenType);

/// <summary>Loads the scene of a view, which then opens it.</summary>
public readonly record struct MasterJobGoToReference(ReferenceTag ReferenceTag) : IMasterJobArgs;

/// <summary>Asks which view was requested.</summary>
/// <param name="Remove">Whether to forget it afterwards.</param>
public readonly record struct MasterJobGetLastReference(bool Remove) : IMasterJobArgs<MasterJobGetLastReferenceCallback>;
public readonly record struct MasterJobGetLastReferenceCallback(ReferenceTag Tag) : IMasterJobCallback;

public sealed record SceneLoadEvent(string SceneName, SceneLoadMode Mode) : IMasterWorkerArgs;
