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

    /// <summary>Whether it is also played with strangers.</summary>
    public bool isForStrangers { get; init; }

    /// <summary>All setups, in the order in which players choose.</summary>
    public static IReadOnlyList<SetupInfoDisplayHud> All => GameProcess.Current.The<Known>().Setups;

    /// <summary>The setups that can be played.</summary>
    public static IEnumerable<SetupInfoDisplayHud> Played => All.Where(static setup => setup.Scene.Length > 0);

    /// <summary>The first setup if the id is unknown.</summary>
    public static SetupInfoDisplayHud Of(string id) => All.LastOrDefault(setup => setup.Is(id)) ?? All[0];

    /// <summary>
    /// The variant for a deck: one that has all of its roles, or at least most. If several do, the deck's own variant is used, then that of an equal built-in
    /// deck, then the player's choice.
    /// </summary>
    public static SetupInfoDisplayHud Of(DeckInformation deck, string wish = "") => Played
        .OrderByDescending(setup => deck.Roles.Count(setup.Roles.Contains))
        .ThenByDescending(setup => setup.Is(deck.Setup)).ThenByDescending(setup => setup.Decks.Any(own => own.Name == deck.Name))
            .ThenByDescending(setup => setup.Is(wish)).First();

    public bool Is(string other) => id.Equals(other, StringComparison.OrdinalIgnoreCase);

    /// <summary>The setup's name in matches; empty while it can't be played.</summary>
    public string Scene => field ??= Content.Names("setups", ".json").FirstOrDefault(Is) ?? "";

    /// <summary>The built-in decks, the smallest first.</summary>
    public IReadOnlyList<DeckInformation> Decks => field ??= Scene.Length > 0 ? DataFile.Read<DeckInformation[]>($"decks/{Scene}") ?? [] : [];

    /// <summary>Roles that can be dealt, without the moderator's and the one that players only get by negotiation.</summary>
    public IReadOnlyList<CharacterNames> Roles => field ??=
    [
        .. (Scene.Length > 0 ? DataFile.Read<SetupInformation>($"setups/{Scene}")?.roles : null)?
            .Where(static role => role is not (CharacterNames.WatchMan or CharacterNames.Negotiated)) ?? [],
    ];

    /// <summary>Ids of the add-ons that its built-in decks use.</summary>
    public IReadOnlyList<string> Addons => field ??= [.. Decks.SelectMany(static deck => deck.Addons).Select(static addon => addon.Id).Distinct()];

    sealed class Known
    {
        public IReadOnlyList<SetupInfoDisplayHud> Setups { get; } = DataFile.Read<SetupInfoDisplayHud[]>("setups") ?? [];
    }
}
