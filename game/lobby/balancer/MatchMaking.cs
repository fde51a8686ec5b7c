namespace Tarnwick.Lobby.Balancer;

/// <summary>Connects to a match server whose address is known.</summary>
public readonly record struct MasterJobConnectToGame(string Ip, int Port, int VoicePort, string MatchId, CustomDynamicData[] Datas)
    : IMasterJobArgs;

/// <summary>The lobby is about to close for a match.</summary>
public sealed record BeforeLoadMatchEvent : IMasterWorkerArgs;
public sealed record LoadMatchEvent : IMasterWorkerArgs;
