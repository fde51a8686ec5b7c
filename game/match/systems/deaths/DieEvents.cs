namespace Tarnwick.Match.Systems;

public sealed record DieEvent(string UniqId, IEntity Entity) : IOptionalEvent;
