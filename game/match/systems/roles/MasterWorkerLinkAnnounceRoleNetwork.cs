namespace Tarnwick.Match.Systems;

/// <summary>Tells the announced roles to the players who are awake with those who have them.</summary>
public sealed class MasterWorkerLinkAnnounceRoleNetwork : MatchNews
{
    /// <summary>The roles that each player has been told.</summary>
    readonly Dictionary<string, Dictionary<string, CharacterNames>> known = [];

    public void AnnouncedPlayerCallback(AnnouncedPlayerRoleEvent announced)
    {
        if (!IsServer) return;
        var message = new MessageAnnouncedPlayerRole { Roles = announced.Roles };
        foreach (var id in announced.Roles.Keys)
            // By day, and after a return, a player's line is everybody's, so he is told alone.
            if (Worker.LinesHandler.FindPlayerLine(id)?.PrimaryLine.Tag == LineName.Global) Worker.LinesHandler.SendToPlayer(id, message);
            else Worker.LinesHandler.SendToPrimaryLine(id, message);
        Remember(announced.Roles).Detach(this);
    }

    /// <summary>Keeps what players were told for when they return. The Mafia's dead learn what its living were told.</summary>
    async Task Remember(Dictionary<string, CharacterNames> roles)
    {
        var mafia = await CharactersExt.GetControllerIdByTeam(TeamNames.Mafia);
        foreach (var id in roles.Keys.Any(mafia.Contains) ? roles.Keys.Union(mafia) : roles.Keys)
        {
            if (!known.TryGetValue(id, out var mates)) known[id] = mates = [];
            foreach (var (mate, role) in roles) mates[mate] = role;
        }
    }

    public override Task BringUpToDate(Player player)
    {
        if (known.TryGetValue(player.ConnectionId, out var mates)) Tell(player.ConnectionId, new MessageAnnouncedPlayerRole { Roles = mates });
        return Task.CompletedTask;
    }
}
