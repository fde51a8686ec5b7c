using System.Net;
using System.Net.Sockets;
using System.Numerics;
using Tarnwick.Lobby;
using Tarnwick.Look;
using Tarnwick.Services.Api;
using Tarnwick.Tests.Match;
using Tarnwick.Tests.Services;
using Tarnwick.Tests.Services.Api;
using ReportInfo = Tarnwick.Match.Systems.ReportInfo;

namespace Tarnwick.Tests.Voice;

public sealed class ReportTests : IDisposable
{
    readonly string encoder = Path.GetTempFileName();
    readonly Table table;
    readonly List<MatchOutcome> outcomes = [];

    public ReportTests()
    {
        table = new(4, change: match => match with
        {
            Deck = (DeckInformation.Read(match.Deck) with { ReportsAreVotedOn = true }).Write(),
            EncoderPathFile = encoder,
            EncoderSourceFormat = "wav",
            EncoderDestFormat = "ogg",
            Bitrate = "32",
            Resample = "22050",
        });
        if (!OperatingSystem.IsWindows()) File.SetUnixFileMode(encoder, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute);
        table.Server.Use(new OutcomeReader(outcomes.Add));
        var me = table.Phones[0].Process;
        me.Use(Controls.Theme);
        me.Do(() =>
        {
            me.The<Screen>().Resize(new Vector2(540, 1200));
            PublicData.Instance.dataHandler.Add("MatchType", nameof(MatchType.Random));
        });
        var speaker = table.Phones[1].Process;
        speaker.Do(() => speaker.Use<Microphone>(new SyntheticMicrophone(Speech.Samples)));
        table.JoinAll();
        table.Deal(TeamNames.Citizen, TeamNames.Citizen, TeamNames.Mafia, TeamNames.Citizen);
    }

    public void Dispose() => File.Delete(encoder);

    /// <summary>An encoder that records its arguments, and ends with the given code.</summary>
    void Encoder(int code) => File.WriteAllText(encoder, $"""
        #!/bin/sh
        for file; do :; done
        echo "$@" > "$(dirname "$file")/$(basename "$file" .wav).ogg"
        exit {code}
        """);

    Player Player(int number) => table.Ask(new MasterJobGetPlayer(Table.Id(number))).Player!;

    ReportInfo[] Reports => table.Ask(new MasterJobGetAllReports()).ReportsInfo;

    string[] Files(string ending) => Directory.GetFiles(table.Server.The<DataFolder>().Root, "*" + ending, SearchOption.AllDirectories);

    void BeginTurn(int number, float seconds)
    {
        _ = table.Server.Begin(new MasterJobTurnToPlayer(TurnTitle.Speaking, [Player(number)], seconds, 1, "", false, false, true));
        table.Clock.Until(() => table.Ask(new MasterJobGetTurnedPlayerData()).Player is not null, 10);
        table.Clock.Run(2);
    }

    void Tap<T>(string name) where T : Widget
    {
        var me = table.Phones[0].Process;
        me.Do(() => me.The<Input>().TapOn(me.Scenes.All<T>().First(widget => widget.Name == name)));
        table.Clock.Run(.6);
    }

    [Fact]
    public void AReportTakesFourTouchesAndSavesTheRecording()
    {
        Encoder(code: 0);
        BeginTurn(2, seconds: 8);
        Tap<Button>("Report");
        Tap<Button>("Target player-2");
        Tap<Toggle>("Reason 1");
        Tap<Button>("Send report");
        table.Phones[2].Send(CommandNames.StartReport, new("ReporterId", "player-3"), new("ReportedId", "player-2"), new("ReportId", 1));
        table.Clock.Run(1);
        // The reported player still speaks.
        Assert.Empty(Assert.Single(Reports).Appendices);
        table.Clock.Run(10);

        var report = Assert.Single(Reports);
        Assert.Equal(["player-1", "player-3"], report.AccusersId);
        Assert.Equal(new($"VoiceRecords/{table.Match.MatchId}", "player-2-0-Speaking", "Audio", "ogg"), Assert.Single(report.Appendices));
        var file = Assert.Single(Files(".ogg"));
        Assert.EndsWith($"{report.Appendices[0].DataPath}/{report.Appendices[0].DataName}.ogg", file, StringComparison.Ordinal);
        Assert.Equal($"-b 32 --resample 22050 {Path.ChangeExtension(file, "wav")}\n", File.ReadAllText(file));
        Assert.Empty(Files(".wav"));
        Assert.Equal(9, table.Phones[0].Process.The<Preferences>().Get("InGameReportRemaining", 0));

        table.Ask(new MasterJobGameOver(TeamNames.Citizen, true));
        table.Clock.Run(1);
        var outcome = Assert.Single(outcomes);
        Assert.Equal((table.Match.MatchId, TeamNames.Citizen, 4), (outcome.MatchId, outcome.Winner, outcome.Players.Length));
        var told = Assert.Single(outcome.Reports);
        Assert.Equal((1, "player-2", file), (told.ReasonId, told.ReportedId, Assert.Single(told.Clips)));
        Assert.Empty(table.Errors);
    }

