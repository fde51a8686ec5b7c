namespace Tarnwick.Match.Systems;

/// <summary>The match server answers a player who has to choose something from a list.</summary>
public sealed record SendListIndicatorEvent(string ControllerId, string IndicatorName, string[] List) : IMasterWorkerArgs;

/// <summary>A phone has got the list that it asked for.</summary>
public sealed record ReceiveListIndicatorEvent(string IndicatorName, string[] IndicatorList) : IMasterWorkerArgs;
