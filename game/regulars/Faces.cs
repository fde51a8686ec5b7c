namespace Tarnwick.Regulars;

/// <summary>
/// First impressions that the regulars of a table have of each other. Players of the Mafia look a little suspicious, and a joker, who wants to be voted out,
/// exaggerates it. People give no impression.
/// </summary>
public sealed class Faces
{
    /// <summary>
    /// How suspicious a player of the Mafia looks, or a joker. Less in scripted matches, where the city learns more by night, and more in «روسی», where it
    /// learns nothing.
    /// </summary>
    const int Classic = 18, Scripted = 13, Russian = 27, Joker = -22;

    readonly Dictionary<string, int> tells = [];

    /// <summary>Gestures that one of them shows on himself at the moment. Several who react to the same words would all show the same.</summary>
    public Allowance<string> Signs { get; } = new(atOnce: 1, TimeSpan.FromSeconds(4));

    public void Show(string id, TeamNames side) => tells[id] = side switch
    {
        TeamNames.Mafia when PublicData.Instance.dataHandler.Text(PublicDataKeys.SetupId) == "Russian" => Russian,
        TeamNames.Mafia => ScriptedMatches.Current is null ? Classic : Scripted,
        TeamNames.Independent => Joker,
        _ => 0,
    };

    /// <summary>Whether a player is one of the regulars.</summary>
    public bool IsRegular(string id) => tells.ContainsKey(id);

    /// <summary>How much more suspicious than others a player looks.</summary>
    public int Tell(string id) => tells.GetValueOrDefault(id);

    /// <summary>A number from 0 to 99 that stays the same for the same question in a match.</summary>
    public static int Chance(string what) => (int)(MessageManager.WireId($"{PublicData.Instance.dataHandler.Text(PublicDataKeys.MatchId)} {what}") % 100);
}
