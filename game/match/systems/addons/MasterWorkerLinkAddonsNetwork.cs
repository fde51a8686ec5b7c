/*
 * Turns add-on events of the match into messages for phones. Each callback picks the message type
 * and the audience, and the private Tell fills in name and instance id. BringUpToDate sends one
 * player the add-ons that he should already see.
 */
namespace Tarnwick.Match.Systems;

/// <summary>Tells news of an add-on to the players who see it.</summary>
public sealed class MasterWorkerLinkAddonsNetwork : MatchNews
{
    public required MasterWorkerAddons addons { get; init; }

    public void AddonAddedCallback(EventAddonAdded added) => Tell<MessageAddonAdded>(added.AudienceIds, added.RuntimeAddon);
    public void AddonRemovedCallback(EventAddonRemoved removed) => Tell<MessageAddonRemoved>(removed.RuntimeAddon.AudienceIds, removed.RuntimeAddon);
    public void AddonExecutedCallback(EventAddonExecuted run) => Tell<MessageAddonExecuted>(run.AudienceIds, run.RuntimeAddon);
    public void AddonUnExecutedCallback(EventAddonUnExecuted run) => Tell<MessageAddonUnExecuted>(run.AudienceIds, run.RuntimeAddon);

    /// <summary>
    /// The inner call passes a message, not an add-on, so it reaches the inherited Tell and not
    /// this one.
    /// </summary>
    void Tell<T>(string[] audience, RuntimeAddon addon) where T : AddonMessage, new() =>
        Tell(audience, new T { AddonName = addon.AddonName, InstanceId = addon.InstanceId });

    public override Task BringUpToDate(Player player)
    {
        // Reuses the added event with this player as its sole audience, so the others aren't told
        // twice.
        foreach (var addon in addons.GetAllActiveAddons().Where(addon => addon.AudienceIds.Contains(player.ConnectionId)))
            AddonAddedCallback(new(addon, [player.ConnectionId]));
        return Task.CompletedTask;
    }
}
