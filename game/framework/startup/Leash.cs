namespace Tarnwick.Framework;

/// <summary>Ends a program together with its standard input, so that it doesn't survive if the program that started it is killed.</summary>
public static class Leash
{
    /// <summary>Environment variable for programs that must end in this way.</summary>
    public const string Name = "TARNWICK_ENDS_WITH_INPUT";

    public static void Hold(GameProcess process)
    {
        if (Environment.GetEnvironmentVariable(Name) is null) return;
        new Thread(() =>
        {
            while (Console.In.Read() >= 0) { }
            process.Post(_ => process.Quit(), null);
            // Ends even a program that hangs.
            Thread.Sleep(TimeSpan.FromSeconds(5));
            Environment.Exit(1);
        })
        {
            IsBackground = true,
        }.Start();
    }
}
