namespace Tarnwick.Lobby;

/// <summary>Opens a page whose address only the backend knows.</summary>
public readonly record struct MasterJobOpenUrl(string Tag) : IMasterJobArgs<MasterJobOpenUrlCallback>;
public readonly record struct MasterJobOpenUrlCallback(bool Success) : IMasterJobCallback;

public readonly record struct MasterJobGetLinkAddress(string Key) : IMasterJobArgs<MasterJobGetLinkAddressCallback>;

/// <param name="Url">Null when nobody has told of such a link.</param>
public readonly record struct MasterJobGetLinkAddressCallback(string? Url) : IMasterJobCallback;
