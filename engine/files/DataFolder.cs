namespace Tarnwick.Engine;

/// <summary>Where a process stores lasting files: preferences, downloads, logs. Set it with <see cref="GameProcess.Use"/> before anything else.</summary>
public sealed class DataFolder
{
    readonly Lazy<string> root;

    /// <summary>A temporary folder for tests, deleted when the program ends.</summary>
    public DataFolder() => root = new(MakePassing);

    public DataFolder(string root)
    {
        this.root = new(Path.GetFullPath(root));
        Lasts = true;
    }

    public string Root => root.Value;

    public bool Lasts { get; }

    /// <summary>The system's folder for a program's data.</summary>
    public static DataFolder Of(string program) => new(Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), program));

    /// <summary>The path of a file in this folder. Creates the subfolder if necessary.</summary>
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
