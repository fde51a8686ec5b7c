namespace Tarnwick.Lobby;

/// <summary>Updates the definitions of outfits, emojis and items before they are needed. The program's own are used unless the backend wants others.</summary>
public sealed class MasterWorkerDownloadManagerHud : MasterWorkerAsync
{
    const string StoredVersion = "AssetBundleVersion", Bundle = "assetbundle";
    const double WaitBeforeNote = .5;

    public readonly MasterWorkerEvent<DownloadProcessEndedEvent> onDownloadProcessFinished = new();
    public readonly Signal onSceneDone = new();

    BaseDownloadHandler? _dh;
    Routine? waiting;

    /// <summary>Version of the wanted bundle. It is stored only after the bundle was opened.</summary>
    string version = "";

    public DownloadView View { get; } = new();
    public Note Note { get; } = new();

    static string BuiltIn => $"{Process.The<Device>().AppVersion}.1";
    static string Version => Process.The<Preferences>().Get(StoredVersion, BuiltIn);
    static string Folder => Path.Combine(Process.The<DataFolder>().Root, "StreamingAssets", Platform);

    static string Platform =>
        OperatingSystem.IsAndroid() ? "Android" : OperatingSystem.IsIOS() ? "iOS" : OperatingSystem.IsWindows() ? "Windows"
            : OperatingSystem.IsMacOS() ? "macOS" : "Linux";

    public override Task ActiveMasterWorker()
    {
        Check().Detach(this);
        return Task.CompletedTask;
    }

    protected override void OnDestroyed()
    {
        _dh?.Cancel();
        base.OnDestroyed();
    }

    /// <summary>Asks which files this phone lacks, and downloads them.</summary>
    public async Task Check()
    {
        waiting = Run(async me =>
        {
            await me.Seconds(WaitBeforeNote);
            Note.Loading();
        });
        var told = await VellApi.CheckForDownload(Version, Platform);
        waiting.Stop();
        Note.Clear();
        if (!told.Success)
        {
            DownloadTroubles.Report("Check For Download Error", $"{told.ErrorCode}");
            var isSilent = told.ErrorCode == VellErrorCode.PostFailed;
            Stop("Download_Error_DownloadCheckingFailed", isSilent && Connection.Silence is { } why ? ["کسی جواب نمی‌دهد", why] : []);
            return;
        }
        if (Array.Find(told.Info, static info => !IsSafeName(NameOf(info))) is { } strange)
        {
            DownloadTroubles.Report("Show Confirmation Exception", $"No name for a file: {strange.FileName}");
            Stop("Download_Error_CantShowConfirmation");
            return;
        }
        version = told.Info is [var first, ..] ? first.Version : Version;
        DownloadStatusInfo[] missing = [.. told.Info.Where(static info => !IsInstalled(info))];
        if (missing.Length == 0) Finish([], EnumDownloadStatus.Updated, "");
        else await Download(missing);
    }

    static string NameOf(DownloadStatusInfo info) => info.FileType.Length > 0 ? $"{info.FileName}.{info.FileType}" : info.FileName;

    /// <summary>Whether a file name from outside can't lead out of the folder.</summary>
    static bool IsSafeName(string name) => name.Trim('.', ' ').Length > 0 && name.IndexOfAny(['/', '\\', ':', '\0']) < 0;

    static bool IsInstalled(DownloadStatusInfo info) =>
        info.Version == BuiltIn || (info.Version == Version && File.Exists(Path.Combine(Folder, NameOf(info))));

    async Task Download(DownloadStatusInfo[] infos)
    {
        try { Directory.CreateDirectory(Folder); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            DownloadTroubles.Report("Create Directory Exception", e.Message);
            DownloadTroubles.TellSupport($"{Folder}: {e.Message}");
            Stop("Download_Error_CreateDirectory");
            return;
        }
        View.Show();
        _dh = new(View.Tell);
        var path = "";
        foreach (var info in infos)
        {
            EventTracerExtensions.AddEvent("Tap download inApp btn", info.Version, info.Size);
            if (await _dh.Download(info, path = Path.Combine(Folder, NameOf(info)))) continue;
            View.Hide();
            Stop("Download_Error_DownloadCheckingFailed");
            return;
        }
        Finish(infos, EnumDownloadStatus.DownloadedSuccessfully, path);
    }

    void Finish(DownloadStatusInfo[] infos, EnumDownloadStatus status, string path)
    {
        EventTracerExtensions.AddEvent("Finish inApp download", infos is [var first, ..] ? first.Version : "0.9.x", infos.Sum(static info => info.Size));
        onDownloadProcessFinished.Raise(new(infos, status, path));
    }

    public async Task VerificationEnded(bool success, EnumDownloadStatus status, DownloadStatusInfo[] infos)
    {
        View.Hide();
        if (!success)
        {
            Process.Log.Error("Download", $"Verification Failed: {status}");
            DownloadTroubles.Report("Verification Failed", $"{status}, {infos.Length}");
            Stop("Download_Error_VerificationFailed");
            return;
        }
        try { await Open(); }
        catch (Exception e)
        {
            Process.Log.Error("Download", e);
            DownloadTroubles.Report("Init Asset Bundle Exception", $"{infos.Length}");
            DownloadTroubles.TellSupport($"132: {e.Message}");
            Stop("Download_Error_VerificationFailed");
        }
    }

    async Task Open()
    {
        var file = Path.Combine(Folder, Bundle);
        if ((await MasterJobManager.DoJob(new MasterJobInitAssetBundle(version == BuiltIn ? Content.Root : file))).Success)
        {
            // The version is stored only after the bundle was opened.
            if (version != Version) Process.The<Preferences>().Set(StoredVersion, version);
            onSceneDone.Raise();
            return;
        }
        // A broken bundle is deleted and downloaded again.
        if (File.Exists(file)) File.Delete(file);
        Process.The<Preferences>().Delete(StoredVersion);
        Stop("Download_Error_VerificationFailed");
    }

    /// <summary>Deletes old bundles, for testing.</summary>
    public static void RemoveOld()
    {
        foreach (var file in Directory.EnumerateFiles(Folder)) Process.Log.Info("Download", $"file: {file}");
        Directory.Delete(Folder, recursive: true);
        Directory.CreateDirectory(Folder);
    }

    /// <summary>True if the file existed.</summary>
    public static bool RemoveFile(string path)
    {
        var wasThere = File.Exists(path);
        File.Delete(path);
        return wasThere;
    }

    /// <summary>The player can't go on without the bundle; a button tries again.</summary>
    void Stop(string why, params string[] texts) => DownloadTroubles.Tell(why, () => Check().Detach(this), texts);
}

public sealed class MasterWorkerLinkDownloadManagerHud : MasterWorkerLink<MasterWorkerDownloadManagerHud>
{
    public void OnVerificationDone(VerificationDoneEvent done) => Worker.VerificationEnded(done.Success, done.Status, done.Info).Detach(Worker);
}
