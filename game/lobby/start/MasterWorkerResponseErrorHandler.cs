namespace Tarnwick.Lobby;

/// <summary>Restarts the program when the backend no longer accepts the player's identity.</summary>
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
