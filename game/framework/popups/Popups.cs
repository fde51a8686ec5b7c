namespace Tarnwick.Framework;

/// <summary>Messages, questions and offers by their names in `content/popups`.</summary>
public static class Popups
{
    /// <summary>Tells him something; a touch closes it.</summary>
    public static Task Tell(string group, string name, params string[] texts) =>
        MasterJobManager.DoJob(new MasterJobAddPopupMaster(group, name, PopupGroupName.Message, BackgroundButton: true, [], texts));

    /// <summary>Asks him something. An answer without an action only closes it, and so does a touch beside it.</summary>
    public static Task Ask(string group, string name, params Action?[] answers) =>
        MasterJobManager.DoJob(new MasterJobAddPopupMaster(group, name, PopupGroupName.Message, BackgroundButton: true, answers));

    /// <summary>Lists what can be done with whatever he has touched, beside it.</summary>
    /// <param name="about">The heading of the list; empty for the one of the data.</param>
    public static Task Offer(Widget touched, string group, string name, string about, params Action?[] actions)
    {
        var at = touched.Canvas?.ToScreen(touched.OnCanvas.Centre) ?? default;
        return MasterJobManager.DoJob(new MasterJobAddPopupMaster(
            group, name, PopupGroupName.ListBox, BackgroundButton: true, actions, [about],
            CustomDynamicData: [new("Position-x", at.X), new("Position-y", at.Y)]));
    }
}
