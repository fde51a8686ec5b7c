using static Tarnwick.Backend.CharacterNames;

namespace Tarnwick.Tests.Match.Scripting;

/// <summary>The first night in a match of seven, in which the players do what the test says.</summary>
sealed class Night
{
    public static readonly DeckInformation Deck = new("میز",
        [
            Hybird_Mafia_Godfather, Hybird_Mafia_Silencer, Hybird_Citizen_Detective, Hybird_Citizen_Doctor, Hybird_Independent_Joker,
            Hybird_Citizen_SimpleCitizen, Hybird_Citizen_SimpleCitizen,
        ], DeckInformationSettings.Create(), [new("Status-Query", "")]);

    /// <param name="scripts">Scripts of the match; without them those of the game.</param>
    /// <param name="guest">A role that plays in place of a simple citizen.</param>
    public Night(MatchScripts? scripts = null, CharacterNames guest = Hybird_Citizen_SimpleCitizen)
    {
        var deck = Deck with { Roles = [.. Deck.Roles[..^1], guest] };
        Evening = new(deck.Roles.Length, seed: 3, plays: false, setup: "Hybird", scripts, deck: deck);
        Assert.True(Evening.Reach("Night"));
        Evening.Table.Clock.Run(2);
        var roles = Evening.Living.ToLookup(id => Evening.Table.Ask(new MasterJobFindEntityCharacter(id)).Entity!.Character.characterName);
        Roles = roles.Where(static role => role.Count() == 1).ToDictionary(static role => $"{role.Key}".Split('_')[^1], static role => role.Single());
        var detective = Evening.Table.Phones.First(phone => phone.Id == Roles["Detective"]).Process;
        Evening.Table.Server.Run(() => MasterBroadcast.SubscripBroadcast(this, (TurnSpeakPlayerStartEvent turn) => Spoke.Add(turn.ControllerId)));
        detective.Run(() => MasterBroadcast.SubscripBroadcast(this, (EventReceivedPopupRequest popup) => Learned.Add(popup.PopupName)));
    }

    public Evening Evening { get; }

    /// <summary>Players by the last word of their role's name, such as "Doctor".</summary>
    public Dictionary<string, string> Roles { get; }
    public List<string> Learned { get; } = [];
    public List<string> Spoke { get; } = [];

    /// <summary>For example "Doctor Heal Godfather, Godfather Smoke".</summary>
    public void Do(string deeds)
    {
        foreach (var deed in deeds.Split(", "))
        {
            var words = deed.Split(' ');
            CustomDynamicData[] target = words.Length > 2 ? [new("Target-Id", Roles[words[2]])] : [];
            Evening.Table.Phones.First(phone => phone.Id == Roles[words[0]])
                .Send(CommandNames.UseAbility, [new("Ability-Id", $"Ability-{words[1]}"), new("Command", "Use"), .. target]);
            Evening.Table.Clock.Run(1);
        }
    }

    public IEntity Player(string role) => Evening.Table.Ask(new MasterJobGetPlayer(Roles[role])).Player!.Entity;
    public Phone Phone(string role) => Evening.Table.Phones.First(phone => phone.Id == Roles[role]);

    /// <summary>Runs a script on the server, with a player's figure as its target.</summary>
    public void Run(string role, params InstructionList script)
    {
        var (server, target) = (Evening.Table.Server, Player(role).TargetObject);
        server.Do(() => script.Start(new(null, target), server.Scenes.Find<MasterWorkerPlayers>()!));
        Evening.Table.Clock.Run(.5);
    }
}
