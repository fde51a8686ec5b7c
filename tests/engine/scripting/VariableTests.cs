namespace Tarnwick.Tests.Engine.Scripting;

public class VariableTests
{
    readonly GameProcess process = new("variables");

    [Fact]
    public void NamedVariablesKeepTheirOrderAndReportChanges()
    {
        var told = new List<string>();
        var names = new NameVariables { ["State"] = "Day", ["Count"] = 1 };
        names.Changed.Add(name => told.Add($"{name}={names[name]}"));

        names.Set("State", "Night");
        names.Set("New", true);
        names.Set("State", "Night");

        Assert.Equal(["State=Night", "New=True", "State=Night"], told);
        Assert.Equal([new("State", "Night"), new("Count", 1), new("New", true)], names);
        Assert.False(names.Exists("state"));
        Assert.Throws<ArgumentException>(() => names.Set("Wrong", DayOfWeek.Monday));
    }

    [Fact]
    public void ValuesAreConvertedToTheRequestedType()
    {
        var names = new NameVariables { ["Int"] = 3, ["Double"] = -2.7, ["Decimal"] = 1.5m, ["Text"] = "7" };

        Assert.Equal((3.0, -2, 1.5f), (names.Get<double>("Int"), names.Get<int>("Double"), names.Get<float>("Decimal")));
        Assert.Equal((0, "", false), (names.Get<int>("Text"), names.Get<string>("Int"), names.Get<bool>("Nothing")));
        Assert.Empty(names.Get<List<string>>("Text"));
        Assert.Null(names.Get<SceneObject?>("Text"));
        Assert.Equal(-2, names.Variable<double>("Double").GetInt(new()));
        Assert.Equal("7", names.Variable<string>(new NameVariables { ["Which"] = "Text" }.Variable<string>("Which")).Get(new()));
    }

    [Fact]
    public void ADestroyedObjectReadsAsNullEverywhere() => process.Do(() =>
    {
        var player = new SceneObject("player") { Components = [new LocalNameVariables { Values = { ["Seat"] = 4 } }] };
        var names = new NameVariables { ["Player"] = player };
        ListVariables list = [player, "text"];
        Getter<SceneObject?> constant = player;
        var args = new ScriptArgs(player);
        var seat = Script.Self.Variable<double>("Seat");
        Assert.Equal(4, seat.Get(args));

        player.DestroyNow();

        Assert.Equal([null, "text"], list);
        Assert.Equal([null, null, null, null, null], new object?[]
        {
            names["Player"], names[0].Value, names.Single().Value, constant.Get(args), ((Getter<ListVariables?>)list).First<SceneObject?>().Get(args),
        });
        seat.Set(5, args);
        Assert.Equal(0, seat.Get(args));
        list.Fill(list);
        Assert.Equal(["text"], list);
    });

    [Fact]
    public void ListsReportEachChangeWithItsIndex()
    {
        var told = new List<(ListChange, int)>();
        ListVariables list = ["a", "b", "c"];
        list.Changed.Add(told.Add);

        list.Insert(1, "x");
        list.Move(0, 3);
        list.RemoveAt(1);
        list[0] = "y";
        Assert.Equal(["y", "c", "a"], list);
        list.Fill(["p", null, "q"]);
        Assert.Equal(["p", "q"], list);

        Assert.Equal([(ListChange.Insert, 1), (ListChange.Move, 3), (ListChange.Remove, 1), (ListChange.Set, 0), (ListChange.Refill, 0)], told);
    }

    [Fact]
    public void ListElementsAreReadAndWrittenByIndex()
    {
        ListVariables list = ["a", "b", "c"];
        Getter<ListVariables?> getter = list;
        var args = new ScriptArgs();

        getter.Last<string>().Set("z", args);
        getter.At<string>(1.9).Set("y", args);
        getter.At<string>(3).Set("lost", args);

        Assert.Equal(["a", "y", "z"], list);
        Assert.Equal(("a", "z", ""), (getter.First<string>().Get(args), getter.Last<string>().Get(args), getter.At<string>(-1).Get(args)));
    }
}
