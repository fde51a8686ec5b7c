namespace Tarnwick.Lobby;

/// <summary>Begins the program anew, when what it holds is no longer true. It belongs to the process: nothing of a scene outlives a restart.</summary>
public sealed class Restart
{
    /// <summary>A restart that hasn't helped isn't repeated for so many seconds.</summary>
    const double Pause = 600;

    double at = double.NegativeInfinity;

    /// <summary>False when it has just been tried in vain.</summary>
    public bool Try()
    {
        var process = GameProcess.Current;
        if (at + Pause > process.Time) return false;
        at = process.Time;
        process.Scenes.Load("Restarter").Detach(this);
        return true;
    }
}
