namespace Tarnwick.Framework;

/// <summary>The blackboard's keys.</summary>
public static class PublicDataKeys
{
    /// <summary>Whether this process is a match server.</summary>
    public const string IsServer = nameof(IsServer);

    /// <summary>The store that the program came from.</summary>
    public const string ReleaseStore = nameof(ReleaseStore);

    // The player of this phone.
    public const string
        UniqId = nameof(UniqId), DisplayName = nameof(DisplayName), DisplayNameColor = nameof(DisplayNameColor),
        MedalId = nameof(MedalId), MedalLevel = nameof(MedalLevel), CharacterCustomJson = nameof(CharacterCustomJson),
        EmojiCustomJson = nameof(EmojiCustomJson);

    /// <summary>The player's id at the match server, once he is seated.</summary>
    public const string OwnerId = nameof(OwnerId);

    // The match that he plays, and its address.
    public const string
        Ip = nameof(Ip), Port = nameof(Port), VoicePort = nameof(VoicePort), Channel = nameof(Channel),
        MatchId = nameof(MatchId), MatchType = nameof(MatchType), SetupId = nameof(SetupId),
        MatchMakerTypeConnection = nameof(MatchMakerTypeConnection), RandomMatchMakeTime = nameof(RandomMatchMakeTime);

    /// <summary>The friends' table at which he sits; empty where he sits at none.</summary>
    public const string LobbyId = nameof(LobbyId);

    /// <summary>Whether he can talk outside of a match.</summary>
    public const string CommunicationStatus = nameof(CommunicationStatus);

    /// <summary>The word by which a match server lets a watcher in; empty for a player. It must never be logged.</summary>
    public const string WatchManPass = nameof(WatchManPass);

    /// <summary>Set when the player comes to the lobby only for the next match.</summary>
    public const string PlaysAgain = nameof(PlaysAgain);
}
