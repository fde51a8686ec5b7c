namespace Tarnwick.Lobby;

/// <summary>Restarts the program when its data are no longer valid. Belongs to the process, because a restart ends all scenes.</summary>
public sealed class Restart
{
    /// <summary>Seconds in which a restart isn't repeated.</summary>
    const double Pause = 600;

    double lastTime = double.NegativeInfinity;

    /// <summary>Restarts; false if that was just tried without success.</summary>
    public bool Try()
    {
        var process = GameProcess.Current;
        if (lastTime + Pause > process.Time) return false;
        lastTime = process.Time;
        process.Scenes.Load("Restarter").Detach(this);
        return true;
    }
}
