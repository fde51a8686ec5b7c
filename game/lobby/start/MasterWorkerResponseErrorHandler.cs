namespace Tarnwick.Lobby;

/// <summary>Starts the program anew when the backend no longer takes the player for who he was.</summary>
public sealed class MasterWorkerResponseErrorHandler : MasterWorkerAsync
{
    public override Task ActiveMasterWorker()
    {
        PostResponseExt.OnResponseErrorEvent.Add(OnResponseErrorCallback);
        return Task.CompletedTask;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        PostResponseExt.OnResponseErrorEvent.Remove(OnResponseErrorCallback);
    }

    void OnResponseErrorCallback(VellErrorCode code)
    {
        if (code != VellErrorCode.UnAuthenticated) return;
        VellApi.SetToken("");
        if (!Process.The<Restart>().Try()) Process.Log.Warning("Restart", "The backend still doesn't know the player.");
    }
}
