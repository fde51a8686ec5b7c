namespace Tarnwick.Backend;

public static partial class VellApi
{
    /// <summary>Asks which bundles this phone lacks.</summary>
    /// <param name="assetBundleVersion">Version of the bundles on this phone.</param>
    /// <param name="buildTarget">The phone's operating system.</param>
    public static Task<VellCheckForDownloadJobCallback> CheckForDownload(string assetBundleVersion, string buildTarget) =>
        Ask(new VellCheckForDownloadJob(assetBundleVersion, buildTarget));

    /// <summary>Reports which bundles this phone has now.</summary>
    public static Task<VellUpdateBundleVersionJobCallback> UpdateBundleVersion(string bundleVersion) => Ask(new VellUpdateBundleVersionJob(bundleVersion));

    /// <summary>Downloads a single small file.</summary>
    public static Task<VellJobDownloadFileCallback> DownloadFile(int identifier, int fileId) => Ask(new VellJobDownloadFile(identifier, fileId));
}

/// <summary>A bundle that this phone lacks.</summary>
/// <param name="FileType">File extension without the dot.</param>
public sealed record DownloadStatusInfo(string Name, string Version, string DownloadURL, string FileName, string FileType, float Size);

public sealed record DLFileInfo(string Type, string Format, [Key("file")] byte[] Data)
{
    public string Name => "dlfile";
}

public readonly record struct VellCheckForDownloadJob(string AssetBundleVersion, string BuildTarget)
    : IMasterJobArgs<VellCheckForDownloadJobCallback>;
public readonly record struct VellCheckForDownloadJobCallback(bool Success, VellErrorCode ErrorCode, [Key("download_status")] DownloadStatusInfo[] Info)
    : IVellAnswer;

public readonly record struct VellUpdateBundleVersionJob(string BundleVersion) : IMasterJobArgs<VellUpdateBundleVersionJobCallback>;
public readonly record struct VellUpdateBundleVersionJobCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;

public readonly record struct VellJobDownloadFile(int Identifier, [Key("data_id")] int FileId) : IMasterJobArgs<VellJobDownloadFileCallback>;
public readonly record struct VellJobDownloadFileCallback(bool Success, VellErrorCode ErrorCode, [Key("file_info")] DLFileInfo? File)
    : IVellAnswer;
