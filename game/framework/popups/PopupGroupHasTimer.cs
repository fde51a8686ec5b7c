namespace Tarnwick.Framework;

/// <summary>Closes by itself, as after a touch on the background, once there was time to read it.</summary>
public sealed class PopupGroupHasTimer : PopupGroup
{
    const double Notice = 3, Letter = .05;

    double Time => Notice + texts.Where(static text => text.Active).Sum(static text => text.Text.Length) * Letter;

    protected override void OnEnabled() => Run(async me =>
    {
        await me.Seconds(Time);
        // Needed if a touch can't close it.
        await MasterJobManager.DoJob(new MasterJobHidePopup(groupName));
    });
}
