namespace Tarnwick.Match.Systems;

/// <summary>Tells the announced roles to those who are awake with the players who have them.</summary>
public sealed class MasterWorkerLinkAnnounceRoleNetwork : MatchNews
{
    public void AnnouncedPlayerCallback(AnnouncedPlayerRoleEvent announced)
    {
        if (!IsServer) return;
        var message = new MessageAnnouncedPlayerRole { Roles = announced.Roles };
        foreach (var id in announced.Roles.Keys)
            // Whoever has just come back, or is told by day, still shares his line with everybody.
            if (Worker.LinesHandler.FindPlayerLine(id)?.PrimaryLine.Tag == LineName.Global) Worker.LinesHandler.SendToPlayer(id, message);
            else Worker.LinesHandler.SendToPrimaryLine(id, message);
    }
}
