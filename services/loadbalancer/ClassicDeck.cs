using System.Text.Json;
using Tarnwick.Match.Server;
using static Tarnwick.Match.Server.CharacterNames;

namespace Tarnwick.Services;

/// <summary>The roles of a match between strangers: a third of them is Mafia.</summary>
static class ClassicDeck
{
    static readonly CharacterNames[] mafia = [Dun, MafiaNegotiator, MafiaSimple, MafiaSimple];
    static readonly CharacterNames[] city = [Doctor, Detective, Sniper, Armored, Reporter, Citizen, Citizen, Citizen];

    /// <summary>One role a player, as JSON.</summary>
    public static string For(int players)
    {
        var enemies = Math.Max(1, players / 3);
        return JsonSerializer.Serialize(new DeckInformation(
            "Classic", [.. mafia.Take(enemies), .. city.Take(players - enemies)], DeckInformationSettings.Create(), []));
    }
}
