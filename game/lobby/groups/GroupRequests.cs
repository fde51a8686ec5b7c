namespace Tarnwick.Lobby;

/// <summary>Requests about groups and their members. The services tell all members of changes.</summary>
public sealed class GroupRequests
{
    /// <summary>Refusals of requests about groups.</summary>
    static readonly Dictionary<VellErrorCode, Refusal> refusals = new()
    {
        [VellErrorCode.Social_GroupNameIsNotUniq] = SocialPopup("Error_Create_Group_Duplicate_Name"),
        [VellErrorCode.GroupIsMaxLevelMember] = SocialPopup("GroupIsFull"),
        [VellErrorCode.LimitedMaxGroupCount] = SocialPopup("LimitedMaxGroupCount"),
        [VellErrorCode.AccessDenied] = SocialPopup("GroupClosedToYou"),
        [VellErrorCode.TryLater] = SocialPopup("TooFast"),
    };

    readonly Component owner;
    readonly UiContentUpgradeGroup offer;
    readonly Errand errand = new(static error =>
    {
        if (error == VellErrorCode.CurrencyIsNotEnough) MasterWorkerShortage.Tell(isGold: false).Detach(nameof(GroupRequests));
        else Refusal.Of(error, refusals).Tell();
    });

    /// <summary>Requests to join are limited for a day, all others for moments.</summary>
    readonly Errand joining = new(new Dictionary<VellErrorCode, Refusal>(refusals) { [VellErrorCode.TryLater] = SocialPopup("TooManyGroups") });

    /// <param name="offer">Shows what a group's next level brings.</param>
    public GroupRequests(UiContentUpgradeGroup offer, Component owner) => (this.offer, this.owner) = (offer, owner);

    /// <summary>Called when the player has closed his group.</summary>
    public Action? Closed { get; set; }

    static Refusal SocialPopup(string popup) => new(popup) { Group = "Social" };
    static string Me => VellApi.UniqueId;

    /// <returns>Whether it succeeded.</returns>
    public Task<bool> Run<T>(Func<Task<T>> request) where T : struct, IVellAnswer => errand.Run(owner, request);

    public async Task Join(string group)
    {
        if (!await new Gates(FeatureName.NONE, ReportJobName.LIMIT_SEND_JOIN_GROUP_REQUEST).Pass()) return;
        if (await joining.Run(owner, () => VellApi.GroupRequest("Join", group))) EventTracerExtensions.AddEvent("Request join a new Group");
    }

    /// <summary>Leaves a group, or withdraws the request to join it.</summary>
    public async Task Leave(string group)
    {
        if (await Run(() => VellApi.GroupRequest("Leave", group))) EventTracerExtensions.AddEvent("Request leave a Group");
    }

    public async Task Destroy(string group)
    {
        if (!await Run(() => VellApi.RequestToRemoveGroup(Me, group))) return;
        EventTracerExtensions.AddEvent("delete a group");
        Closed?.Invoke();
    }

    /// <param name="request">See <see cref="VellApi.GroupRequest"/>.</param>
    public void Decide(string request, string group, string who) => Run(() => VellApi.GroupRequest(request, group, who)).Detach(owner);

    /// <summary>Lists what the player can do about a member, or about somebody who asks to join.</summary>
    public void Offer(Widget place, ApiSocialGroup group, EnumGroupStat mine, GroupUser member)
    {
        var (suffix, requests) = (mine, member.Stat) switch
        {
            (EnumGroupStat.SuperAdmin, EnumGroupStat.Member) => ("-Member", (string[])["Promote", "Ban", "Kick"]),
            (EnumGroupStat.SuperAdmin, EnumGroupStat.Admin) => ("-Admin", ["Demote", "Ban", "Kick"]),
            (mine: <= EnumGroupStat.Admin, EnumGroupStat.JoinRequest) => ("", ["Ban", "Reject"]),
            (EnumGroupStat.Admin, EnumGroupStat.SuperAdmin or EnumGroupStat.Admin) => ("-Admin", []),
            (EnumGroupStat.Admin, _) => ("-Member", ["Ban", "Kick"]),
            _ => ("", []),
        };
        Popups.Offer(place, "Social", $"Group-Members-{mine}{suffix}", member.DisplayName,
        [
            () => OtherPlayer.ShowProfile(member.UniqueId).Detach(owner),
                .. requests.Select(request => (Action)(() => Decide(request, group.Id, member.UniqueId))),
        ]).Detach(owner);
    }

    /// <summary>Shows what the next level costs and brings, if there is one.</summary>
    public async Task OfferUpgrade(ApiSocialGroup group)
    {
        if (await errand.Ask(owner, () => VellApi.GetGroupUpgradeCost(Me, group.Id, group.Level)) is not { Success: true, CostData: { } cost }) return;
        if (cost.CurrentGroupLevel >= cost.NextGroupLevel)
        {
            await Popups.Tell("Social", "GroupIsMaxLevelMember");
            return;
        }
        offer.ShowCost(group, cost, () => Upgrade(group.Id, cost).Detach(owner));
    }

    async Task Upgrade(string group, GroupUpgradeCostInfo bought)
    {
        var isDone = await Run(() => VellApi.RequestToUpgradeGroup(Me, group, bought.CurrentGroupLevel));
        if (!isDone) return;
        await MasterBroadcast.Broadcast(new SocialGroupUpdatedEvent());
        EventTracerExtensions.AddEvent("Upgrade Group", "Level", bought.NextGroupLevel);
        await Popups.Tell("Social", "GroupUpgradedSuccessfully");
        offer.Hide();
    }
}
