namespace Tarnwick.Match.Systems;

public sealed record EventSyncDeck(DeckInformation DeckInformation) : IMasterWorkerArgs;

/// <summary>What the deck of this match sets, and the ids of the add-ons that it switches on. Told once, on the server.</summary>
public sealed record DeckSettingsEvent(DeckInformationSettings Settings, string[] Addons) : IMasterWorkerArgs;
