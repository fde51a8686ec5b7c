namespace Tarnwick.Tests.Framework;

public sealed class LoggingTests : IDisposable
{
    readonly GameProcess process = new("server", new DateTime(2030, 1, 2, 3, 4, 5));
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory();
    readonly List<string> heard = [];

    string Logs => Path.Combine(folder.FullName, "Match_Logs");

    public LoggingTests() => process.Use(new DataFolder(folder.FullName));

    public void Dispose() => folder.Delete(recursive: true);

    void Say()
    {
        process.Log.Written.Add(entry => heard.Add(entry.Text));
        process.Log.Info("Match", "begins");
        process.Log.Warning("Match", "drags on");
        process.Log.Error("Match", "breaks\n[here]");
    }

    [Theory]
    [InlineData("../../m-1_a.b", "Match_m-1_ab.log")]
    [InlineData("", "Match_Before-Deserialization-Match.log")]
    public void EachMatchHasALogFileWithoutWarnings(string matchId, string file)
    {
        process.Run(() => ErrorLogger.Setup(matchId));
        Say();
        Assert.Equal([Path.Combine(Logs, file)], Directory.GetFileSystemEntries(Logs));
        Assert.Equal(
            "[2030-01-02 03:04:05] Match: begins\n[2030-01-02 03:04:05] Match: breaks\n    [here]\n",
            File.ReadAllText(Path.Combine(Logs, file)));
    }

    [Theory]
    [InlineData("no folder")]
    [InlineData("full disk")]
    public void AnUnwritableLogFileStopsNothing(string trouble)
    {
        if (trouble == "no folder") File.WriteAllText(Logs, "");
        else File.CreateSymbolicLink(Path.Combine(Directory.CreateDirectory(Logs).FullName, "Match_m.log"), "/dev/full");
        process.Run(() => ErrorLogger.Setup("m"));
        Say();
        Assert.Equal(["begins", "drags on", "breaks\n[here]"], heard);
    }

    [Fact]
    public void AnErrorReportIsKeptUntilItIsSent()
    {
        var words = CrashLog.Listen(process);
        for (var i = 0; i < 20; i++) process.Log.Info("Step", $"[{i}]");
        words.Keep(new InvalidOperationException("Boom"));
        bool[] answers = [false, true, true];
        foreach (var answer in answers)
            words.Tell(text =>
            {
                heard.Add(text);
                return Task.FromResult(answer);
            }).Detach(this);
        Assert.Equal(2, heard.Count);
        Assert.All(heard, static text =>
        {
            Assert.Contains("Boom", text, StringComparison.Ordinal);
            Assert.Contains("[10]", text, StringComparison.Ordinal);
            Assert.DoesNotContain("[9]", text, StringComparison.Ordinal);
        });
    }

    /// <summary>Consoles stand still while text is selected in them.</summary>
    [Fact]
    public void AConsoleThatStandsStillStopsNobodyAndLosesNoCode()
    {
        var seen = new List<string>();
        using var goesOn = new ManualResetEventSlim();
        var printer = new LinePrinter(line =>
        {
            goesOn.Wait();
            seen.Add(line);
        }, most: 3);
        printer.Begin();
        for (var i = 1; i <= 5; i++) printer.Log($"log {i}");
        printer.Tell("code");
        Assert.Empty(seen);
        goesOn.Set();
        printer.Finish(TimeSpan.FromSeconds(10));
        printer.Log("log 6");
        printer.Finish(TimeSpan.FromSeconds(10));
        Assert.Equal(["log 1", "log 2", "log 3", "code", "(2 lines of the log were left out here.)", "log 6"], seen);
    }

    [Fact]
    public void OnlyTheSelectedDevelopersMessagesAreShown()
    {
        process.Log.Written.Add(entry => heard.Add(entry.Text));
        process.Run(() =>
        {
            GlobalLogger.LogError("Outfit", "unseen", Developer.Vemb);
            GlobalLogger.developer = Developer.Vemb;
            GlobalLogger.LogError("Outfit", "chosen", 7, Developer.Vemb);
            GlobalLogger.developer = Developer.All;
            GlobalLogger.DisableSpecificTag("Outfit");
            GlobalLogger.NormalLog("Outfit", "ignored", Developer.Vemb);
            GlobalLogger.LogWarning("outfit", "everybody's", Developer.Orlo);
            GlobalLogger.DeActive = true;
            GlobalLogger.LogError("outfit", "off", Developer.All);
        });
        Assert.Equal(["chosen\nType: 7", "everybody's"], heard);
    }
}
