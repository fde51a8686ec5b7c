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

    /// <summary>Tells the player why he was refused in a chat. If he was punished since he came there, he reads what for, and until when.</summary>
    public static async Task Tell(VellErrorCode error)
    {
        if (error != VellErrorCode.AccessLimited || await new Gates(FeatureName.NONE, ReportJobName.LIMIT_ACCESS_SOCIAL_FEATURE).Pass())
            Refusal.Of(error, All).Tell();
    }
}
