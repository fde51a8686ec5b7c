using Tarnwick.Regulars;

namespace Tarnwick.Tests.Match;

/// <summary>A match in which all players act by themselves, or only vote as the test says.</summary>
sealed class Evening
{
    readonly bool plays, screens;

    /// <param name="deck">Without it, the game's own for that many players.</param>
    public Evening(
        int players, int seed, bool plays = true, string? setup = null, MatchScripts? scripts = null, bool screens = false, DeckInformation? deck = null)
    {
        (this.plays, this.screens) = (plays, screens);
        Table = new(players, seed, plays: true, scripts: scripts, change: match => setup is null ? match : match with
        {
            SetupName = setup,
            Deck = (deck ?? DataFile.Read<DeckInformation[]>($"decks/{setup}")!.First(deck => deck.Roles.Length == players)).Write(),
        });
        foreach (var phone in Table.Phones) Prepare(phone);
        Table.Server.Run(() =>
        {
            MasterBroadcast.SubscripBroadcast(this, (StateMachineStateChangedEvent told) => States.Add(told.To.Name));
            MasterBroadcast.SubscripBroadcast(this, (StartVotingForSpecificPlayerEvent vote) =>
            {
                foreach (var voter in Living.Where(id => id != vote.ControllerId).Take(Votes.GetValueOrDefault(vote.ControllerId)))
                    Table.Phones.First(phone => phone.Id == voter).Send(CommandNames.PlayerAddVote, new CustomDynamicData("EntityId", Entity(voter)));
            });
        });
        Table.JoinAll();
    }

    void Prepare(Phone phone)
    {
        // These phones aren't drawn.
        phone.Process.FramesASecond = 15;
        if (screens) phone.Process.Run(static () => GameProcess.Current.The<Screen>());
        if (plays)
            phone.Process.Run(() => phone.Process.Scenes.Kept.Add(
                new SceneObject("Guest") { Components = [new RegularPlayer { Patience = (1, 6) }] }));
        Listen(phone);
    }

    /// <summary>A player's program ends without a goodbye, and he starts it again.</summary>
    public void Return(int seat)
    {
        var phone = Table.Restart(seat);
        Prepare(phone);
        phone.Join();
    }

    /// <summary>Records the result that a phone is told.</summary>
    public void Listen(Phone phone) => phone.Process.Run(() =>
    {
        MasterBroadcast.SubscripBroadcast(this, (PostGameProcessEvent over) =>
        {
            Winners[phone.Id] = over.WinnerTeam;
            Boards[phone.Id] = string.Join('\n', over.PlayerDetails[PlayerTypeEnum.InGame].Select(static player =>
                $"{player.Rank} {player.UniqId} {player.CharacterName} {player.Score} {player.Gold}: {string.Join(", ", player.Scores)}"));
        });
        MasterBroadcast.SubscripBroadcast(this, (EventGameOverHyBirdSynced over) =>
        {
            Winners[phone.Id] = Enum.Parse<TeamNames>(over.GameOverHyBirdData.WinnerGroup);
            Boards[phone.Id] = string.Join('\n', over.PlayersHyBirdData.Select(static player =>
            {
                var scores = string.Join(", ", player.ScoreInfos.Select(static line => $"{line.AbilityId} {line.ScoreId} {line.Score}"));
                return $"{player.Rank} {player.ControllerId} {player.RoleId} {player.TotalScore} {player.Gold}: {scores}";
            }));
        });
    });

    public Table Table { get; }
    public Dictionary<string, TeamNames> Winners { get; } = [];

    /// <summary>The result shown on each phone.</summary>
    public Dictionary<string, string> Boards { get; } = [];
    public List<string> States { get; } = [];

    /// <summary>From now on: for each candidate, how many of the others vote for him.</summary>
    public Dictionary<string, int> Votes { get; set; } = [];

    public bool IsOver => Table.Phones.TrueForAll(phone => Winners.ContainsKey(phone.Id));
    public string[] Living => [.. Players.GetAllPlayers(alive: true).Select(static player => player.ConnectionId)];
    public string? Speaker =>
        Table.Ask(new MasterJobGetTurnedPlayerData()) is { TurnTag: TurnTag.Speaking, Player: { } player } ? player.ConnectionId : null;

    MasterWorkerPlayers Players => Table.Server.Scenes.Find<MasterWorkerPlayers>()!;

    /// <summary>Lets the match go on until it next enters a state; false if it ends first.</summary>
    public bool Reach(string state, double seconds = 3600)
    {
        var before = States.Count;
        return Table.Clock.Until(() => IsOver || States.Skip(before).Contains(state), seconds) && !IsOver;
    }

    public bool End() => Table.Clock.Until(() => IsOver, 4 * 3600);

    /// <summary>Plays to the end. All players are told the same result, even one who returns only then.</summary>
    /// <returns>The result's lines.</returns>
    public string[] PlayToTheEnd()
    {
        Assert.True(End(), $"It never ended: {string.Join(' ', States.TakeLast(12))}");
        Assert.Single(Winners.Values.Distinct());
        var late = Table.Restart(0);
        Listen(late);
        Boards.Remove(late.Id);
        late.Join();
        Table.Clock.Run(3);
        Assert.Equal(Table.Phones.Count, Boards.Count);
        var board = Assert.Single(Boards.Values.Distinct()).Split('\n');
        Assert.Equal(Table.Phones.Count, board.Length);
        Assert.Empty(Table.Errors);
        return board;
    }

    public int Entity(string id) => Players.GetAllPlayers(alive: false).First(player => player.ConnectionId == id).EntityId;

    /// <summary>A player leaves for good: he closes his program, or it ends without a goodbye.</summary>
    public void LeaveForGood(Phone phone, bool withoutAWord)
    {
        if (!withoutAWord) phone.Process.Run(phone.Process.Scenes.Close);
        Table.Clock.Remove(phone.Process);
        Table.Phones.Remove(phone);
    }
}
