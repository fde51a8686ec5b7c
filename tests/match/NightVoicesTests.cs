namespace Tarnwick.Tests.Match;

public class NightVoicesTests
{
    static readonly Dictionary<string, BaseState> states = new()
    {
        ["The night begins"] = new SetUpChannels_BeginOfNight { Name = "Next", breathTime = 20 },
        ["The night ends"] = new SetUpChannels_EndOfNight { Name = "Next", breathTime = 20 },
        ["The Mafia wakes in silence"] = new NightTurn { Name = "Next", nightTurnDuration = 20, targetTeam = TeamNames.Mafia },
        ["The Mafia wakes"] = new NightTurn { Name = "Next", nightTurnDuration = 20, targetTeam = TeamNames.Mafia, haveCommunicationTools = true },
    };

    /// <summary>Before, everybody could be heard.</summary>
    [Theory]
    [InlineData("The night begins", false, false)]
    [InlineData("The night ends", false, false)]
    [InlineData("The Mafia wakes in silence", false, true)]
    [InlineData("The Mafia wakes", true, true)]
    public void TheNightMutesPlayersAtOnce(string next, bool hearsMafia, bool hearsCity)
    {
        var before = new NightTurn_GunSlinger_Third { Name = "Before", nightTurn_Duration = 20, NextStates = [new("Next")] };
        var table = new Table(2, scenario: new() { States = [before, states[next]] });
        table.JoinAll();
        (CharacterNames Role, bool IsHeard)[] players = [(CharacterNames.Dun, hearsMafia), (CharacterNames.Citizen, hearsCity)];
        var characters = table.Server.Scenes.Find<MasterWorkerCharacters>()!;
        var voices = players.Select((player, seat) =>
        {
            var id = Table.Id(seat + 1);
            table.Clock.Await(table.Server, () => characters.CreateDirectCharacter(id, -1, player.Role, false, []));
            var entity = table.Ask(new MasterJobGetPlayer(id)).Player!.Entity;
            table.Ask(new MasterJobSetEnablePlayerMicrophone(entity.EntityId, true));
            return entity.FindWorker<WorkerCommunicate>()!;
        }).ToArray();
        table.Clock.Run(1);
        Assert.All(voices, static voice => Assert.False(voice.IsMute));

        table.Clock.Run(25);
        Assert.Equal(players.Select(static player => player.IsHeard), voices.Select(static voice => !voice.IsMute));
        Assert.Empty(table.Errors);
    }

    /// <summary>A pause that a moderator asked for in the last speech of the day begins at nightfall.</summary>
    [Fact]
    public void TheMafiaHearsAModeratorsPauseAtNightfall()
    {
        var table = new Table(2, scenario: new()
        {
            States =
            [
                new NightTurn_GunSlinger_Third { Name = "Day", nightTurn_Duration = 10, NextStates = [new("Nightfall")] },
                new SetUpChannels_BeginOfNight
                {
                    Name = "Nightfall", breathTime = 5, setupChannels = [new(TeamNames.Mafia, EnumTeamGroups.Group_A, "Mafia")], NextStates = [new("Night")],
                },
                new NightTurn_GunSlinger_Third { Name = "Night", nightTurn_Duration = 20 },
            ],
        });
        table.JoinAll();
        table.Deal(TeamNames.Mafia, TeamNames.Citizen);
        table.Ask(new MasterJobPauseRequest(0));
        string[] Rooms() =>
            [.. Enumerable.Range(1, 2).Select(seat => table.Ask(new MasterJobGetPlayer(Table.Id(seat))).Player!.Entity.FindWorker<WorkerCommunicate>()!.RoomName)];
        bool IsPause() => table.Ask(new MasterJobGetTimerDetail()).Tag == TimerTag.Extra;
        Assert.True(table.Clock.Until(IsPause, 30));
        Assert.Equal(["Global", "Global"], Rooms());
        table.Ask(new MasterJobBreakTimer());
        table.Clock.Run(8);
        Assert.Equal(["Mafia", "Global"], Rooms());
        Assert.Empty(table.Errors);
    }
}
