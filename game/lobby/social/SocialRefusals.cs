namespace Tarnwick.Lobby;

/// <summary>Refusals of requests about other players.</summary>
static class SocialRefusals
{
    static readonly Refusal unknown = new("Cant Find Player") { Group = "Social" };

    public static readonly IReadOnlyDictionary<VellErrorCode, Refusal> All = new Dictionary<VellErrorCode, Refusal>
    {
        [VellErrorCode.CantAddFriend] = new("CantAddFriend") { Group = "Social" },
        [VellErrorCode.AccessDenied] = new("NotAmongFriends") { Group = "Social" },
        [VellErrorCode.TryLater] = new("TooFast") { Group = "Social" },
        [VellErrorCode.NotSignedUp] = unknown,
        [VellErrorCode.PlayerNotFound] = unknown,
    };
}
