using Tarnwick.Match.Client;
using Tarnwick.Regulars;

namespace Tarnwick.Tests.Match.Client;

public class MatchSoundTests
{
    readonly Dictionary<string, List<string>> heard = [];

    /// <summary>A computer whose taskbar calls the player.</summary>
    sealed class CountingDevice : Device
    {
        public int Calls { get; private set; }

        public override void CallPlayer() => Calls++;
    }

    Table Sit(int players, bool plays = false)
    {
        var table = new Table(players, seed: 31, plays: plays);
        foreach (var phone in table.Phones) Listen(phone);
        return table;
    }

    void Listen(Phone phone)
    {
        var told = heard[phone.Id] = [];
        phone.Process.FramesASecond = 15;
        phone.Process.Do(() =>
        {
            phone.Process.The<Screen>();
            var channel = phone.Process.Scenes.Find<MasterWorkerSoundManager>()!.controllers[(int)EnumSoundSourceType.Fx].source;
            MasterJobManager.RemoveSubscriptJob<MasterJobSoundPlay>();
            MasterJobManager.SubscriptJob(this, (MasterJobSoundPlay job) =>
            {
                if (job.Type == EnumSoundSourceType.Background) return default;
                told.Add(channel.Volume < 1 ? $"{job.Clip!.Name} softly" : job.Clip!.Name);
                channel.Clip = job.Clip;
                channel.Play();
                return new MasterJobSoundPlayCallback(channel);
            });
        });
    }

    string[] Heard(int player)
    {
        var told = heard[Table.Id(player)];
        string[] all = [.. told];
        told.Clear();
        return all;
    }

    [Fact]
    public void EachEventSoundsOnceForThePlayersWhomItConcerns()
    {
        var table = Sit(5, plays: true);
        var expected = table.Phones.ToDictionary(static phone => phone.Id, static _ => new List<string>());
        foreach (var phone in table.Phones)
            phone.Process.Run(() => phone.Process.Scenes.Kept.Add(new SceneObject("Guest") { Components = [new RegularPlayer { Patience = (1, 6) }] }));
        var over = false;
        table.Server.Run(() =>
        {
            MasterBroadcast.SubscripBroadcast(this, (CharacterCreatedEvent told) =>
                Expect(told.Character.Character.team == TeamNames.Mafia ? MatchSound.MafiaDealt : MatchSound.CitizenDealt, [told.Character.ControllerId]));
            MasterBroadcast.SubscripBroadcast(this, (TurnSpeakPlayerStartEvent turn) => Expect(MatchSound.MyTurn, [turn.ControllerId]));
            MasterBroadcast.SubscripBroadcast(this,
                (StartVotingForSpecificPlayerEvent vote) => Expect(MatchSound.VoteOpened, Living().Except([vote.ControllerId])));
            MasterBroadcast.SubscripBroadcast(this, (EndVotingEvent _) => Expect(MatchSound.VoteCounted, Living()));
            MasterBroadcast.SubscripBroadcast(this, (PlayerDeadEvent _) => Expect(MatchSound.Death, expected.Keys));
            MasterBroadcast.SubscripBroadcast(this, (GoNightSuccessEvent _) => Expect(MatchSound.Night, expected.Keys));
            MasterBroadcast.SubscripBroadcast(this, (GoDaySuccessEvent _) => Expect(MatchSound.Day, expected.Keys));
            MasterBroadcast.SubscripBroadcast(this, (PostGameProcessEvent told) =>
            {
                over = true;
                Expect(told.WinnerTeam == TeamNames.Mafia ? MatchSound.MafiaWins : MatchSound.CityWins, expected.Keys);
            });
        });
        table.JoinAll();
        Assert.True(table.Clock.Until(() => over, 4 * 3600));
        table.Clock.Run(1);

        foreach (var (id, sounds) in expected)
            Assert.Equal(sounds,
                heard[id].Select(static sound => sound.Split(' ')[0]).Where(static sound => sound is not ("LastSeconds" or "Challenge" or "Steps")));
        Assert.Empty(table.Errors);

        IEnumerable<string> Living() =>
            table.Server.Scenes.Find<MasterWorkerPlayers>()!.GetAllPlayers(alive: true).Select(static player => player.ConnectionId);

        void Expect(MatchSound sound, IEnumerable<string> ids)
        {
            foreach (var id in ids) expected[id].Add($"{sound}");
        }
    }

