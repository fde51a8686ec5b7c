namespace Tarnwick.Lobby;

/// <summary>Brings the player into a channel, and tries again for a while if need be. A newer wish ends this one.</summary>
/// <param name="VoiceLine">Which of the service's lines, as <see cref="MasterJobSetConnectionData"/> told them.</param>
public readonly record struct MasterJobGlobalLoginAndJoinChannel(
    string UniqueId, string DisplayName, string ChannelName, bool ConnectText, bool ConnectAudio, int VoiceLine = 0)
    : IMasterJobArgs<MasterJobGlobalLoginAndJoinChannelCallback>;
public readonly record struct MasterJobGlobalLoginAndJoinChannelCallback(bool LoggedIn, bool JoinedChannel) : IMasterJobCallback;

/// <summary>Logs in without a channel. Who is soon in none is logged out again.</summary>
public readonly record struct MasterJobGlobalLogin(string UniqueId, string DisplayName) : IMasterJobArgs<MasterJobGlobalLoginCallback>;
public readonly record struct MasterJobGlobalLoginCallback(bool Success) : IMasterJobCallback;

public readonly record struct MasterJobGlobalJoinChannel(string ChannelName, bool ConnectText, bool ConnectAudio)
    : IMasterJobArgs<MasterJobGlobalJoinChannelCallback>;
public readonly record struct MasterJobGlobalJoinChannelCallback(bool Success) : IMasterJobCallback;

public readonly record struct MasterJobGlobalLogOutAndLeaveChannel : IMasterJobArgs;

/// <summary>Leaves whatever channel there is. Who is in none is soon logged out.</summary>
public readonly record struct MasterJobGlobalLeaveChannel(string ChannelName = "") : IMasterJobArgs;

public readonly record struct MasterJobGlobalMicrophoneSetActive(bool Mute) : IMasterJobArgs;
public readonly record struct MasterJobGlobalSpeakerSetActive(bool Active) : IMasterJobArgs;

/// <summary>Writes to the channel in which the player is.</summary>
public readonly record struct MasterJobGlobalCommunicationSendMessageToSession(string Message) : IMasterJobArgs;

public readonly record struct MasterJobSetConnectionData(CommunicationLineInfo[] Lines) : IMasterJobArgs;
