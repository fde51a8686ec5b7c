namespace Tarnwick.Backend;

public static partial class VellApi
{
    public static Task<VellSyncLinkJobCallback> SyncLinks() => Ask(new VellSyncLinkJob());

    /// <summary>The links from the last sign-in. If several have the same tag, the first is used.</summary>
    public static async Task<LinkInfo[]> GetLink() => (await Ask(new VellGetLinksJob())).Links;

    /// <summary>Loads the addresses of the service for talking in the lobby.</summary>
    public static Task<VellSyncAccountingDataJobCallback> SyncAccountingData() => Ask(new VellSyncAccountingDataJob());

    /// <summary>The lines as they were last fetched; null before.</summary>
    public static async Task<CommunicationLineInfo[]?> GetAccountingData() => (await Ask(new VellGetAccountingDataJob())).Lines;

    /// <summary>The phone's IP address as the backend sees it.</summary>
    public static Task<VellGetPublicIpJobCallback> GetPublicIp() => Ask(new VellGetPublicIpJob());
}

/// <param name="Url">An address, or another value set by the backend.</param>
public sealed record LinkInfo(string Tag, string Url);

/// <param name="TokenKey">Gives this player access to the service, so it must be neither stored nor logged.</param>
public sealed record CommunicationLineInfo(
    [Key("server_uri")] string ServerUrl, [Key("token_issuer")] string Issuer, string Domain, string TokenKey);

public readonly record struct VellSyncLinkJob : IMasterJobArgs<VellSyncLinkJobCallback>;
public readonly record struct VellSyncLinkJobCallback(bool Success, VellErrorCode ErrorCode, LinkInfo[] LinkInfos) : IVellAnswer;

public readonly record struct VellGetLinksJob : IMasterJobArgs<VellGetLinksJobCallback>;
public readonly record struct VellGetLinksJobCallback(LinkInfo[] Links) : IMasterJobCallback;

public readonly record struct VellSyncAccountingDataJob : IMasterJobArgs<VellSyncAccountingDataJobCallback>;
public readonly record struct VellSyncAccountingDataJobCallback(
    bool Success, VellErrorCode ErrorCode, [Key("accounting_data.communication_lines")] CommunicationLineInfo[] Lines) : IVellAnswer
{
    public string ErrorMessage => ErrorCode == VellErrorCode.PostFailed ? "عدم ارتباط موثر" : "";
}

public readonly record struct VellGetAccountingDataJob : IMasterJobArgs<VellGetAccountingDataJobCallback>;
public readonly record struct VellGetAccountingDataJobCallback(CommunicationLineInfo[]? Lines) : IMasterJobCallback;

public readonly record struct VellGetPublicIpJob : IMasterJobArgs<VellGetPublicIpJobCallback>;
public readonly record struct VellGetPublicIpJobCallback(bool Success, VellErrorCode ErrorCode, string PublicIp) : IVellAnswer;
