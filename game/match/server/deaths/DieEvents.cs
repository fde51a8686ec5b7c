/*
 * Names the player who dies, for OnBeforeDie as well as OnDie.
 */
namespace Tarnwick.Match.Server;

public sealed record DieEvent(string UniqId, IEntity Entity) : IMasterWorkerArgs;
