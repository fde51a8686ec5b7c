using Tarnwick.Regulars;
using Tarnwick.Tests.Match;
using Tarnwick.Voice;

namespace Tarnwick.Tests.Voice;

public class WhoHearsWhomTests
{
    static (Table, Tones) Seated(int players)
    {
        var table = new Table(players);
        var tones = new Tones(table);
        table.JoinAll();
        return (table, tones);
    }

    static int Entity(Table table, int number) => table.Ask(new MasterJobGetPlayer(Table.Id(number))).Player!.EntityId;

    [Fact]
    public void TheServersRoomsAndMicrophonesDecideWhoIsHeard()
    {
        var (table, tones) = Seated(4);
        int[] seats = [0, .. Enumerable.Range(1, 4).Select(number => Entity(table, number))];
        Assert.Equal("", tones.Hear());

        table.Ask(new MasterJobSetEnablePlayerMicrophone(seats[1], true));
        Assert.Equal("1 to 2 3 4", tones.Hear());

        table.Ask(new MasterJobSetEnablePlayerSpeaker(seats[2], false));
        table.Ask(new MasterJobUnMutePlayer(seats[3]));
        table.Ask(new MasterJobUnMutePlayer(seats[4]));
        table.Ask(new MasterJobSetPlayerRoomName(seats[3], VoiceRoomDatas.ROOM_MAFIA));
        table.Ask(new MasterJobSetPlayerRoomName(seats[4], VoiceRoomDatas.ROOM_MAFIA));
        Assert.Equal("3 to 4, 4 to 3", tones.Hear());

        table.Ask(new MasterJobMuteAllPlayers());
        Assert.Equal("", tones.Hear());
    }

    [Fact]
    public void AKickedSpeakerIsMutedAtOnce()
    {
        var (table, tones) = Seated(4);
        table.Deal(TeamNames.Citizen, TeamNames.Citizen, TeamNames.Mafia, TeamNames.Citizen);
        var speaker = table.Ask(new MasterJobGetPlayer(Table.Id(2))).Player!;
        var round = table.Server.Begin(new MasterJobTurnToPlayer(TurnTitle.Speaking, [speaker], 60, 1, "", false, false, CommunicationAction: true));
        Assert.True(table.Clock.Until(() => table.Ask(new MasterJobGetTurnedPlayerData()).Player is not null, 10));
        Assert.Equal("2 to 1 3 4", tones.Hear());
        table.Ask(new MasterJobForceLeaveOnePlayer(speaker.UniqId, LeaveReasons.Moderator));
        table.Clock.Run(.5);
        Assert.Equal("", tones.Hear());
        Assert.True(round.IsCompleted);
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void AReturningPlayerIsHeardAndAForgedPhoneIsNot()
    {
        var (table, tones) = Seated(4);
        table.Ask(new MasterJobUnMutePlayer(Entity(table, 1)));
        for (var i = 0; i < 3; i++) Assert.Equal("1 to 2 3 4", tones.Hear());

        table.Restart(0);
        table.Phones[0].Join();
        table.Phones[1].Join();
        table.Clock.Run(3);
        Assert.Equal("1 to 2 3 4", tones.Hear());

        // The phone speaks although it may not, and claims another player's id.
        var (forged, seat) = (table.Phones[3], Entity(table, 4));
        forged.Process.Do(() =>
        {
            MessageManager.SubscribeReusable<MessageSetCommunicationIo>(tones, static _ => { });
            forged.Process.Scenes.Find<VoiceLine>()!.IsOpen = true;
            MasterJobManager.DoJob(new MasterJobUnMutePlayer(seat)).Detach("test");
            var server = forged.Process.Scenes.Find<MasterWorkerNetworkManager>()!.LinesHandler;
            server.SendToGlobal(new MessageMapPlayerUniqId { UniqId = Table.Id(1), CommunicationId = "stolen" });
        });
        var said = 0;
        table.Network.SentOnce.Add(datagram => said += datagram.From == forged.Process ? 1 : 0);
        Assert.Equal("1 to 2 3 4", tones.Hear());
        Assert.InRange(said, 30, 100);
        Assert.Empty(table.Errors);
    }

    /// <summary>Listens once in each state of a match, and once more after a player has left. Not every match has a last day.</summary>
    [Fact]
    public void InEveryStateOnlyPlayersWithTheFloorAreHeard()
    {
        var (heard, seed) = (new HashSet<(string State, bool Speaks, bool IsComplete)>(), 0);
        while (!heard.IsSupersetOf([("LastWord", true, true), ("NightTurn_Mafia", false, false), ("LastDay", false, false)]))
        {
            Assert.InRange(++seed, 1, 20);
            Listen(seed, heard);
        }
    }

    void Listen(int seed, HashSet<(string State, bool Speaks, bool IsComplete)> heard)
    {
        var table = new Table(6, seed, plays: true);
        var tones = new Tones(table);
        var (state, over) = ("", false);
        table.Server.Run(() =>
        {
            MasterBroadcast.SubscripBroadcast(this, (StateMachineStateChangedEvent told) => { state = told.To.Name; });
            MasterBroadcast.SubscripBroadcast(this, (PostGameProcessEvent _) => { over = true; });
        });
        foreach (var phone in table.Phones)
        {
            phone.Process.FramesASecond = 15;
            phone.Process.Run(() => phone.Process.Scenes.Kept.Add(new SceneObject("Guest") { Components = [new RegularPlayer { Patience = (1, 6) }] }));
        }
        table.JoinAll();

        while (!over)
        {
            var (speaker, living) = (Speaker(), Living());
            var moment = (state, speaker.Length > 0, living.Length == 6);
            // On the last day, the players begin to talk once they have read its rules.
            table.Clock.Run(state == "LastDay" ? 25 : .5);
            if (heard.Contains(moment) || !IsStill()) continue;
            var who = tones.Hear();
            if (!IsStill()) continue;
            heard.Add(moment);
            var (speakers, listeners) = moment.state switch
            {
                "LastDay" => (living, Everybody()),
                // Dead Mafia members may listen.
                "FirstNight" or "NightTurn_Mafia" => (living.Intersect(Mafia()), Mafia()),
                _ => (living.Where(id => id == speaker), Everybody()),
            };
            var expected =
                from one in speakers.Order()
                let others = listeners.Except([one]).Order()
                where others.Any()
                select $"{one[^1]} to {string.Join(' ', others.Select(static id => id[^1]))}";
            Assert.Equal($"{moment}: {string.Join(", ", expected)}", $"{moment}: {who}");

            bool IsStill() => !over && (state, Speaker(), Living().Length) == (moment.state, speaker, living.Length);
        }
        Assert.Equal("", tones.Hear());
        Assert.Empty(table.Errors);

        string Speaker() =>
            table.Ask(new MasterJobGetTurnedPlayerData()) is { TurnTag: TurnTag.Speaking, Player: { } speaker } ? speaker.ConnectionId : "";
        string[] Living() => [.. table.Ask(new MasterJobGetAllPlayers(false)).Players.Select(static player => player.ConnectionId)];
        string[] Everybody() => [.. table.Phones.Select(static phone => phone.Id)];
        string[] Mafia() => [.. table.Ask(new MasterJobGetAllCharacterEntities(TeamNames.Mafia)).Characters.Select(static role => role.ControllerId)];
    }
}
