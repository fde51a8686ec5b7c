namespace Tarnwick.Framework;

/// <summary>Closes an invitation that isn't answered in time.</summary>
public sealed class PopupGroupInviteRequest : PopupGroup
{
    protected override void OnEnabled()
    {
        if (CustomDynamicDataHandler is not { } data || !data.GetValue("CloseTime", out var time)) return;
        Run(async me =>
        {
            await me.Seconds(time.floatValue);
            await MasterJobManager.DoJob(new MasterJobHidePopup(groupName));
        });
    }
}
