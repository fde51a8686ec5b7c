namespace Tarnwick.Lobby;

public enum EnumDownloadStatus { OutOfDate, Updated, PendingToAccept, PreparingToDownload, Downloading, DownloadedSuccessfully, DownloadFailed }

/// <summary>The download has ended, with or without success.</summary>
/// <param name="DestPath">The last file written; empty without one.</param>
public readonly record struct DownloadProcessEndedEvent(DownloadStatusInfo[] DownloadStatusInfo, EnumDownloadStatus DownloadProcessStatus, string DestPath)
    : IMasterWorkerArgs;

/// <summary>Whether the downloaded files may be opened.</summary>
public readonly record struct VerificationDoneEvent(bool Success, EnumDownloadStatus Status, DownloadStatusInfo[] Info, string FilePath) : IMasterWorkerArgs;
