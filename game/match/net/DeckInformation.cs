using System.Text.Json;

namespace Tarnwick.Match.Net;

/// <summary>The roles dealt in a match, its settings and its add-ons.</summary>
public sealed record DeckInformation(string Name, CharacterNames[] Roles, DeckInformationSettings Settings, DeckInformationAddon[] Addons)
{
    /// <summary>Share of the scenario's times that a match with this deck needs for everything except speaking.</summary>
    public float Pace { get; init; } = 1;

    /// <summary>Whether the player whom the Mafia's negotiator wants to win over is asked, and may refuse.</summary>
    public bool OffersCanBeRefused { get; init; }

    /// <summary>Whether players vote on each report. Everybody then learns who has reported whom.</summary>
    public bool ReportsAreVotedOn { get; init; }

    /// <summary>The variant of the game for which a player made the deck. Empty for the game's own decks, which are known by name.</summary>
    public string Setup { get; init; } = "";

    /// <summary>Reads a deck from a lobby or a match description. Missing entries are empty or get their usual values.</summary>
    /// <param name="asKept">Keeps empty settings as they are, for the deck's editor.</param>
    public static DeckInformation Read(string json, bool asKept = false)
    {
        var deck = JsonSerializer.Deserialize<DeckInformation>(json) ?? throw new JsonException("There is no deck.");
        return deck with
        {
            Name = deck.Name ?? "",
            Roles = deck.Roles ?? [],
            Addons = deck.Addons ?? [],
            Setup = deck.Setup ?? "",
            Settings = !asKept && DeckInformationUtility.IsDeckSettingEmpty(deck.Settings) ? DeckInformationSettings.Create() : deck.Settings,
        };
    }

    /// <summary>Null for an unreadable deck: players make them.</summary>
    public static DeckInformation? TryRead(string json, bool asKept = false)
    {
        try { return Read(json, asKept); }
        catch (JsonException) { return null; }
    }

    public string Write() => JsonSerializer.Serialize(this);

    /// <summary>A copy with the other deck's times.</summary>
    public DeckInformation WithTimesOf(DeckInformation other) => this with { Settings = other.Settings, Pace = other.Pace };
}

/// <summary>Times in seconds, votes as fractions of one.</summary>
public readonly record struct DeckInformationSettings(
    int SpeakingHeadType, int SpeakTime, int NighPhaseTime, float DefenceVotePercent, float ExitVotePercent)
{
    public static DeckInformationSettings Create() => new(1, 30, 20, 0.4f, 0.5f);
}

public readonly record struct DeckInformationAddon(string Id, string Setting);

public static class DeckInformationUtility
{
    /// <summary>If all settings are empty, the usual ones are used instead.</summary>
    public static bool IsDeckSettingEmpty(DeckInformationSettings settings) =>
        settings.SpeakTime < 1 || settings.DefenceVotePercent <= 0 || settings.ExitVotePercent <= 0;
}