    /// <summary>In scripted matches, all of a player's speeches have the same turn and title.</summary>
    [Fact]
    public void EachReportKeepsItsOwnSpeech()
    {
        Encoder(code: 0);
        foreach (var reporter in (int[])[3, 4])
        {
            BeginTurn(2, seconds: 4);
            table.Clock.Run(8);
            table.Phones[reporter - 1].Send(
                CommandNames.StartReport, new("ReporterId", Table.Id(reporter)), new("ReportedId", "player-2"), new("ReportId", 1));
            table.Clock.Run(2);
        }
        Assert.Equal(["player-3", "player-4"], Reports.Select(static report => Assert.Single(report.AccusersId)));
        Assert.Equal(
            Files(".ogg").Select(Path.GetFileNameWithoutExtension).Order(),
            Reports.Select(static report => Assert.Single(report.Appendices).DataName).Order());
    }

    [Theory]
    [InlineData(1, false)]
    [InlineData(2, true)]
    public void ADeckCanLetPlayersVoteOnReports(int agree, bool succeeds)
    {
        var ends = new List<ReportEndEvent>();
        table.Phones[2].Process.Do(() => MasterBroadcast.SubscripBroadcast(this, (ReportEndEvent told) => ends.Add(told)));
        BeginTurn(2, seconds: 30);
        table.Phones[2].Send(CommandNames.StartReport, new("ReporterId", "player-3"), new("ReportedId", "player-2"), new("ReportId", 1));
        table.Clock.Run(1);
        var me = table.Phones[0].Process;
        Assert.False(me.Scenes.All<Button>().First(static button => button.Name == "Report").Interactable);
        Tap<Button>("Accept report");
        // Pressing twice counts once, and nobody can vote for another.
        table.Phones[0].Send(CommandNames.AcceptReport, new CustomDynamicData("OwnerId", "player-1"));
        table.Phones[0].Send(CommandNames.AcceptReport, new CustomDynamicData("OwnerId", "player-4"));
        // A player who returns meanwhile is asked, too.
        var back = table.Restart(3);
        back.Process.Run(static () => GameProcess.Current.The<Screen>());
        back.Join();
        table.Clock.Run(2);
        Assert.Contains(back.Process.Scenes.All<Button>(), static button => button.Name == "Accept report");
        if (agree > 1) table.Phones[3].Send(CommandNames.AcceptReport, new CustomDynamicData("OwnerId", "player-4"));
        table.Phones[1].Send(CommandNames.RejectReport, new CustomDynamicData("OwnerId", "player-2"));
        table.Clock.Run(17);
        var end = Assert.Single(ends);
        Assert.Equal((succeeds, "player-3", "player-2", agree, 1), (end.Success, end.Reporter, end.Reported, end.Acceptors.Length, end.Deniders.Length));
        Assert.True(me.Scenes.All<Button>().First(static button => button.Name == "Report").Interactable);
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void ALivingPlayerCanRepeatAReportThatHeDidNotFinish()
    {
        for (var turn = 0; turn < 2; turn++)
        {
            BeginTurn(2, seconds: 4);
            Tap<Button>("Report");
            Assert.Contains(table.Phones[0].Process.Scenes.All<Button>(), static target => target.Name == "Target player-2");
            table.Clock.Run(8);
        }
        table.Ask(new MasterJobRemovePlayer(Table.Id(1)));
        table.Clock.Run(1);
        Assert.DoesNotContain(table.Phones[0].Process.Scenes.All<Button>(), static button => button.Name == "Report");
    }

    /// <summary>The services ignore further reports, so nobody may be thanked for one.</summary>
    [Fact]
    public void TheServicesLimitThePlayersReports()
    {
        using var house = new House();
        using var end = new CancellationTokenSource();
        var socket = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        socket.Bind(new IPEndPoint(IPAddress.Loopback, 0));
        socket.Listen();
        var me = table.Phones[0].Process;
        me.Do(() =>
        {
            WebApi.Serve(socket, house.Backend, (request, error) => table.Errors.Add($"{request}: {error}"), end.Token).Detach("Web API");
            DataBaseManager.Setup(DataFile.Read<DataBaseUrls>("backend")! with { BaseUrl = $"http://{socket.LocalEndPoint}/api/" });
        });
        var (id, device) = table.Clock.Await(me, async () =>
        {
            Assert.True((await VellApi.TryToSignup((await VellApi.KnockKnock("-1")).DeviceStatusInfo!.RequestKey, true, "Female", "مهسا")).Success);
            // In the program, this object is kept from scene to scene.
            await new MasterWorkerAuthorizationManager().ActiveMasterWorker();
            await MasterJobManager.DoJob(new MasterJobInitAuthorizationManager());
            return (VellApi.UniqueId, VellApi.DeviceId);
        });
        bool Reads(string text) => table.Clock.Until(() => me.Scenes.All<Label>().Any(label => label.Text.Contains(text, StringComparison.Ordinal)), 5);

        Encoder(code: 0);
        BeginTurn(2, seconds: 60);
        Tap<Button>("Report");
        Assert.True(Reads("یک دست بازی کرده باشی"));
        me.Do(() => me.Scenes.All<PopupGroup>().First(static popup => popup.Request is not null).PressBackground());
        house.Backend.MatchBegan(new() { MatchId = "first", Port = 0, UniqIds = [id], deviceIds = [device] }, new Dictionary<string, string>());
        house.Backend.MatchEnded("first", new("first", TeamNames.Citizen, 60, 1, true, [new() { UniqId = id, CharacterName = CharacterNames.Doctor }], []));
        table.Clock.Run(1);
        // Without an answer, the number of remaining reports is unknown.
        using var line = new LossyLine($"http://{socket.LocalEndPoint}/api/") { Loses = "GetRemainingReports" };
        me.Do(() => DataBaseManager.Setup(DataBaseManager.Urls with { BaseUrl = line.Address }));
        Tap<Button>("Report");
        table.Clock.Run(1);
        Tap<Button>("Target player-2");
        Assert.True(Reads("به داورها نرسیدیم"));
        me.Do(() => me.Scenes.All<PopupGroup>().First(static popup => popup.Request is not null).PressBackground());
        line.Loses = "";
        table.Clock.Run(1);
        Tap<Button>("Report");
        table.Clock.Run(1);
        Tap<Button>("Target player-2");
        Tap<Toggle>("Reason 1");
        Tap<Button>("Send report");
        table.Clock.Run(1);
        Assert.Equal(House.Content.Conduct.ReportsADay - 1, me.The<Preferences>().Get("InGameReportRemaining", 0));
        end.Cancel();
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void AFailedEncoderKeepsTheRecording()
    {
        Encoder(code: 1);
        BeginTurn(2, seconds: 6);
        table.Clock.Run(10);
        Assert.Empty(Files(".wav"));
        table.Phones[2].Send(CommandNames.StartReport, new("ReporterId", "player-3"), new("ReportedId", "player-2"), new("ReportId", 1));
        table.Clock.Run(1);

        Assert.Single(Assert.Single(Reports).Appendices);
        Assert.Contains("The encoder ended with 1.", Assert.Single(table.Errors), StringComparison.Ordinal);
        Assert.InRange(new FileInfo(Assert.Single(Files(".wav"))).Length, 3 * 96000, 6 * 96000);
    }

    [Fact]
    public void SilentPlayersAndNightsCannotBeReported()
    {
        var told = new List<string>();
        table.Phones[2].Process.Run(() =>
        {
            MasterBroadcast.SubscripBroadcast(this, (ReportedDidntSpeakYetEvent e) => told.Add($"{e.ReportedUId} has not spoken"));
            MasterBroadcast.SubscripBroadcast(this, (ReportFailedToStartEvent e) => told.Add($"{e.Error}"));
            MasterBroadcast.SubscripBroadcast(this, (ReportStartedEvent e) => told.Add($"{e.ReportedId}"));
        });
        // It is player 4's turn, but his microphone is off.
        BeginTurn(4, seconds: 3);
        table.Clock.Run(5);
        void Report(string reporter, string reported)
        {
            table.Phones[2].Send(CommandNames.StartReport, new("ReporterId", reporter), new("ReportedId", reported), new("ReportId", 1));
            table.Clock.Run(1);
        }
        Report("player-3", "player-4");
        Report("player-1", "player-2");
        Report("player-3", "player-3");
        table.Ask(new MasterJobGoNight(60));
        Report("player-3", "player-4");
        Assert.Equal(["player-4 has not spoken", "IsNight"], told);
        Assert.Empty(Reports);
    }
}
