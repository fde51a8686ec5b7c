namespace Tarnwick.Framework;

/// <summary>Keys of the blackboard.</summary>
public static class PublicDataKeys
{
    /// <summary>Whether this process is a match server.</summary>
    public const string IsServer = nameof(IsServer);

    /// <summary>The store from which the program was installed.</summary>
    public const string ReleaseStore = nameof(ReleaseStore);

    /// <summary>Distinguishes builds of the same version.</summary>
    public const string VersionType = nameof(VersionType);

    // The player of this phone.
    public const string
        UniqId = nameof(UniqId), DisplayName = nameof(DisplayName), DisplayNameColor = nameof(DisplayNameColor),
        MedalId = nameof(MedalId), MedalLevel = nameof(MedalLevel), CharacterCustomJson = nameof(CharacterCustomJson),
        EmojiCustomJson = nameof(EmojiCustomJson), Age = nameof(Age), TempPhoneNumber = nameof(TempPhoneNumber), PublicIp = nameof(PublicIp);

    /// <summary>A player's outfit, also in what everybody is sent of him.</summary>
    public const string Custom = nameof(Custom);

    /// <summary>The player's id at the match server; set once he has a seat.</summary>
    public const string OwnerId = nameof(OwnerId);

    // The player's match, and its address.
    public const string
        Ip = nameof(Ip), Port = nameof(Port), VoicePort = nameof(VoicePort), Channel = nameof(Channel),
        MatchId = nameof(MatchId), MatchType = nameof(MatchType), SetupId = nameof(SetupId),
        MatchMakerTypeConnection = nameof(MatchMakerTypeConnection), RandomMatchMakeTime = nameof(RandomMatchMakeTime);

    /// <summary>The friends' table at which the player sits; empty without one.</summary>
    public const string LobbyId = nameof(LobbyId);

    /// <summary>The player's connection for talking outside of a match.</summary>
    public const string CommunicationStatus = nameof(CommunicationStatus);

    /// <summary>Password with which a match server admits a spectator; empty for players. It must never be logged.</summary>
    public const string WatchManPass = nameof(WatchManPass);

    /// <summary>Set if the player returns to the lobby only to start the next match.</summary>
    public const string PlaysAgain = nameof(PlaysAgain);
}
