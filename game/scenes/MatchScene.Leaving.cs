namespace Tarnwick.Scenes;

// Leaving before the end of a match.
public sealed partial class MatchScene
{
    readonly MasterWorkerPlayerLeaveController leavers = new()
    {
        Links = [new MasterWorkerLinkPlayerLeaveController()],
        kickReasons =
        [
            new(LeaveReasons.Moderator, "به تصمیم ناظر"), new(LeaveReasons.TimeIsUp, "غیبت طولانی"), new(LeaveReasons.Idle, "بازی نکردن"),
        ],
    };
    readonly MasterWorkerSafeToLeave safeToLeave = new() { Links = [new MasterWorkerLinkSafeToLeave()] };
    readonly MasterWorkerLinkPlayerLeaveControllerNetwork leaveNetwork = new();
    readonly MasterWorkerLinkSafeToLeaveNetwork safeToLeaveNetwork = new();

    void BindLeaving()
    {
        // The list of players who have left must be up to date before others ask for it.
        leavers.disconnectedPlayersChangedEvent.Add(playersLink.DisconnectedPlayersCallback);
        leavers.disconnectedPlayersChangedEvent.Add(leaveNetwork.DisconnectedPlayersCallback);
        idleRecords.onAFKDetectedEvent.Add(leavers.AFKDetected);
        safeToLeave.safeToLeaveGameEvent.Add(safeToLeaveNetwork.SafeToLeaveCallback);
    }
}
