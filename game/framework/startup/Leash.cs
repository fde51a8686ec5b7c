namespace Tarnwick.Framework;

/// <summary>Ends a program with its input, so that none is left when whoever has started it is killed.</summary>
public static class Leash
{
    /// <summary>Set for programs that are on it.</summary>
    public const string Name = "TARNWICK_ENDS_WITH_INPUT";

    public static void Hold(GameProcess process)
    {
        if (Environment.GetEnvironmentVariable(Name) is null) return;
        new Thread(() =>
        {
            while (Console.In.Read() >= 0) { }
            process.Post(_ => process.Quit(), null);
            // A program that hangs must go too.
            Thread.Sleep(TimeSpan.FromSeconds(5));
            Environment.Exit(1);
        }) { IsBackground = true }.Start();
    }
}
