namespace Tarnwick.Match.Client;

/// <summary>Shows the match's announcements as the narrator's texts, in the colours of the player's team.</summary>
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

    /// <summary>Closes the narrator's text and those that are waiting.</summary>
    public Task Off() => MasterJobManager.DoJob(new MasterJobRemoveQueuedPopups(static told => told is RulingMessageRequest, AlsoShown: true));
}
