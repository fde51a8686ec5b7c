using Tarnwick.Match.Client;
using Tarnwick.Scenes.Scripts;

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

    /// <summary>Where an entry is missing, players read an id, or don't see whom they have chosen.</summary>
    [Fact]
    public void EveryScriptedAbilityIsDescribed() => new GameProcess("content").Do(static () =>
    {
        var questions = DataFile.Read<Dictionary<string, AbilityHudInfo>>("abilities")!;
        var marks = DataFile.Read<Dictionary<string, StatusEffectObject>>("buffs")!;
        var texts = DataFile.Read<Dictionary<string, string>>("texts/Persian")!;
        var titles = DataFile.Read<ActionScoreHud[]>("scores/Lines")!.Select(static line => line.actionName).ToHashSet();
        var scripts = ScriptedMatches.Find("Hybird")!;
        foreach (var template in scripts.Buffs)
            if (template.Make().Get<Buff>()!.VisualType.Get(new()) is { Length: > 0 } look) Assert.Contains(look, marks);
        foreach (var template in scripts.Abilities)
        {
            var ability = template.Make().Get<Ability>()!;
            Assert.Contains(template.Name, questions);
            if (ability.type.Get(new()) == "Night" && ability.targetSelection is not null) Assert.Contains(template.Name, marks);
            var outcomes = ability.trigger!.Make().Children.SelectMany(static outcome => outcome.Get<Actions>()!.Instructions);
            foreach (var score in outcomes.OfType<InstructionAddScoreToEntity>())
            {
                Assert.Contains(score.m_AbilityId.Get(new()), texts);
                Assert.Contains(score.m_ScoreId.Get(new()), titles);
            }
        }
    });
}
