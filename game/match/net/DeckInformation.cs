namespace Tarnwick.Match.Net;

/// <summary>The roles dealt in a match, its settings and its add-ons.</summary>
public sealed record DeckInformation(string Name, CharacterNames[] Roles, DeckInformationSettings Settings, DeckInformationAddon[] Addons);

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
