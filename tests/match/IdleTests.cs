namespace Tarnwick.Tests.Match;

public class IdleTests
{
    sealed class Note(List<string> notes, string text) : Instruction
    {
        protected override void Run(ScriptArgs args) => notes.Add($"{text}: {args.Target!.Get<EntityPlayer>()!.ControllerId}");
    }

    /// <summary>Starts a match in which only player 1 is ever heard.</summary>
    static Table Begin(MatchType type)
    {
        var table = new Table(2, change: match => match with { MatchType = type });
        table.JoinAll();
        table.Server.Do(() =>
        {
            MasterJobManager.RemoveSubscriptJob<MasterJobThereIsAudioDataForPlayer>();
            MasterJobManager.SubscriptJob(table, (MasterJobThereIsAudioDataForPlayer job) =>
                new MasterJobThereIsAudioDataForPlayerCallback(job.UniqueId == "player-1"));
        });
        return table;
    }

    [Theory]
    [InlineData(MatchType.Random, "heard: player-1, silent: player-2")]
    [InlineData(MatchType.Party, "")]
    public void SpeakingAndSilentPlayersTriggerDifferentScriptsInRandomMatches(MatchType type, string expected)
    {
        var table = Begin(type);
        var notes = new List<string>();
        SceneObject List(string text) => new(text) { Components = [new Actions { Instructions = [new Note(notes, text)] }] };
        table.Clock.Await(table.Server, async () =>
        {
            var check = new MasterWorkerAfk { m_IsNotAFK = List("heard"), m_AfkDetection = List("silent") };
            table.Server.Scenes.Kept.Add(new SceneObject("Idle Check") { Components = [check] });
            await check.ServerActiveMasterWorker();
            foreach (var id in new[] { "player-1", "nobody", "player-2" })
                await MasterBroadcast.Broadcast(new TurnSpeakPlayerEndEvent(id, 0, false, false, false, TurnTitle.None, 1));
        });
        Assert.Equal(expected, string.Join(", ", notes));
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void IdleRecordsExistFromTheStartOfTheGame()
    {
        var table = Begin(MatchType.Random);
        PlayerAFKInfo? Record(string id) => table.Clock.Await(table.Server, () => MasterJobManager.DoJob(new MasterJobGetPlayerAFKInfo(id))).Info;
        Assert.Null(Record("player-2"));
        table.Clock.Await(table.Server, () => MasterJobManager.DoJob(new MasterJobStartTimer(1, TimerTag.PreGame)));
        table.Clock.Run(4);
        var records = new[] { Record("player-1")!, Record("player-2")! };
        Assert.Null(Record("nobody"));

        ModuleCheckMicrophoneDataCallback Check(string id) =>
            table.Clock.Await(table.Server, () => new ModuleCheckMicrophoneData().Execute(new(records, id)));
        Assert.Equal(new(true, false), Check("player-1"));
        Assert.Equal(new(true, true), Check("player-2"));
        Assert.Equal(new(false, false), Check("nobody"));
        Assert.Equal([0, 1], records.Select(record => record.SpeakingAFKTimes));
    }
}
