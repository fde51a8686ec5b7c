namespace Tarnwick.Backend;

/// <summary>The player is signed in. Whoever keeps something of his takes it from what came with the login.</summary>
public sealed record VellLoggedInEvent(Payload ResponseData) : IMasterWorkerArgs;
