namespace Tarnwick.Lobby;

/// <summary>What the player is told and asked, by the names that `content/popups` has for it.</summary>
public static class Popups
{
    /// <summary>Tells him something; a touch closes it.</summary>
    public static Task Tell(string group, string name, params string[] texts) =>
        MasterJobManager.DoJob(new MasterJobAddPopupMaster(group, name, PopupGroupName.Message, BackgroundButton: true, [], texts));

    /// <summary>Asks him something. An answer without an action only closes it, and so does a touch beside it.</summary>
    public static Task Ask(string group, string name, params Action?[] answers) =>
        MasterJobManager.DoJob(new MasterJobAddPopupMaster(group, name, PopupGroupName.Message, BackgroundButton: true, answers));
}
