namespace Tarnwick.Match.Net;

/// <summary>
/// Watches who comes to a match server and who goes: nobody stays who doesn't say who he is, and the server ends when nobody needs it
/// any longer.
/// </summary>
sealed class Doorkeeper(NetworkTransportUdp transport)
{
    /// <summary>Seconds that a phone has to introduce itself, the first of all to come, and those who are gone to come back.</summary>
    const double Introduction = 5, FirstOne = 70, Return = 180;

    readonly Dictionary<int, double> strangers = [];
    readonly Dictionary<string, double> lost = [];

    static GameProcess Process => GameProcess.Current;

    /// <summary>How many were cut off a short while ago, and may come back.</summary>
    public int Awaited => lost.Values.Count(static since => Process.Time - since < Return);

    public void Come(int peer) => strangers[peer] = Process.Time;

    public void Admit(int peer, string player)
    {
        strangers.Remove(peer);
        lost.Remove(player);
    }

    /// <summary>A line is dead that nobody has closed.</summary>
    public void Lose(string player) => lost[player] = Process.Time;

    public void Go(int peer) => strangers.Remove(peer);

    /// <summary>Ends the process when everybody stays away.</summary>
    /// <param name="present">The admitted phones.</param>
    public async Task Watch(Routine me, Func<int> present)
    {
        var (since, patience) = (Process.Time, FirstOne);
        for (; Process.Time - since < patience; await me.Seconds(1))
        {
            foreach (var (peer, came) in strangers.ToArray())
                if (Process.Time - came >= Introduction) transport.Disconnect(peer);
            if (present() > 0) (since, patience) = (Process.Time, Return);
        }
        Process.Log.Warning("Empty Match", "Nobody is here; the server ends.");
        Process.Quit();
    }
}
