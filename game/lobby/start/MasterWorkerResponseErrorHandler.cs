namespace Tarnwick.Lobby;

/// <summary>Starts the program anew when the backend no longer takes the player for who he was.</summary>
public sealed class MasterWorkerResponseErrorHandler : MasterWorkerAsync
{
    /// <summary>A restart that hasn't helped isn't repeated for so many seconds.</summary>
    const double Pause = 600;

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
        var restart = Process.The<Restart>();
        if (restart.At + Pause > Process.Time)
        {
            Process.Log.Warning("Restart", "The backend still doesn't know the player.");
            return;
        }
        restart.At = Process.Time;
        Process.Scenes.Load("Restarter").Detach(this);
    }

    /// <summary>Belongs to the process: nothing of a scene outlives a restart.</summary>
    sealed class Restart
    {
        public double At { get; set; } = double.NegativeInfinity;
    }
}
