namespace Tarnwick.Lobby;

/// <summary>Steps that complete a profile.</summary>
public enum CompleteProfileStep { PhoneNumber, Age }

/// <summary>Opens the player's account, where he can add it. Answered when he has closed it, whatever he did there.</summary>
public readonly record struct MasterJobShowCompleteProfile(CompleteProfileStep Step) : IMasterJobArgs;

/// <summary>Another account is on this phone now, or none: all that was known of the player is void.</summary>
public sealed record AccountRecoveredEvent : IMasterWorkerArgs;
