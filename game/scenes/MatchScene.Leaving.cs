namespace Tarnwick.Scenes;

// Who goes from the match before its end, and who may.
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
        // Who counts is known before anybody asks.
        leavers.disconnectedPlayersChangedEvent.Add(playersLink.DisconnectedPlayersCallback);
        leavers.disconnectedPlayersChangedEvent.Add(leaveNetwork.DisconnectedPlayersCallback);
        idleRecords.onAFKDetectedEvent.Add(leavers.AFKDetected);
        safeToLeave.safeToLeaveGameEvent.Add(safeToLeaveNetwork.SafeToLeaveCallback);
    }
}
