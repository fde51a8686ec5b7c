namespace Tarnwick.Match.Systems;

/// <summary>The match server sends a player the list that he has to choose from.</summary>
public sealed record SendListIndicatorEvent(string ControllerId, string IndicatorName, string[] List) : IMasterWorkerArgs;

/// <summary>This phone has got the list that it asked for.</summary>
public sealed record ReceiveListIndicatorEvent(string IndicatorName, string[] IndicatorList) : IMasterWorkerArgs;
