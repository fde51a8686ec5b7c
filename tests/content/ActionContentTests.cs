using Tarnwick.Match.Client;

namespace Tarnwick.Tests.Content;

public class ActionContentTests
{
    /// <summary>An action that a phone can't show would leave its player with nothing to press.</summary>
    [Fact]
    public void EveryActionAndMarkCanBeShown()
    {
        var process = new GameProcess("content");
        var errors = new List<string>();
        process.Log.Written.Add(entry => errors.Add(entry.Text));
        process.Do(() =>
        {
            var actions = DataFile.Read<Dictionary<string, ActionHudInfoNew>>("actions")!;
            Assert.Equal(ActionsData.Names.Select(ActionsData.Disguise).Distinct().Order(), actions.Keys.Order());
            Assert.All(actions.Values, static action => Assert.Equal(action.actionType is ActionType.Targetable or ActionType.Group && !action.isFinal, action.chosen.Contains("{0}") && !action.isFinal));
            var marks = DataFile.Read<Dictionary<string, StatusEffectObject>>("marks")!.Values;
            foreach (var picture in actions.Values.SelectMany(static action => new[] { action.defaultIcon, action.secondaryIcon }).Concat(marks.Select(static mark => mark.icon)))
                if (picture is not null) process.The<Pictures>().Get(picture.Path);
        });
        Assert.Empty(errors);
    }
}
