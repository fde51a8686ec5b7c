namespace Tarnwick.Framework;

/// <summary>Closes by itself, as after a touch on the background, once there was time to read it.</summary>
public sealed class PopupGroupHasTimer : PopupGroup
{
    const double TimeToNotice = 3, TimePerLetter = .05;

    double Time => TimeToNotice + texts.Where(static text => text.Active).Sum(static text => text.Text.Length) * TimePerLetter;

    protected override void OnEnabled() => Run(async me =>
    {
        await me.Seconds(Time);
        // Needed if a touch can't close it.
        await MasterJobManager.DoJob(new MasterJobHidePopup(groupName));
    });
}
