namespace Tarnwick.Match.Client;

/// <summary>Lets the narrator say what the match announces, in the colours of the player's own side.</summary>
public sealed class MasterWorkerCoreGamePopupHud : MasterWorkerAsync, IMasterWorkerOwnerId
{
    public string OwnerId { get; set; } = "";

    public override Task ActiveMasterWorker()
    {
        MasterBroadcast.SubscripBroadcast(this, (CreateCustomPopupEvent told) => CreateCustomPopup(told.Title, told.Info));
        return Task.CompletedTask;
    }

    public async Task CreateCustomPopup(string title, string text)
    {
        var role = (await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(OwnerId))).Entity;
        var kind = role?.Character.team is TeamNames.Mafia ? PopupGroupName.RulingMessageMafia : PopupGroupName.RulingMessageCitizen;
        await MasterJobManager.DoJob(new MasterJobAddRulingMessage(true, title, text, true, true, false, [], kind));
    }

    /// <summary>Takes back all that he says, and what he would have said next.</summary>
    public Task Off() => MasterJobManager.DoJob(new MasterJobRemoveQueuedPopups(static told => told is RulingMessageRequest, AlsoShown: true));
}
