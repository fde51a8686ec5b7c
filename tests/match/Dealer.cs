namespace Tarnwick.Tests.Match;

/// <summary>Deals roles of given teams, whatever the match's deck.</summary>
static class Dealer
{
    /// <summary>Gives each of the first players a role of the given team. Phones aren't told.</summary>
    public static void Deal(this Table table, params TeamNames[] teams)
    {
        foreach (var (phone, team) in table.Phones.Zip(teams))
            table.Clock.Await(table.Server, () => MasterJobManager.DoJob(new MasterJobSpawn(new()
            {
                SceneObject = new Template("Role", () => new("Role") { Components = [new EntityBaseCharacter { Character = Role(team) }] }),
                IsEntity = true,
                ControllerId = phone.Id,
            })));
    }

    static CharacterInformationObject Role(TeamNames team) => new()
    {
        characterName = team == TeamNames.Mafia ? CharacterNames.MafiaSimple : CharacterNames.Citizen, team = team,
    };
}
