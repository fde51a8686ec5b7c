using System.IO.Compression;

namespace Tarnwick.Lobby;

/// <summary>Decides whether a download's files may be opened.</summary>
public sealed class MasterWorkerVerificationManager : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<VerificationDoneEvent> onVerificationDone = new();

    public override Task ActiveMasterWorker() => Task.CompletedTask;

    public void VerifyDownload(EnumDownloadStatus status, DownloadStatusInfo[] infos)
    {
        var success = status is EnumDownloadStatus.Updated or EnumDownloadStatus.DownloadedSuccessfully;
        if (!success && status is not EnumDownloadStatus.DownloadFailed)
        {
            DownloadTroubles.TellSupport($"(141) {{Ver Def,{status}}}");
            DownloadTroubles.Report("Default dlp Status", $"{status}");
        }
        onVerificationDone.Raise(new(success, status, infos, ""));
    }

    /// <summary>Unpacks an archive into an existing folder. An archive that would write outside of it is refused.</summary>
    public static bool Unzip(string archive, string folder)
    {
        if (!File.Exists(archive)) return Refuse("Cant found zip file", archive, "Verification_Error_CantFindZipFile");
        if (!Directory.Exists(folder)) return Refuse("Cant found dest directory", folder, "Verification_Error_UnzipDestPathDontExist");
        try
        {
            ZipFile.ExtractToDirectory(archive, folder);
            return true;
        }
        catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            return Refuse("Unzip Exception", $"{archive},{folder},{e.Message}");
        }
    }

    static bool Refuse(string error, string details, string? popup = null)
    {
        Process.Log.Error(error, details);
        DownloadTroubles.Report(error, details);
        if (popup is not null) DownloadTroubles.Tell(popup);
        return false;
    }
}

public sealed class MasterWorkerLinkVerificationManager : MasterWorkerLink<MasterWorkerVerificationManager>
{
    public void OnDownloadProcessEnded(DownloadProcessEndedEvent ended) => Worker.VerifyDownload(ended.DownloadProcessStatus, ended.DownloadStatusInfo);
}
