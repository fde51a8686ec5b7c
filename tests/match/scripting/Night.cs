using static Tarnwick.Backend.CharacterNames;

namespace Tarnwick.Tests.Match.Scripting;

/// <summary>The first night in a match of seven, in which the players do what the test says.</summary>
sealed class Night
{
    static readonly Dictionary<string, CharacterNames> names = new()
    {
        ["Godfather"] = Hybird_Mafia_Godfather, ["Silencer"] = Hybird_Mafia_Silencer, ["Detective"] = Hybird_Citizen_Detective,
        ["Doctor"] = Hybird_Citizen_Doctor, ["Joker"] = Hybird_Independent_Joker,
    };

    public static readonly DeckInformation Deck = new("میز", [.. names.Values, Hybird_Citizen_SimpleCitizen, Hybird_Citizen_SimpleCitizen],
        DeckInformationSettings.Create(), [new("Status-Query", "")]);

    /// <param name="scripts">Scripts of the match; without them those of the game.</param>
    public Night(MatchScripts? scripts = null)
    {
        Evening = new(Deck.Roles.Length, seed: 3, plays: false, setup: "Hybird", scripts, deck: Deck);
        Assert.True(Evening.Reach("Night"));
        Evening.Table.Clock.Run(2);
        var roles = Evening.Living.ToLookup(id => Evening.Table.Ask(new MasterJobFindEntityCharacter(id)).Entity!.Character.characterName);
        Roles = names.ToDictionary(static name => name.Key, name => roles[name.Value].Single());
        var detective = Evening.Table.Phones.First(phone => phone.Id == Roles["Detective"]).Process;
        Evening.Table.Server.Run(() => MasterBroadcast.SubscripBroadcast(this, (TurnSpeakPlayerStartEvent turn) => Spoke.Add(turn.ControllerId)));
        detective.Run(() => MasterBroadcast.SubscripBroadcast(this, (EventReceivedPopupRequest popup) => Learned.Add(popup.PopupName)));
    }

    public Evening Evening { get; }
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
