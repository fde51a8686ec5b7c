namespace Tarnwick.Lobby;

/// <summary>Lets whoever tries the program out come to it as a new player.</summary>
public sealed class MasterWorkerTestLobbyHud : MasterWorkerAsync
{
    public override Task ActiveMasterWorker() => Task.CompletedTask;

    public void ForgetAccount() => Tell("ForgettingAccount", async () => (await VellApi.ForgetAccount()).Success).Detach(this);

    public void DeActiveDeviceOnAccount() =>
        Tell("DeActiveDeviceOnAccount", async () => (await VellApi.DeActiveDeviceOnAccount()).Success).Detach(this);

    static async Task Tell(string what, Func<Task<bool>> succeeds) =>
        await MasterJobManager.DoJob(new MasterJobAddPopupMaster(
            "Lobby", what + (await succeeds() ? "Success" : "Failed"), PopupGroupName.Message, BackgroundButton: true, []));
}