    [Fact]
    public void CricketsSoundOnlyByNightAndSofterForTheMafia()
    {
        var table = new Table(4);
        foreach (var phone in table.Phones) phone.Process.Run(() => phone.Process.The<Screen>());
        table.JoinAll();
        table.Clock.Await(table.Server, table.Server.Scenes.Find<MasterWorkerCharacters>()!.DealCharacters);
        AudioSource[] crickets = [.. table.Phones.Select(static phone =>
            phone.Process.Scenes.Find<MasterWorkerSoundManager>()!.controllers[(int)EnumSoundSourceType.Background].source)];
        float[] before = [.. crickets.Select(static source => source.Volume)];

        table.Ask(new MasterJobGoNight(60));
        table.Clock.Run(20);
        Assert.Equal([true, true, true, true], Singing());
        var mafia = table.Phones.FindIndex(phone => table.Ask(new MasterJobFindEntityCharacter(phone.Id)).Entity!.Character.team == TeamNames.Mafia);
        Assert.Equal(before.Select((volume, player) => player == mafia ? .25f : volume), crickets.Select(static source => source.Volume));

        var leaving = table.Phones[0].Process;
        leaving.Run(leaving.Scenes.Close);
        table.Ask(new MasterJobGoDay());
        table.Clock.Run(1);
        Assert.Equal([false, false, false, false], Singing());
        Assert.Empty(table.Errors);

        bool[] Singing()
        {
            var singing = new bool[4];
            for (var player = 0; player < 4; player++) table.Phones[player].Process.Run(() => singing[player] = crickets[player].IsPlaying);
            return singing;
        }
    }

    [Fact]
    public void MissingVotersHearTheLastSecondsAndBothPlayersAChallenge()
    {
        var table = Sit(4);
        foreach (var phone in table.Phones) phone.Process.Do(() => phone.Process.Use<Device>(new CountingDevice()));
        table.JoinAll();
        table.Deal(TeamNames.Mafia, TeamNames.Citizen, TeamNames.Citizen, TeamNames.Citizen);
        table.Clock.Run(3);
        Player Player(int number) => table.Ask(new MasterJobGetPlayer(Table.Id(number))).Player!;

        table.Server.Do(() => MasterJobManager.DoJob(
            new MasterJobTurnForVoting(TurnTitle.FirstVote, [Player(3)], 7, 1, VotingTag.First, ShowDirection: false)).Detach(this));
        Assert.True(table.Clock.Until(() => heard[Table.Id(1)].Count > 0, 30));
        table.Phones[0].Send(CommandNames.PlayerAddVote, new CustomDynamicData("EntityId", Player(1).EntityId));
        table.Clock.Run(10);
        Assert.Equal(["VoteOpened", "VoteCounted"], Heard(1));
        Assert.Equal(["VoteOpened", "LastSeconds", "LastSeconds", "LastSeconds", "VoteCounted"], Heard(2).Select(static sound => sound.Split(' ')[0]));
        Assert.Equal(["VoteCounted"], Heard(3));
        Assert.Equal([1, 1, 0, 1], table.Phones.Select(static phone => ((CountingDevice)phone.Process.The<Device>()).Calls));
        Heard(4);

        table.Ask(new MasterJobSetPlayerRequest(
            Player(1).EntityId, PlayerRequestsData.PLAYER_REQUEST_CHALLENGE, Table.Id(1), Table.Id(2), SyncInfo.Everybody, []));
        table.Clock.Run(3);
        Assert.Equal(["Challenge"], Heard(2));
        table.Phones[1].Send(CommandNames.AcceptPlayerRequest,
            new("EntityId", Player(1).EntityId), new("ControllerId", Table.Id(1)), new("RequestAcceptor", Table.Id(2)));
        table.Clock.Run(3);
        Assert.Equal(["Challenge"], Heard(1));
        Assert.Empty(Heard(2).Concat(Heard(3)).Concat(Heard(4)));
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void ImportantSoundsAreNotCutOffAndOldOnesNotRepeated()
    {
        var table = Sit(4);
        table.JoinAll();
        table.Deal(TeamNames.Mafia, TeamNames.Citizen, TeamNames.Citizen, TeamNames.Citizen);
        table.Clock.Run(3);

        table.Ask(new MasterJobGoNight(30));
        table.Clock.Run(5);
        table.Ask(new MasterJobGoDay());
        table.Clock.Run(1);
        table.Ask(new MasterJobRemovePlayer(Table.Id(4)));
        table.Clock.Run(1);
        table.Ask(new MasterJobGoNight(30));
        table.Clock.Run(5);
        // For example a dead player who leaves.
        table.Ask(new MasterJobRemovePlayer(Table.Id(4)));
        table.Clock.Run(5);
        Assert.All(Enumerable.Range(1, 4), player => Assert.Equal(["Night", "Day", "Death softly"], Heard(player)));

        var back = table.Restart(0);
        Listen(back);
        back.Join();
        table.Clock.Run(6);
        Assert.Empty(Heard(1));
        table.Ask(new MasterJobGoDay());
        table.Clock.Run(1);
        Assert.Equal(["Day"], Heard(1));
        Assert.Empty(table.Errors);
    }
}
