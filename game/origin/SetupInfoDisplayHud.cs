namespace Tarnwick.Origin;

/// <summary>A variant of the game, as players choose it.</summary>
public sealed record SetupInfoDisplayHud
{
    /// <summary>The setup's id in lobbies. Content may write it with other capitals.</summary>
    public required string id { get; init; }
    public required MlText displayName { get; init; }

    /// <summary>A few words about the setup.</summary>
    public required MlText description { get; init; }
    public required VellResourcesImage icon { get; init; }

    /// <summary>Whether strangers play it with each other, too.</summary>
    public bool isForStrangers { get; init; }

    /// <summary>All setups, in the order in which players choose.</summary>
    public static IReadOnlyList<SetupInfoDisplayHud> All => GameProcess.Current.The<Known>().Setups;

    /// <summary>The setups that can be played.</summary>
    public static IEnumerable<SetupInfoDisplayHud> Played => All.Where(static setup => setup.Scene.Length > 0);

    /// <summary>The first for an id that nobody knows.</summary>
    public static SetupInfoDisplayHud Of(string id) => All.LastOrDefault(setup => setup.Is(id)) ?? All[0];

    /// <summary>
    /// The one in which a deck is played. It deals all roles, or at least the most. Where some share their roles, the deck names one, or is
    /// the house's own for one; else the wish counts.
    /// </summary>
    public static SetupInfoDisplayHud Of(DeckInformation deck, string wish = "") => Played
        .OrderByDescending(setup => deck.Roles.Count(setup.Roles.Contains))
        .ThenByDescending(setup => setup.Is(deck.Setup)).ThenByDescending(setup => setup.Decks.Any(own => own.Name == deck.Name))
            .ThenByDescending(setup => setup.Is(wish)).First();

    public bool Is(string other) => id.Equals(other, StringComparison.OrdinalIgnoreCase);

    /// <summary>The setup's name in matches; empty while it can't be played.</summary>
    public string Scene => field ??= Content.Names("setups", ".json").FirstOrDefault(Is) ?? "";

    /// <summary>The decks that the house has for it, from the shortest on.</summary>
    public IReadOnlyList<DeckInformation> Decks => field ??= Scene.Length > 0 ? DataFile.Read<DeckInformation[]>($"decks/{Scene}") ?? [] : [];

    /// <summary>The roles that can be dealt. A moderator brings his own, and bought ones come later.</summary>
    public IReadOnlyList<CharacterNames> Roles => field ??=
    [
        .. (Scene.Length > 0 ? DataFile.Read<SetupInformation>($"setups/{Scene}")?.roles : null)?
            .Where(static role => role is not (CharacterNames.WatchMan or CharacterNames.Negotiated)) ?? [],
    ];

    /// <summary>The ids of the extra rules with which it can be played: those that the house plays itself.</summary>
    public IReadOnlyList<string> Addons => field ??= [.. Decks.SelectMany(static deck => deck.Addons).Select(static addon => addon.Id).Distinct()];

    sealed class Known
    {
        public IReadOnlyList<SetupInfoDisplayHud> Setups { get; } = DataFile.Read<SetupInfoDisplayHud[]>("setups") ?? [];
    }
}
