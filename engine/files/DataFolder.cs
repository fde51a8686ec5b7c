namespace Tarnwick.Engine;

/// <summary>
/// Where a process keeps what shall outlive it: preferences, downloads, logs.
/// The program gives it one with <see cref="GameProcess.Use"/> before anything else.
/// </summary>
public sealed class DataFolder
{
    readonly Lazy<string> root;

    /// <summary>A folder that is gone when the program ends, for tests and trials.</summary>
    public DataFolder() => root = new(MakePassing);

    public DataFolder(string root)
    {
        this.root = new(Path.GetFullPath(root));
        Lasts = true;
    }

    public string Root => root.Value;

    public bool Lasts { get; }

    /// <summary>The folder that the player's system sets aside for a program.</summary>
    public static DataFolder Of(string program) => new(Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), program));

    /// <summary>The path of a file in it, whose own folder exists from then on.</summary>
    public string PathOf(string name)
    {
        var path = Path.Combine(Root, name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        return path;
    }

    static string MakePassing()
    {
        var folder = Directory.CreateTempSubdirectory(AppDomain.CurrentDomain.FriendlyName + "-").FullName;
        AppDomain.CurrentDomain.ProcessExit += (_, _) =>
        {
            try { Directory.Delete(folder, true); }
            catch (IOException) { }
        };
        return folder;
    }
}
