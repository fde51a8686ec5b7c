using System.Globalization;

namespace Tarnwick.Lobby;

/// <summary>For developers: lets a phone start again as a new player.</summary>
public sealed class MasterWorkerTestLobbyHud : MasterWorkerAsync
{
    public override Task ActiveMasterWorker() => Task.CompletedTask;

    public void ForgetAccount() => LogResult("ForgettingAccount", async () => (await VellApi.ForgetAccount()).Success).Detach(this);

    public void DeActiveDeviceOnAccount() =>
        LogResult("DeActiveDeviceOnAccount", async () => (await VellApi.DeActiveDeviceOnAccount()).Success).Detach(this);

    /// <summary>Gives this phone a random player's id and name, to test with several on one machine, or gives it back its own.</summary>
    public static void UseRandomUniqId(bool isOn)
    {
        const string ownId = "TempUniqId";
        var known = PublicData.Instance.dataHandler;
        if (isOn)
        {
            if (known.Find(PublicDataKeys.UniqId) is not null && known.Find(ownId) is null) known.Add(ownId, known.Text(PublicDataKeys.UniqId));
            known.Add(PublicDataKeys.UniqId, Process.Random.Next(999999).ToString(CultureInfo.InvariantCulture));
            known.Add(PublicDataKeys.DisplayName, $"TempName - {Process.Random.Next(999)}");
        }
        else if (known.Find(ownId) is not null) known.Add(PublicDataKeys.UniqId, known.Text(ownId));
        Process.Log.Info("UniqId", known.Text(PublicDataKeys.UniqId));
    }

    static async Task LogResult(string what, Func<Task<bool>> succeeds) =>
        await MasterJobManager.DoJob(new MasterJobAddPopupMaster(
            "Lobby", what + (await succeeds() ? "Success" : "Failed"), PopupGroupName.Message, BackgroundButton: true, []));
}
