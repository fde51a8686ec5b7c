using System.Numerics;

namespace Tarnwick.Tests.Framework;

public class ScriptVariableTests
{
    static IEnumerable<(string, DynamicVariable)> Plain(CustomDynamicData[] entries) => entries.Select(entry => (entry.key, entry.value));

    [Fact]
    public void VariablesThatCanBeSentBecomeEntries()
    {
        var names = new NameVariables { ["Double"] = 1.5, ["Count"] = 2, ["Place"] = Vector3.One, ["Text"] = "a", ["Own"] = true };
        ListVariables list = [7, Vector3.One, true];

        Assert.Equal([("Double", 1.5f), ("Count", 2), ("Text", "a")], Plain(names.ConvertToCustomDynamicData("Own", "Else")));
        Assert.Equal([("0", 7), ("2", true)], Plain(list.ConvertToCustomDynamicData()));
        Assert.Empty(((NameVariables?)null).ConvertToCustomDynamicData());
    }

    [Fact]
    public void EntriesReplaceAListButExtendNamedVariables()
    {
        CustomDynamicData[] entries = [new("5", 1), new("x", "x"), new("place", Vector3.One)];
        ListVariables list = [1, 2, 3, 4, 5];
        var names = new NameVariables { ["x"] = 3, ["kept"] = true };

        list.SetDynamicVariablesInLocalVariables(entries);
        names.SetDynamicVariablesInLocalVariables(entries);

        Assert.Equal([1, "x", Vector3.One], list);
        Assert.Equal([new("x", "x"), new("kept", true), new("5", 1), new("place", Vector3.One)], names);
    }

    [Fact]
    public void OnlyAListOfTextsBecomesATextList()
    {
        Assert.Equal(["a", "b"], new ListVariables { "a", "", null, "b" }.ConvertToStringList());
        Assert.Null(new ListVariables().ConvertToStringList());
        Assert.Throws<InvalidCastException>(() => new ListVariables { "a", 1 }.ConvertToStringList());
    }
}
