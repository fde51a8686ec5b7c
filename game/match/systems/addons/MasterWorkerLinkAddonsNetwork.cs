namespace Tarnwick.Match.Systems;

/// <summary>Tells of each add-on those who see it.</summary>
public sealed class MasterWorkerLinkAddonsNetwork : MatchNews
{
    public required MasterWorkerAddons addons { get; init; }

    public void AddonAddedCallback(EventAddonAdded added) => Tell(added.AudienceIds, new MessageAddonAdded { AddonName = added.RuntimeAddon.AddonName });
    public void AddonRemovedCallback(EventAddonRemoved removed) =>
        Tell(removed.RuntimeAddon.AudienceIds, new MessageAddonRemoved { AddonName = removed.RuntimeAddon.AddonName });
    public void AddonExecutedCallback(EventAddonExecuted run) => Tell(run.AudienceIds, new MessageAddonExecuted { AddonName = run.RuntimeAddon.AddonName });
    public void AddonUnExecutedCallback(EventAddonUnExecuted run) =>
        Tell(run.AudienceIds, new MessageAddonUnExecuted { AddonName = run.RuntimeAddon.AddonName });

    public override Task BringUpToDate(Player player)
    {
        foreach (var addon in addons.GetAllActiveAddons().Where(addon => addon.AudienceIds.Contains(player.ConnectionId)))
            AddonAddedCallback(new(addon, [player.ConnectionId]));
        return Task.CompletedTask;
    }
}
