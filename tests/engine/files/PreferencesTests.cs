namespace Tarnwick.Tests.Engine;

public sealed class PreferencesTests : IDisposable
{
    readonly HandClock clock = new();
    readonly List<string> errors = [];
    readonly string folder = Directory.CreateTempSubdirectory("preferences-").FullName;

    string File => Path.Combine(folder, "preferences.json");

    public void Dispose() => Directory.Delete(folder, true);

    /// <summary>Starts the game again on the same phone.</summary>
    (GameProcess, Preferences) Start()
    {
        var process = new GameProcess("phone");
        process.Log.Written.Add(entry => errors.Add(entry.Text));
        process.Use(new DataFolder(folder));
        clock.Add(process);
        return (process, process.The<Preferences>());
    }

    [Fact]
    public void ValuesSurviveARestart()
    {
        var (process, preferences) = Start();
        process.Do(() =>
        {
            preferences.Set("AuthKey", "کلید \"1\"\n");
            preferences.Set("Music", 0);
            preferences.Set("X", -200.5f);
            preferences.Set("Gone", 1);
            preferences.Delete("Gone");
        });
        Assert.False(System.IO.File.Exists(File));
        clock.Run(1);
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, System.IO.File.GetUnixFileMode(File));

        (process, preferences) = Start();
        Assert.Equal(("کلید \"1\"\n", 0, -200.5f), (preferences.Get("AuthKey"), preferences.Get("Music", 1), preferences.Get("X", 200f)));
        Assert.Equal((false, 7, "none"), (preferences.Has("Gone"), preferences.Get("AuthKey", 7), preferences.Get("Gone", "none")));

        // Set too late for the timer, so the end of the game must save it.
        process.Do(preferences.DeleteAll);
        process.Do(() => preferences.Set("Last", 1));
        process.Quit();
        Clock.Drive(process);
        (_, preferences) = Start();
        Assert.Equal((false, true), (preferences.Has("Music"), preferences.Has("Last")));
        Assert.Empty(errors);
    }

    [Fact]
    public void ACrashWhileSavingLosesOnlyTheNewestChanges()
    {
        var (process, preferences) = Start();
        process.Do(() => preferences.Set("Gold", 5));
        clock.Run(1);
        System.IO.File.WriteAllText(File + ".new", """{ "Gold": "6", "Ge""");

        (process, preferences) = Start();
        Assert.Equal(5, preferences.Get("Gold", 0));
        process.Do(() => preferences.Set("Gold", 7));
        clock.Run(1);
        Assert.Equal(7, Start().Item2.Get("Gold", 0));
        Assert.False(System.IO.File.Exists(File + ".new"));
        Assert.Empty(errors);
    }

    [Fact]
    public void TwoProgramsWithTheSameFileKeepEachOthersChanges()
    {
        static string Longer(string? known, string by) => known is null ? by : $"{known},{by}";
        var (first, second) = (Start(), Start());
        first.Item1.Do(() =>
        {
            first.Item2.Set("Music", 0);
            first.Item2.Change("Payments", static known => Longer(known, "first"));
        });
        clock.Run(1);
        second.Item1.Do(() => second.Item2.Change("Payments", static known => Longer(known, "second")));
        clock.Run(1);
        Assert.Equal(0, Start().Item2.Get("Music", 1));
        first.Item1.Do(() => first.Item2.Change("Payments", static known => Longer(known, "third")));
        clock.Run(1);
        var third = Start().Item2;
        Assert.Equal((0, "first,second,third"), (third.Get("Music", 1), third.Get("Payments")));
        Assert.Empty(errors);
    }

    [Fact]
    public void AFailedSaveIsRepeatedLater()
    {
        var (process, preferences) = Start();
        // A folder in the temporary file's place makes writing fail.
        Directory.CreateDirectory(File + ".new");
        process.Do(() =>
        {
            preferences.Set("Gold", 5);
            Assert.False(preferences.Save());
        });
        clock.Run(1);
        Directory.Delete(File + ".new");
        clock.Run(15);
        Assert.Equal(5, Start().Item2.Get("Gold", 0));
    }

    [Theory]
    [InlineData("")]
    [InlineData("""{ "PlayerToken": "secret", "Ge""")]
    [InlineData("""["secret"]""")]
    public void ADamagedFileIsPutAsideWithoutLoggingItsContent(string damaged)
    {
        System.IO.File.WriteAllText(File, damaged);
        var (process, preferences) = Start();
        Assert.False(preferences.Has("PlayerToken"));
        process.Do(() => preferences.Set("Gold", 1));
        clock.Run(1);

        Assert.Equal(damaged, System.IO.File.ReadAllText(File + ".damaged"));
        Assert.Equal(1, Start().Item2.Get("Gold", 0));
        Assert.DoesNotContain("secret", Assert.Single(errors));
    }

    /// <summary>Another window may be replacing the file, or a virus scanner reading it. Taken for damage, it would cost a guest his account.</summary>
    [Fact]
    public void AHeldFileIsWaitedForAndNeverMoved()
    {
        System.IO.File.WriteAllText(File, """{ "AuthKey": "secret" }""");
        FileStream Hold() => new(File, FileMode.Open, FileAccess.ReadWrite, FileShare.None);
        using (Hold())
            Assert.Throws<HeldFileException>(() => Start());

        var held = Hold();
        var release = new Thread(() =>
        {
            Thread.Sleep(100);
            held.Dispose();
        });
        release.Start();
        Assert.Equal("secret", Start().Item2.Get("AuthKey"));
        release.Join();
        Assert.Empty(errors);
    }

    [Fact]
    public void AnUnwritableFolderIsReportedAndTheValuesStay()
    {
        System.IO.File.WriteAllText(Path.Combine(folder, "file"), "");
        var process = new GameProcess("phone");
        process.Log.Written.Add(entry => errors.Add(entry.Text));
        process.Use(new DataFolder(Path.Combine(folder, "file")));
        clock.Add(process);
        process.Do(() => process.The<Preferences>().Set("Gold", 1));
        clock.Run(1);
        Assert.Equal(1, process.The<Preferences>().Get("Gold", 0));
        Assert.StartsWith("The preferences can't be saved", Assert.Single(errors));
    }
}
