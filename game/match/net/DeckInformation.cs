using System.Text.Json;

namespace Tarnwick.Match.Net;

/// <summary>The roles dealt in a match, its settings and its add-ons.</summary>
public sealed record DeckInformation(string Name, CharacterNames[] Roles, DeckInformationSettings Settings, DeckInformationAddon[] Addons)
{
    /// <summary>How much a match with this deck needs of the time that its scenario gives to everything but speaking.</summary>
    public float Pace { get; init; } = 1;

    /// <summary>Whoever the Mafia's negotiator wants to win over is asked, and may refuse.</summary>
    public bool OffersCanBeRefused { get; init; }

    /// <summary>The table votes on each report, so everybody learns who has reported whom.</summary>
    public bool ReportsAreVotedOn { get; init; }

    /// <summary>The variant of the game for which a player made it. Those of the house are known by their names.</summary>
    public string Setup { get; init; } = "";

    /// <summary>Reads a deck as lobbies and match descriptions carry it. What it leaves out is empty, or usual.</summary>
    public static DeckInformation Read(string json)
    {
        var deck = JsonSerializer.Deserialize<DeckInformation>(json) ?? throw new JsonException("There is no deck.");
        return deck with
        {
            Name = deck.Name ?? "", Roles = deck.Roles ?? [], Addons = deck.Addons ?? [], Setup = deck.Setup ?? "",
            Settings = DeckInformationUtility.IsDeckSettingEmpty(deck.Settings) ? DeckInformationSettings.Create() : deck.Settings,
        };
    }

    /// <summary>Null when it can't be read: a player may have made it.</summary>
    public static DeckInformation? TryRead(string json)
    {
        try { return Read(json); }
        catch (JsonException) { return null; }
    }

    public string Write() => JsonSerializer.Serialize(this);

    /// <summary>The same roles, as fast as with the other deck.</summary>
    public DeckInformation InTimeOf(DeckInformation other) => this with { Settings = other.Settings, Pace = other.Pace };
}

/// <summary>Times are in seconds, votes in parts of one.</summary>
public readonly record struct DeckInformationSettings(
    int SpeakingHeadType, int SpeakTime, int NighPhaseTime, float DefenceVotePercent, float ExitVotePercent)
{
    public static DeckInformationSettings Create() => new(1, 30, 20, 0.4f, 0.5f);
}

public readonly record struct DeckInformationAddon(string Id, string Setting);

public static class DeckInformationUtility
{
    /// <summary>Empty settings give way to the usual ones as a whole.</summary>
    public static bool IsDeckSettingEmpty(DeckInformationSettings settings) =>
        settings.SpeakTime < 1 || settings.DefenceVotePercent <= 0 || settings.ExitVotePercent <= 0;
}
