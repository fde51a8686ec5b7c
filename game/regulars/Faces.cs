namespace Tarnwick.Regulars;

/// <summary>
/// What the regulars of a table read in each other's faces. Whoever plays for the Mafia doesn't hide it quite, and whoever wants to be
/// suspected overdoes it. Nobody can read a person's.
/// </summary>
public sealed class Faces
{
    /// <summary>How much one of the Mafia shows. Where powers are scripts the city learns more by night.</summary>
    const int Classic = 18, Scripted = 13, Joker = -22;

    readonly Dictionary<string, int> tells = [];

    public void Show(string id, TeamNames side) => tells[id] = side switch
    {
        TeamNames.Mafia => ScriptedMatches.Current is null ? Classic : Scripted,
        TeamNames.Independent => Joker,
        _ => 0,
    };

    /// <summary>How much more suspicious than others somebody looks.</summary>
    public int Tell(string id) => tells.GetValueOrDefault(id);

    /// <summary>Below a hundred, and the same whenever it is asked in a match.</summary>
    public static int Chance(string what) => (int)(MessageManager.WireId($"{PublicData.Instance.dataHandler.Text(PublicDataKeys.MatchId)} {what}") % 100);
}
