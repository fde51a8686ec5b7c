namespace Tarnwick.Match.Systems;

/// <summary>Tells lobby and match what the roles are and how to show them.</summary>
public sealed class MasterWorkerCharacterCatcherHud : MasterWorkerAsync
{
    CharacterInformationObject[] roles = [];
    CharacterHudInfo[] shown = [];

    /// <summary>Before activation, because other workers ask during theirs.</summary>
    public override Task PreActivation()
    {
        roles =
        [
            .. Content.Names("roles", ".json")
                .Select(static name => DataFile.Read<CharacterInformationObject>($"roles/{name}")).OfType<CharacterInformationObject>(),
        ];
        shown = [.. roles.Select(static role => new CharacterHudInfo(role.characterName, role.icon, role.information))];
        MasterJobManager.SubscriptJob(this, (MasterJobGetAllCharacterInfos _) => new MasterJobGetAllCharacterInfosCallback(roles, shown));
        MasterJobManager.SubscriptJob(this, (MasterJobGetCharacterHudInfo job) =>
            new MasterJobGetCharacterHudInfoCallback(Array.Find(shown, info => info.characterNames == job.CharacterName)));
        return Task.CompletedTask;
    }

    public override Task ActiveMasterWorker() => Task.CompletedTask;
}
