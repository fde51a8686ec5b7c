namespace Tarnwick.Backend;

/// <summary>Founds and changes groups, which the player pays for.</summary>
sealed class MasterWorkerSocialApiExtensions : VellMasterWorker
{
    public override void ActiveMasterWorker()
    {
        Serve((VellRequestToCreateGroupJob job) => Post("RequestToCreateGroup", Player, job));
        Serve((VellRequestToUpgradeGroupJob job) => Post("RequestToUpgradeGroup", Player, job));
        Serve((VellRequestToUpdateGroupJob job) => Post("RequestToUpdateGroupField", Player, job));
        Serve((VellRequestToFullUpdateGroupJob job) => Post("RequestGroupFullUpdate", Player, job));
        Serve((VellRequestToRemoveGroupJob job) => Post("RequestToRemoveGroup", Player, job));
        Serve((VellGetGroupUpgradeCostJob job) => Post("GetGroupUpgradeCost", Player, job));
        Serve((VellGetGroupUpdatesCostJob job) => Post("GetGroupUpdatesCost", Player, job));
    }
}
