using System.ComponentModel;
using Program = System.Diagnostics.Process;

namespace Tarnwick.Match.Systems;

/// <summary>Compresses recordings with an outside program, which must take "-b KBIT --resample RATE FILE" and write its result beside the file.</summary>
public sealed class MasterWorkerAudioEncoder : MasterWorkerNetworkAsync
{
    /// <summary>Seconds until a run is ended as hanging.</summary>
    const double LongestRun = 60;

    string program = "", sourceFormat = "", destFormat = "";
    string[] options = [];

    /// <summary>The program to use when the match description names none.</summary>
    public string defaultProgramPathFile { get; init; } = "";

    public void Init(string sourceFormat, string destFormat, string program, string bitrate, string resample)
    {
        this.program = program;
        this.sourceFormat = sourceFormat;
        this.destFormat = destFormat.Length > 0 ? destFormat : "ogg";
        options = ["-b", bitrate, "--resample", resample];
    }

    public void InitWithDefaultValues() => Init("wav", "ogg", defaultProgramPathFile, "32", "22050");

    public override async Task ServerActiveMasterWorker()
    {
        if ((await MasterJobManager.DoJob(new GetEnvironmentDataMasterJob())).Data is { } match)
            Init(match.EncoderSourceFormat, match.EncoderDestFormat, match.EncoderPathFile, match.Bitrate, match.Resample);
        MasterJobManager.SubscriptJob(this, async (MasterJobEncode job) =>
        {
            var made = await Encode(job.SourceDataPath, job.DestDataPath, job.DeleteSourceFileOnSuccess);
            return new MasterJobEncodeCallback(made.Length > 0, made);
        });
        MasterJobManager.SubscriptJob(this, async (MasterJobEncodeDirectory job) =>
        {
            var (total, converted) = await EncodeDirectory(job.SourceDataPath, job.DestDataPath, job.DeleteSourceFileOnSuccess);
            return new MasterJobEncodeDirectoryCallback(total > 0 && converted == total, total, converted);
        });
    }

    /// <summary>Whether the encoder produces files of this type and format.</summary>
    public bool HaveTypeAndFormatEncoder(string type, string format) => program.Length > 0 && type == TypeOf(sourceFormat) && format == destFormat;

    static string TypeOf(string format) => format switch
    {
        "mp3" or "ogg" or "wav" or "flac" => "Audio",
        "mp4" or "mkv" => "Video",
        _ => "Unknown",
    };

    /// <summary>Returns the new file's path, or an empty text after a failure; the source is then kept.</summary>
    public async Task<string> Encode(string source, string destination, bool deleteSource)
    {
        var made = destination.Length > 0 ? destination : Path.ChangeExtension(source, destFormat);
        try
        {
            string[] output = destination.Length > 0 ? ["-o", destination] : [];
            var code = await Process.Outside(() => RunProgram([.. options, .. output, source]));
            if (code != 0 || !File.Exists(made)) throw new IOException($"The encoder ended with {code}.");
            if (deleteSource) File.Delete(source);
            return made;
        }
        catch (Exception e) when (e is Win32Exception or IOException or InvalidOperationException or UnauthorizedAccessException)
        {
            Process.Log.Error($"Encoding {source}", e);
            return "";
        }
    }

    async Task<int> RunProgram(string[] arguments)
    {
        // With an input of its own, because a match server always reads its, and on Windows two readers can block each other.
        using var run = Program.Start(new System.Diagnostics.ProcessStartInfo(program, arguments) { CreateNoWindow = true, RedirectStandardInput = true })
            ?? throw new IOException("The encoder did not start.");
        using var limit = new CancellationTokenSource(TimeSpan.FromSeconds(LongestRun));
        try { await run.WaitForExitAsync(limit.Token); }
        catch (OperationCanceledException)
        {
            run.Kill(entireProcessTree: true);
            throw new IOException("The encoder hung.");
        }
        return run.ExitCode;
    }

    public async Task<(int Total, int Converted)> EncodeDirectory(string folder, string destination, bool deleteSource)
    {
        var files = Directory.GetFiles(folder, $"*.{sourceFormat}", SearchOption.AllDirectories);
        var converted = 0;
        foreach (var file in files)
            if ((await Encode(file, destination, deleteSource)).Length > 0) converted++;
        return (files.Length, converted);
    }
}

/// <summary>Has each recording compressed that was saved for a report.</summary>
public sealed class MasterWorkerLinkConverter : MasterWorkerLink<MasterWorkerAudioEncoder>
{
    protected override void OnSetup() => MasterBroadcast.SubscripBroadcast(this, (ReportDataSavedEvent saved) => { Encode(saved).Detach(this); });

    async Task Encode(ReportDataSavedEvent saved)
    {
        if (Worker.HaveTypeAndFormatEncoder(saved.DataType, saved.DataFormat))
            await Worker.Encode(Process.The<DataFolder>().PathOf($"{saved.DataPath}/{saved.Name}.wav"), "", deleteSource: true);
        else Process.Log.Warning("Converter didn't support this type and format", $"{saved.DataType} | {saved.DataFormat}");
    }

    public Task Encode(WAVtoOGGConvertEvent wish) => Worker.Encode(wish.SourceDataPath, wish.DestDataPath, wish.DeleteSourceFileOnSuccess);
    public Task EncodeDirectory(WAVstoOGGDirectoryConvertEvent wish) =>
        Worker.EncodeDirectory(wish.SourceDataPath, wish.DestDataPath, wish.DeleteSourceFileOnSuccess);
}
