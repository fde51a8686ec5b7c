namespace Tarnwick.Lobby;

/// <summary>A variant that can be played with strangers.</summary>
/// <param name="Setup">Its id at the services.</param>
/// <param name="Promise">A short description for players.</param>
public sealed record Variant(string Setup, string Name, string Promise)
{
    const string Key = "Variant";

    /// <summary>All variants, the default first.</summary>
    public static IReadOnlyList<Variant> All =>
    [
        .. SetupInfoDisplayHud.Played.Where(static setup => setup.isForStrangers)
            .Select(static setup => new Variant(setup.Scene, setup.displayName.GetText(), setup.description.GetText())),
    ];

    /// <summary>The variant that the player chose last. His phone remembers it.</summary>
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
