namespace Tarnwick.Tests.Match.Client;

public class FigureTests
{
    static readonly Colour dark = new(128, 128, 128);

    readonly Table table = new(4);
    readonly GameProcess seen;
    readonly IReadOnlyList<OutfitCustom> people;

    public FigureTests()
    {
        seen = table.Phones[0].Process;
        // Figures exist only on phones with a screen.
        seen.The<Screen>();
        IReadOnlyList<OutfitCustom> read = [];
        seen.Do(() => read = new AssetBundle(Tarnwick.Engine.Content.Root).People);
        people = read;
    }

    void Wear(int player, string outfit) =>
        table.Phones[player].Process.Do(() => PublicData.Instance.dataHandler.Add(PublicDataKeys.CharacterCustomJson, outfit));

    void Rejoin(int player, string outfit)
    {
        Wear(player, outfit);
        table.Phones[player].Join();
        table.Clock.Run(2);
    }

    EntityLobbyCharacter Character(int player) =>
        seen.Scenes.All<EntityLobbyCharacter>().Single(character => character.ControllerId == table.Phones[player].Id);

    /// <summary>The outfit to which a player's face belongs.</summary>
    string Face(int player) => Character(player).itemTransforms[(int)OutfitSlotType.Head].outfitId;

    [Fact]
    public void PlayersHaveTheirOwnLookOrAUniqueOne()
    {
        Wear(1, people[7].ToJson());
        Wear(2, """{"Items":[{"key":0,"outfitId":""");
        table.JoinAll();

        var faces = Enumerable.Range(0, 4).Select(Face).ToArray();
        Assert.Equal(people[7].id, faces[1]);
        Assert.Distinct(faces);
        Assert.DoesNotContain("", faces);
        Assert.Empty(table.Server.Scenes.All<EntityLobbyCharacter>());
        Assert.Contains("Error on Visualizing", Assert.Single(table.Errors));

        // A player who chooses the look of a regular keeps it, and the regular gets another one.
        Rejoin(1, people.First(person => person.id == faces[3]).ToJson());
        Assert.Equal(faces[3], Face(1));
        Assert.Distinct(Enumerable.Range(0, 4).Select(Face));
    }

    [Fact]
    public void AnOutfitChangedByNightIsShownByDay()
    {
        Wear(1, people[7].ToJson());
        table.JoinAll();
        seen.Do(() => seen.Scenes.Find<MasterWorkerDayNight>()!.GoNightSuccess(1, true));

        Rejoin(1, people[8].ToJson());
        Assert.Equal(people[7].id, Face(1));
        seen.Do(() => seen.Scenes.Find<MasterWorkerDayNight>()!.GoDaySuccess(1));
        Assert.Equal(people[8].id, Face(1));
    }

    /// <summary>However often the player's state changes, the last one counts, and by day everybody has his own colours again.</summary>
    [Fact]
    public void SleepingPlayersAreDarkAndDeadOnesAreShownAsMemorials()
    {
        table.JoinAll();
        var sleeper = seen.Scenes.All<EntityPlayer>().Single(player => player.ControllerId == table.Phones[2].Id);
        Colour Light() => Character(2).modelParent.Below<Sprite>().Single().Tint;
        void Sleep(bool asleep, double seconds)
        {
            seen.Do(() => sleeper.CustomDataHandler.Add("Sleep", asleep));
            table.Clock.Run(seconds);
        }

        Sleep(true, .25);
        Assert.InRange(Light().Red, 140, 240);
        Sleep(true, .3);
        Assert.Equal(dark, Light());
        Sleep(false, .2);
        Sleep(true, .1);
        Sleep(false, .6);
        Assert.Equal(Colour.White, Light());

        seen.Do(() => seen.Scenes.Find<MasterWorkerDie>()!.SyncDie(sleeper.EntityId));
        Assert.True(Assert.Single(sleeper.Object.Below<FigureSprite>()).IsMemorial);
        Assert.Empty(table.Errors);
    }
}
