using Tarnwick.Scenes.Scripts;

namespace Tarnwick.Tests.Content;

public class SetupContentTests
{
    /// <summary>Each variant has a deck for each number of players from 4 to 12, in which a quarter to a third of the roles belong to the Mafia.</summary>
    [Fact]
    public void EveryVariantCanBePlayedByAnyNumberOfPlayers()
    {
        var process = new GameProcess("content");
        var errors = new List<string>();
        process.Log.Written.Add(entry => errors.Add(entry.Text));
        process.Do(() =>
        {
            var roles = DataFile.ReadFolder<CharacterInformationObject>("roles");
            Assert.All(roles, static pair =>
            {
                Assert.Equal(pair.Key, pair.Value.characterName.ToString());
                Assert.NotEmpty(pair.Value.displayName);
                Assert.NotEmpty(pair.Value.information);
            });
            var names = new List<string>();
            foreach (var (id, setup) in DataFile.ReadFolder<SetupInformation>("setups"))
            {
                Assert.NotNull(ScriptedMatches.Find(id)?.Course?.Invoke() ?? DataFile.Read<ScenarioFile>($"scenarios/{setup.scenario}"));
                var decks = DataFile.Read<DeckInformation[]>($"decks/{id}")!;
                names.AddRange(decks.Select(static deck => deck.Name));
                Assert.Contains(CharacterNames.Hybird_Citizen_SimpleCitizen, setup.roles);
                Assert.Contains(CharacterNames.WatchMan, setup.roles);
                Assert.All(setup.roles, role => Assert.Contains(role.ToString(), roles));
                Assert.Equal(Enumerable.Range(4, 9), decks.Select(static deck => deck.Roles.Length));
                Assert.All(decks, deck =>
                {
                    Assert.Subset(setup.roles.ToHashSet(), deck.Roles.ToHashSet());
                    var mafia = deck.Roles.Count(role => roles[role.ToString()].team == TeamNames.Mafia);
                    Assert.InRange(mafia, deck.Roles.Length / 4, deck.Roles.Length / 3);
                    // Detectives can't find the Godfather, and snipers can't hit him.
                    Assert.False(mafia == 1 && deck.Roles.Contains(CharacterNames.Dun));
                    Assert.False(DeckInformationUtility.IsDeckSettingEmpty(deck.Settings));
                    // The decks also follow the rules for players' own decks.
                    Assert.Equal((id, ""), (SetupInfoDisplayHud.Of(deck).Scene, DeckRules.FaultOf(deck.Roles)));
                });
            }
            Assert.Equal(45, names.Distinct().Count());
        });
        Assert.Empty(errors);
    }
}
