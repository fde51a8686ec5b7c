namespace Tarnwick.Origin;

/// <summary>The rules for decks. Phones explain them to players, and the services check every deck.</summary>
public static class DeckRules
{
    public const int LeastRoles = 4, MostRoles = 12, LongestName = 30;

    /// <summary>Number of the last order in which turns can go around the table.</summary>
    public const int LastHeadType = 2;

    /// <summary>In seconds.</summary>
    public const int LeastSpeakTime = 10, MostSpeakTime = 120, LeastNightTime = 10, MostNightTime = 60;

    /// <summary>In percent of the players.</summary>
    public const int LeastVotes = 10, MostVotes = 100;

    /// <summary>Name of the popup that explains why these roles make no match; empty if they do.</summary>
    public static string FaultOf(IReadOnlyCollection<CharacterNames> roles)
    {
        if (roles.Count < LeastRoles) return "SaveValidateFailed-MinCountNotReached";
        var sides = roles.Select(static role => DataFile.Read<CharacterInformationObject>($"roles/{role}")?.team).ToLookup(static team => team);
        var (citizens, mafia) = (sides[TeamNames.Citizen].Count(), sides[TeamNames.Mafia].Count());
        return citizens == 0 ? "SaveValidateFailed-NoCitizen"
            : mafia == 0 ? "SaveValidateFailed-NoMafia"
            : mafia >= citizens ? "SaveValidateFailed-MafiaIsMoreThanCitizen"
            : "";
    }
}
