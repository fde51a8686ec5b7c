using System.Globalization;

namespace Tarnwick.Match.Systems;

/// <summary>Keeps on the server what each player said in his last turn, and writes it to a file when a report asks for it.</summary>
public sealed class MasterWorkerVoicePlayerManager : MasterWorkerNetworkAsync
{
    /// <summary>Folder among the program's files, with a subfolder for each match.</summary>
    public const string BASE_SAVE_DIRECTION = "VoiceRecords";

    const string Type = "Audio", Format = "ogg";

    /// <summary>Recording of one player's last turn.</summary>
    sealed class VoicePlayerInfo
    {
        public AudioRenderer AudioRenderer { get; } = new();

        /// <summary>Reports made during the turn, which get the recording at its end.</summary>
        public List<int> ReportIds { get; } = [];

        /// <summary>File name of the finished turn; empty while it runs.</summary>
        public string Name { get; set; } = "";

        /// <summary>Whether the recording was written; null until a report asks for it.</summary>
        public Task<bool>? Saved { get; set; }
    }

    public readonly MasterWorkerEvent<ReportDataSavedEvent> onReportDataSavedEvent = new();

    readonly Dictionary<string, VoicePlayerInfo> players = [];

    /// <summary>How many finished turns share a name. In scripted matches, all turns of a player do.</summary>
    readonly Dictionary<string, int> names = [];
    string path = "";

    public required MasterWorkerVoiceNetwork voices { get; init; }

    public override async Task ServerActiveMasterWorker()
    {
        var match = (await MasterJobManager.DoJob(new GetEnvironmentDataMasterJob())).Data;
        var id = (await MasterJobManager.DoJob(new GetMatchIdMasterJob())).MatchId;
        path = $"{BASE_SAVE_DIRECTION}/{FileName(id is { Length: > 0 } ? id : $"match_id-{Process.Random.Next(999999, 9999999)}")}";
        // Friends' private matches aren't recorded.
        if (match is not { MatchType: MatchType.Party }) voices.Spoken += (player, number, speech) =>
        {
            if (players.TryGetValue(player, out var info)) info.AudioRenderer.Add(number, speech);
        };
        MasterJobManager.SubscriptJob(this, (MasterJobStartRecord job) =>
        {
            var started = job.UniqueIds.Count(PlayerTurnStart);
            return new MasterJobStartRecordCallback(started == job.UniqueIds.Length, started, job.UniqueIds.Length - started);
        });
        MasterJobManager.SubscriptJob(this, (MasterJobStopRecord job) =>
        {
            foreach (var player in job.UniqueIds) PlayerTurnEnd(player, job.Turn, job.TurnTitle).Detach(this);
        });
        MasterJobManager.SubscriptJob(this, (MasterJobThereIsAudioDataForPlayer job) =>
            new MasterJobThereIsAudioDataForPlayerCallback(players.GetValueOrDefault(job.UniqueId)?.AudioRenderer.ThereIsData ?? false));
        MasterJobManager.SubscriptJob<MasterJobSavePlayerLastVoice, MasterJobSavePlayerLastVoiceCallback>(this, SavePlayerLastVoice);
        MasterJobManager.SubscriptJob(this, (MasterJobGetAudioBaseDataPath _) => new MasterJobGetAudioBaseDataPathCallback(path));
        MasterBroadcast.SubscripBroadcast(this, (TurnSpeakPlayerStartEvent turn) => { PlayerTurnStart(turn.ControllerId); });
        MasterBroadcast.SubscripBroadcast(this, (TurnSpeakPlayerEndEvent turn) => { PlayerTurnEnd(turn.ControllerId, turn.Turn, turn.Title).Detach(this); });
    }

    static string FileName(string text) => string.Join('_', text.Split(['/', '\\', .. Path.GetInvalidFileNameChars()]));

    /// <summary>Returns false without a voice connection. If it opens during the turn, the player is recorded from then on.</summary>
    public bool PlayerTurnStart(string player)
    {
        if (!players.TryGetValue(player, out var info)) players[player] = info = new();
        info.ReportIds.Clear();
        (info.Name, info.Saved) = ("", null);
        info.AudioRenderer.StartRecord();
        return voices.Connections?.Owned.Any(connection => connection.Owner == player) == true;
    }

    public async Task PlayerTurnEnd(string player, int turn, TurnTitle title)
    {
        if (!players.TryGetValue(player, out var info)) return;
        info.AudioRenderer.EndRecord();
        var name = FileName(string.Create(CultureInfo.InvariantCulture, $"{player}-{turn}-{title}"));
        var count = names[name] = names.GetValueOrDefault(name) + 1;
        info.Name = count == 1 ? name : string.Create(CultureInfo.InvariantCulture, $"{name}-{count}");
        if (info.ReportIds.Count > 0) await Save(info);
    }

    async Task<MasterJobSavePlayerLastVoiceCallback> SavePlayerLastVoice(MasterJobSavePlayerLastVoice job)
    {
        if (!players.TryGetValue(job.UniqueId, out var info)) Process.Log.Error("Cant Find Player", job.UniqueId);
        else if (info.AudioRenderer.Rendering) info.ReportIds.Add(job.ReportId);
        else if (info.Name is var name && await Save(info)) return new(path, name, Type, Format);
        return new("", "", "", "");
    }

    /// <summary>Writes a recording only once for any number of reports, and tries again after a failure.</summary>
    Task<bool> Save(VoicePlayerInfo info)
    {
        if (info.Saved is null or { IsCompletedSuccessfully: true, Result: false }) info.Saved = Write(info);
        return info.Saved;
    }

    async Task<bool> Write(VoicePlayerInfo info)
    {
        var (name, reports) = (info.Name, info.ReportIds.ToArray());
        if (!await info.AudioRenderer.Save(Process.The<DataFolder>().PathOf($"{path}/{name}.wav"))) return false;
        await onReportDataSavedEvent.RaiseAndBroadcast(new(reports, path, name, Type, Format));
        return true;
    }
}
