namespace Tarnwick.Match.Systems;

/// <summary>Repeats on a phone what the match server does with the add-ons that its player sees.</summary>
public sealed class MasterWorkerLinkAddons : MasterWorkerLink<MasterWorkerAddons>
{
    protected override void OnSetup()
    {
        MessageManager.SubscribeReusable<MessageAddonAdded>(this, told =>
        {
            if (Worker.FindAddon(told.AddonName) is null) Worker.AddAddon(told.AddonName).Detach(this);
        });
        MessageManager.SubscribeReusable<MessageAddonRemoved>(this, told => Worker.RemoveAddon(told.AddonName));
        MessageManager.SubscribeReusable<MessageAddonExecuted>(this, told => Worker.ExecuteAddon(told.AddonName));
        MessageManager.SubscribeReusable<MessageAddonUnExecuted>(this, told => Worker.UnExecuteAddon(told.AddonName));
    }
}
