namespace Tarnwick.Backend;

public static partial class VellApi
{
    /// <summary>Asks for the load balancer's address.</summary>
    /// <param name="identifier">What the player wants there.</param>
    public static Task<VellGetMatchMakerJobCallback> GetMatchMaker(string uniqueId, string identifier) => Ask(new VellGetMatchMakerJob(uniqueId, identifier));
}

public readonly record struct VellGetMatchMakerJob(string UniqueId, string Identifier) : IMasterJobArgs<VellGetMatchMakerJobCallback>;

/// <param name="Port">Not to be confused with "server_port", which is not for phones.</param>
/// <param name="BlackList">Players whom he has blocked.</param>
public readonly record struct VellGetMatchMakerJobCallback(
    bool Success, VellErrorCode ErrorCode, [Key("match_maker_data.ip")] string Ip, BlackListed[] BlackList, [Key("match_maker_data.player_port")] int Port = 0)
    : IVellAnswer;

public sealed record BlackListed(string UniqueId);
