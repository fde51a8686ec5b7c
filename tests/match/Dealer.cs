namespace Tarnwick.Tests.Match;

/// <summary>Deals roles of certain teams, whatever deck the match has.</summary>
static class Dealer
{
    /// <summary>As much of a role as the roster and the lines ask for.</summary>
    sealed class Role : EntityBaseCharacter
    {
        public Role(TeamNames team) => Character = new()
        {
            characterName = team == TeamNames.Mafia ? CharacterNames.MafiaSimple : CharacterNames.Citizen, team = team,
        };

        protected override void SetupWorkers() => Workers = [new WorkerTeam(this, Character.team), new WorkerCharacterDead(this)];
    }

    /// <summary>Gives the first players a role of these teams.</summary>
    public static void Deal(this Table table, params TeamNames[] teams)
    {
        var roles = new List<EntityBaseCharacter>();
        table.Server.Do(() =>
        {
            MasterJobManager.RemoveSubscriptJob<MasterJobFindEntityCharacter>();
            MasterJobManager.RemoveSubscriptJob<MasterJobGetAllCharacterEntities>();
            MasterJobManager.SubscriptJob(table, (MasterJobFindEntityCharacter job) =>
                new MasterJobFindEntityCharacterCallback(roles.Find(role => role.ControllerId == job.ControllerId)));
            MasterJobManager.SubscriptJob(table, (MasterJobGetAllCharacterEntities job) => new MasterJobGetAllCharacterEntitiesCallback(
                [.. roles.Where(role => job.TeamNames == TeamNames.Unknown || role.Character.team == job.TeamNames)]));
        });
        foreach (var (phone, team) in table.Phones.Zip(teams))
        {
            var spawned = table.Clock.Await(table.Server, () => MasterJobManager.DoJob(new MasterJobSpawn(new()
            {
                SceneObject = new Template("Role", () => new("Role") { Components = [new Role(team)] }),
                IsEntity = true,
                ControllerId = phone.Id,
            })));
            roles.Add((EntityBaseCharacter)spawned.Entity!);
        }
    }
}
