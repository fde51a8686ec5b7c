namespace Tarnwick.Match.Systems;

public sealed record EventSyncDeck(DeckInformation DeckInformation) : IMasterWorkerArgs;

/// <summary>The deck's settings, and the ids of the add-ons that it switches on. Announced once, on the server.</summary>
public sealed record DeckSettingsEvent(DeckInformationSettings Settings, string[] Addons) : IMasterWorkerArgs;
