namespace Tarnwick.Backend;

/// <summary>Loads, founds and changes groups.</summary>
sealed class MasterWorkerSocialApiExtensions : VellMasterWorker
{
    public override void ActiveMasterWorker()
    {
        Serve((MasterJobSocialGetUserGroups job) => Post("GetGroups", Player, job));
        Serve((MasterJobSocialGetAllGroups job) => Post("FindGroups", Player, job));
        Serve((MasterJobSocialGetGroupUsers job) => Post("GetGroupUsers", Player, job));
        Serve((MasterJobSocialGroupRequests job) => Post("GroupRequest", Player, job));
        Serve((VellSelectGroupJob job) => Post("SelectGroup", Player, job));
        Serve((VellRequestToCreateGroupJob job) => Post("RequestToCreateGroup", Player, job));
        Serve((VellRequestToUpgradeGroupJob job) => Post("RequestToUpgradeGroup", Player, job));
        Serve((VellRequestToUpdateGroupJob job) => Post("RequestToUpdateGroupField", Player, job));
        Serve((VellRequestToFullUpdateGroupJob job) => Post("RequestGroupFullUpdate", Player, job));
        Serve((VellRequestToRemoveGroupJob job) => Post("RequestToRemoveGroup", Player, job));
        Serve((VellGetGroupUpgradeCostJob job) => Post("GetGroupUpgradeCost", Player, job));
        Serve((VellGetGroupUpdatesCostJob job) => Post("GetGroupUpdatesCost", Player, job));
    }
}
