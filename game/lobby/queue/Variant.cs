namespace Tarnwick.Lobby;

/// <summary>A variant of the game that strangers play together.</summary>
/// <param name="Setup">By which the services know it.</param>
/// <param name="Promise">What awaits the player there, in a few words.</param>
public sealed record Variant(string Setup, string Name, string Promise)
{
    const string Key = "Variant";

    /// <summary>The usual one first.</summary>
    public static IReadOnlyList<Variant> All =>
    [
        .. SetupInfoDisplayHud.Played.Where(static setup => setup.isForStrangers)
            .Select(static setup => new Variant(setup.Scene, setup.displayName.GetText(), setup.description.GetText())),
    ];

    /// <summary>The one that the player sits down to. His phone remembers it.</summary>
    public static Variant Chosen
    {
        get
        {
            var all = All;
            return all.FirstOrDefault(static variant => variant.Setup == GameProcess.Current.The<Preferences>().Get(Key)) ?? all[0];
        }
        set => GameProcess.Current.The<Preferences>().Set(Key, value.Setup);
    }
}
