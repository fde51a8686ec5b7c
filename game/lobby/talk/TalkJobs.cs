namespace Tarnwick.Lobby;

/// <summary>Connects the player to a channel, with further attempts for a while. A newer request replaces it.</summary>
/// <param name="VoiceLine">Index of the service's address, as set by <see cref="MasterJobSetConnectionData"/>.</param>
public readonly record struct MasterJobGlobalLoginAndJoinChannel(
    string UniqueId, string DisplayName, string ChannelName, bool ConnectText, bool ConnectAudio, int VoiceLine = 0)
    : IMasterJobArgs<MasterJobGlobalLoginAndJoinChannelCallback>;
public readonly record struct MasterJobGlobalLoginAndJoinChannelCallback(bool LoggedIn, bool JoinedChannel) : IMasterJobCallback;

/// <summary>Logs in without joining a channel. A player without a channel is soon logged out again.</summary>
public readonly record struct MasterJobGlobalLogin(string UniqueId, string DisplayName) : IMasterJobArgs<MasterJobGlobalLoginCallback>;
public readonly record struct MasterJobGlobalLoginCallback(bool Success) : IMasterJobCallback;

public readonly record struct MasterJobGlobalJoinChannel(string ChannelName, bool ConnectText, bool ConnectAudio)
    : IMasterJobArgs<MasterJobGlobalJoinChannelCallback>;
public readonly record struct MasterJobGlobalJoinChannelCallback(bool Success) : IMasterJobCallback;

public readonly record struct MasterJobGlobalLogOutAndLeaveChannel : IMasterJobArgs;

/// <summary>Leaves the present channel, whatever its name. A player without a channel is soon logged out.</summary>
public readonly record struct MasterJobGlobalLeaveChannel(string ChannelName = "") : IMasterJobArgs;

public readonly record struct MasterJobGlobalMicrophoneSetActive(bool Mute) : IMasterJobArgs;
public readonly record struct MasterJobGlobalSpeakerSetActive(bool Active) : IMasterJobArgs;

/// <summary>Writes to the player's present channel.</summary>
public readonly record struct MasterJobGlobalCommunicationSendMessageToSession(string Message) : IMasterJobArgs;

public readonly record struct MasterJobSetConnectionData(CommunicationLineInfo[] Lines) : IMasterJobArgs;
