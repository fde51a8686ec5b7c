namespace Tarnwick.Lobby;

/// <summary>The group shown beside the player's name, on his own page. A touch lets him choose another one.</summary>
public sealed class MasterWorkerUserGroupHud(UiContentUserGroup place) : MasterWorkerAsync
{
    public override Task ActiveMasterWorker()
    {
        place.Pressed = () => Choose().Detach(this);
        MasterBroadcast.SubscripBroadcast(this, (SocialGroupUserSyncedEvent _) => Show());
        return Show();
    }

    async Task Show() => place.Show((await MasterJobManager.DoJob(new MasterJobGetMainUserGroupData())).Groups?.Group);

    async Task Choose()
    {
        EventTracerExtensions.AddEvent("Tap Choose group icon btn");
        var (groups, selected) = await MasterJobManager.DoJob(new MasterJobGetUserGroupsData());
        await MasterJobManager.DoJob(new MasterJobSocialHudShowAndHideCustomGroups(
            Show: true, "کدام گروهت کنار اسمت باشد؟", groups ?? [], selected,
            chosen => MasterJobManager.DoJob(new MasterJobSocialUpdateMetaData(chosen.Group.Id)).Detach(this)));
    }
}
