namespace Tarnwick.Lobby;

/// <summary>Steps in which the player completes his profile.</summary>
public enum CompleteProfileStep { PhoneNumber, Age }

/// <summary>Opens the account window at a step. Answered when the player has closed it, whatever he did there.</summary>
public readonly record struct MasterJobShowCompleteProfile(CompleteProfileStep Step) : IMasterJobArgs;

/// <summary>This phone has changed to another account, or to none, so everything known about the player is out of date.</summary>
public sealed record AccountRecoveredEvent : IMasterWorkerArgs;
