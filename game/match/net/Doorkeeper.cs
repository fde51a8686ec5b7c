namespace Tarnwick.Match.Net;

/// <summary>Closes connections that don't say who they are, and ends the match server when nobody needs it any more.</summary>
sealed class Doorkeeper(NetworkTransportUdp transport)
{
    /// <summary>Seconds for a phone to introduce itself, for the first phone to join, and for lost phones to return.</summary>
    const double Introduction = 5, FirstOne = 70, Return = 180;

    readonly Dictionary<int, double> strangers = [];
    readonly Dictionary<string, double> lost = [];

    static GameProcess Process => GameProcess.Current;

    /// <summary>Number of players who lost their connection recently and may return.</summary>
    public int Awaited => lost.Values.Count(static since => Process.Time - since < Return);

    public void AddStranger(int peer) => strangers[peer] = Process.Time;

    public void Admit(int peer, string player)
    {
        strangers.Remove(peer);
        lost.Remove(player);
    }

    /// <summary>Called when a connection is lost without having been closed.</summary>
    public void Lose(string player) => lost[player] = Process.Time;

    public void RemoveStranger(int peer) => strangers.Remove(peer);

    /// <summary>Ends the process when nobody joins or returns.</summary>
    /// <param name="present">Number of admitted phones.</param>
    public async Task Watch(Routine me, Func<int> present)
    {
        var (since, limit) = (Process.Time, FirstOne);
        do
        {
            await me.Seconds(1);
            foreach (var (peer, came) in strangers.ToArray())
                if (Process.Time - came >= Introduction) transport.Disconnect(peer);
            // Asked before the time is looked at, because the computer may have slept, and its phones with it.
            if (present() > 0) (since, limit) = (Process.Time, Return);
        }
        while (Process.Time - since < limit);
        Process.Log.Warning("Empty Match", "Nobody is connected, so the server ends.");
        Process.Quit();
    }
}
