using System.Runtime.InteropServices;

namespace Tarnwick.App;

/// <summary>The console that Windows opens beside the game's window.</summary>
static class PlayersConsole
{
    /// <summary>Closes it if it was opened for this program alone, because whoever closed it would end his game. Must come before anything is printed.</summary>
    public static void Close()
    {
        if (OperatingSystem.IsWindows() && GetConsoleProcessList(new uint[2], 2) == 1) FreeConsole();
    }

    [DllImport("kernel32")]
    static extern uint GetConsoleProcessList(uint[] programs, uint length);

    [DllImport("kernel32")]
    static extern bool FreeConsole();
}
