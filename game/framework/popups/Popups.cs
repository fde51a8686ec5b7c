namespace Tarnwick.Framework;

/// <summary>Shows messages, questions and lists by their names in `content/popups`.</summary>
public static class Popups
{
    /// <summary>Shows a message, which a touch closes.</summary>
    public static Task Tell(string group, string name, params string[] texts) =>
        MasterJobManager.DoJob(new MasterJobAddPopupMaster(group, name, PopupGroupName.Message, BackgroundButton: true, [], texts));

    /// <summary>Asks a question. An answer without an action only closes it, like a touch beside it.</summary>
    public static Task Ask(string group, string name, params Action?[] answers) =>
        MasterJobManager.DoJob(new MasterJobAddPopupMaster(group, name, PopupGroupName.Message, BackgroundButton: true, answers));

    /// <summary>Shows a list of actions beside the touched widget.</summary>
    /// <param name="about">Heading of the list; empty for the one from the content.</param>
    public static Task Offer(Widget touched, string group, string name, string about, params Action?[] actions)
    {
        var at = touched.Canvas?.ToScreen(touched.OnCanvas.Centre) ?? default;
        return MasterJobManager.DoJob(new MasterJobAddPopupMaster(
            group, name, PopupGroupName.ListBox, BackgroundButton: true, actions, [about],
            CustomDynamicData: [new("Position-x", at.X), new("Position-y", at.Y)]));
    }
}
