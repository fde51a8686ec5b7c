namespace Tarnwick.Framework;

/// <summary>Closes by itself, as if the player had touched the background, once its text can have been read.</summary>
public sealed class PopupGroupHasTimer : PopupGroup
{
    const double Notice = 3, Letter = .05;

    double Time => Notice + texts.Where(static text => text.Active).Sum(static text => text.Text.Length) * Letter;

    protected override void OnEnabled() => Run(async me =>
    {
        await me.Seconds(Time);
        // Also where no touch may close it.
        await MasterJobManager.DoJob(new MasterJobHidePopup(groupName));
    });
}
