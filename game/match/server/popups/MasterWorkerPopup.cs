namespace Tarnwick.Match.Server;

/// <summary>Brings the match's announcements to the players.</summary>
public sealed class MasterWorkerPopup : MasterWorkerNetworked
{
    public readonly MasterWorkerEvent<CreateCustomPopupEvent> onCreateCustomPopupEvent = new();
    public readonly MasterWorkerEvent<CreateCustomPopupForPlayerEvent> onCreateCustomPopupForPlayerEvent = new();
}
