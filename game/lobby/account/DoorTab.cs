namespace Tarnwick.Lobby.Account;

/// <summary>A tab whose request needs the key that came with the backend's last answer about this phone.</summary>
/// <param name="deviceStatusSync">Asks the backend again, and tells all tabs.</param>
public abstract class DoorTab(Func<Task> deviceStatusSync) : BaseAuthenticationTab
{
    protected DeviceStatusInfo Status { get; private set; } = new("", "");

    public override void SetDeviceStatusInfo(DeviceStatusInfo status) => Status = status;

    /// <summary>The key gets old while the player makes up his mind. With a new one it asks once more.</summary>
    protected async Task<T> Ask<T>(Func<string, Task<T>> request, Func<T, VellErrorCode> error)
    {
        var answer = await request(Status.RequestKey);
        if (error(answer) != VellErrorCode.AuthAccessDenied) return answer;
        await deviceStatusSync();
        return await request(Status.RequestKey);
    }
}
