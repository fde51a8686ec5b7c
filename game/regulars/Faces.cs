namespace Tarnwick.Regulars;

/// <summary>
/// What the scripted guests of a table read in each other's faces. Whoever plays for the Mafia doesn't hide it quite, and whoever wants to be
/// suspected overdoes it. Nobody can read a person's.
/// </summary>
public sealed class Faces
{
    const int Tell = 28;

    readonly Dictionary<string, int> tells = [];

    public void Show(string id, TeamNames side) => tells[id] = side switch { TeamNames.Mafia => Tell, TeamNames.Independent => -30, _ => 0 };

    /// <summary>How suspicious somebody looks. It changes from one vote to the next.</summary>
    public int Of(string id, int round) => Chance($"{round} {id}") + tells.GetValueOrDefault(id);

    /// <summary>Below a hundred, and the same for all guests of a match.</summary>
    public static int Chance(string what) => (int)(MessageManager.WireId($"{PublicData.Instance.dataHandler.Text(PublicDataKeys.MatchId)} {what}") % 100);
}
