namespace Tarnwick.Lobby;

/// <summary>Opens a web page by its tag; the backend knows the address.</summary>
public readonly record struct MasterJobOpenUrl(string Tag) : IMasterJobArgs<MasterJobOpenUrlCallback>;
public readonly record struct MasterJobOpenUrlCallback(bool Success) : IMasterJobCallback;

public readonly record struct MasterJobGetLinkAddress(string Key) : IMasterJobArgs<MasterJobGetLinkAddressCallback>;

/// <param name="Url">Null if there is no such link.</param>
public readonly record struct MasterJobGetLinkAddressCallback(string? Url) : IMasterJobCallback;
