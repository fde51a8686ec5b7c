namespace Tarnwick.Framework;

/// <summary>What the blackboard knows things by.</summary>
public static class PublicDataKeys
{
    /// <summary>Whether this process is a match server.</summary>
    public const string IsServer = nameof(IsServer);

    /// <summary>From where players have this program.</summary>
    public const string ReleaseStore = nameof(ReleaseStore);

    // Who plays here.
    public const string
        UniqId = nameof(UniqId), DisplayName = nameof(DisplayName), DisplayNameColor = nameof(DisplayNameColor),
        MedalId = nameof(MedalId), MedalLevel = nameof(MedalLevel), CharacterCustomJson = nameof(CharacterCustomJson),
        EmojiCustomJson = nameof(EmojiCustomJson);

    /// <summary>By which the match server knows him, once it has seated him.</summary>
    public const string OwnerId = nameof(OwnerId);

    // Where he plays, and what.
    public const string
        Ip = nameof(Ip), Port = nameof(Port), VoicePort = nameof(VoicePort), Channel = nameof(Channel),
        MatchId = nameof(MatchId), MatchType = nameof(MatchType), SetupId = nameof(SetupId),
        MatchMakerTypeConnection = nameof(MatchMakerTypeConnection), RandomMatchMakeTime = nameof(RandomMatchMakeTime);

    /// <summary>The friends' table at which he sits; empty where he sits at none.</summary>
    public const string LobbyId = nameof(LobbyId);

    /// <summary>Whether he can talk outside of a match.</summary>
    public const string CommunicationStatus = nameof(CommunicationStatus);

    /// <summary>By which the match server knows that he may watch; empty for a player. It must never be logged.</summary>
    public const string WatchManPass = nameof(WatchManPass);

    /// <summary>He comes to the lobby only for the next match.</summary>
    public const string PlaysAgain = nameof(PlaysAgain);
}
