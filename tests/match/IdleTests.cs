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
    public void OnlySilentPlayersWhoDidNotAnswerByButtonAreToldSo()
    {
        var table = new Table(3, change: static match => match with { MatchType = MatchType.Random });
        var told = new List<string>();
        foreach (var phone in table.Phones)
            phone.Process.Run(() => MasterBroadcast.SubscripBroadcast(this, (CreateCustomPopupEvent popup) => told.Add($"{phone.Id}: {popup.Title}")));
        table.JoinAll();
        table.Deal(TeamNames.Citizen, TeamNames.Mafia, TeamNames.Citizen);
        Player[] speakers = [.. Enumerable.Range(1, 3).Select(number => table.Ask(new MasterJobGetPlayer(Table.Id(number))).Player!)];
        table.Server.Run(() => MasterBroadcast.SubscripBroadcast(this, (TurnSpeakPlayerStartEvent turn) =>
        {
            if (turn.ControllerId != "player-2") return;
            table.Phones[1].Send(CommandNames.AddStatusEffectDurable,
                new("EntityId", speakers[0].EntityId), new("ApplierId", "player-2"), new("ApplierEntityId", speakers[1].EntityId),
                new("Name", StatusEffectsData.TARGET), new("Self", false), new("SyncType", 0), new("SyncTarget", ""), new("Time", 1f));
        }));
        table.Server.Do(() => MasterJobManager.DoJob(
            new MasterJobTurnToPlayer(TurnTitle.Speaking, speakers, 5, 1, "", ChallengePermision: false, false, true)).Detach(this));
        table.Clock.Run(60);

        Assert.Equal(["player-1: صدایت نیامد", "player-3: صدایت نیامد"], told);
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
