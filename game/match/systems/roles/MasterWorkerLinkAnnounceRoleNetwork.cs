namespace Tarnwick.Match.Systems;

/// <summary>Tells the announced roles to those who are awake with the players who have them.</summary>
public sealed class MasterWorkerLinkAnnounceRoleNetwork : MatchNews
{
    /// <summary>Which roles each player has been told.</summary>
    readonly Dictionary<string, Dictionary<string, CharacterNames>> known = [];

    public void AnnouncedPlayerCallback(AnnouncedPlayerRoleEvent announced)
    {
        if (!IsServer) return;
        var message = new MessageAnnouncedPlayerRole { Roles = announced.Roles };
        foreach (var id in announced.Roles.Keys)
            // Whoever has just come back, or is told by day, still shares his line with everybody.
            if (Worker.LinesHandler.FindPlayerLine(id)?.PrimaryLine.Tag == LineName.Global) Worker.LinesHandler.SendToPlayer(id, message);
            else Worker.LinesHandler.SendToPrimaryLine(id, message);
        Remember(announced.Roles).Detach(this);
    }

    /// <summary>What the living of the Mafia are told its dead hear too.</summary>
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
