namespace Tarnwick.Lobby;

/// <summary>What an error means to the player in a scene, and whether its makers hear of it.</summary>
/// <param name="message">What they are told.</param>
public sealed record ErrorHudInfo(
    EnumError enumError, string scene, bool showPopup = false, string popupGroup = "", string popupName = "",
    PopupGroupName popupType = PopupGroupName.Message, bool sendToServer = false, string message = "");

/// <summary>Does about an error what is written for it.</summary>
public sealed class MasterWorkerErrorHandler : MasterWorkerAsync
{
    /// <summary>The first that fits counts.</summary>
    public ErrorHudInfo[] errorsHud { get; init; } = DataFile.Read<ErrorHudInfo[]>("errors") ?? [];

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobError job) => Handle(job.EnumError).Detach(this));
        return Task.CompletedTask;
    }

    async Task Handle(EnumError code)
    {
        var scene = Process.Scenes.Active?.Name;
        if (Array.Find(errorsHud, info => info.enumError == code && info.scene == scene) is not { } info)
        {
            Process.Log.Error("Errors", $"Could not find errorHud: {code}");
            return;
        }
        if (info.showPopup)
            await MasterJobManager.DoJob(new MasterJobAddPopupMaster(info.popupGroup, info.popupName, info.popupType, BackgroundButton: true, []));
        if (info.sendToServer) await VellApi.SendErrorToServer(info.enumError, info.scene, info.message);
    }
}
