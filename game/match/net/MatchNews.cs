namespace Tarnwick.Match.Net;

/// <summary>
/// Tells the phones what one system of the match server announces, and whoever comes back what he has missed of it. On a phone, where
/// the same announcements are made, it says nothing.
/// </summary>
public abstract class MatchNews : MasterWorkerLink<MasterWorkerNetworkManager>
{
    protected bool IsServer => Worker.IsServer;

    protected void TellAll(Message message) => Tell(SyncInfo.Everybody, message);

    protected void Tell(string controllerId, Message message)
    {
        if (IsServer) Worker.LinesHandler.SendToPlayer(controllerId, message);
    }

    protected void Tell(IEnumerable<string> controllerIds, Message message)
    {
        foreach (var id in controllerIds) Tell(id, message);
    }

    protected void Tell(SyncInfo audience, Message message)
    {
        if (IsServer) Worker.LinesHandler.SendSync(message, audience);
    }

    /// <summary>Tells a phone that has just joined how things stand, in the messages by which it would have heard of it.</summary>
    public virtual Task BringUpToDate(Player player) => Task.CompletedTask;
}
