using Tarnwick.Match.Client;

namespace Tarnwick.Tests.Content;

public class ActionContentTests
{
    /// <summary>If a phone can't show an action, its player has no button for it.</summary>
    [Fact]
    public void EveryActionAndMarkCanBeShown()
    {
        var process = new GameProcess("content");
        var errors = new List<string>();
        process.Log.Written.Add(entry => errors.Add(entry.Text));
        process.Do(() =>
        {
            var actions = DataFile.Read<Dictionary<string, ActionHudInfoNew>>("actions")!;
            Assert.Equal(ActionsData.Names.Select(ActionsData.NameForPlayer).Distinct().Order(), actions.Keys.Order());
            Assert.All(actions.Values.Where(static action => !action.isFinal), static action => Assert.Contains("{0}", action.chosen));
            var marks = DataFile.Read<Dictionary<string, StatusEffectObject>>("marks")!.Values;
            foreach (var icon in actions.Values.Select(static action => action.defaultIcon).Concat(marks.Select(static mark => mark.icon)))
                if (icon is not null) process.The<Pictures>().Get(icon.Path);
        });
        Assert.Empty(errors);
    }
}
