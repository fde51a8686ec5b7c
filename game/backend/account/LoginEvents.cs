namespace Tarnwick.Backend;

/// <summary>The player is signed in. Workers read their data from the reply.</summary>
public sealed record VellLoggedInEvent(Payload ResponseData) : IMasterWorkerArgs;
