namespace Tarnwick.Match.Net;

/// <summary>
/// Tells phones what one system of the match server announces, and returning phones what they have missed. On a phone, where the system announces the same, it
/// sends nothing.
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

    /// <summary>Tells a phone that has just joined the present state, in the same messages as live news.</summary>
    public virtual Task BringUpToDate(Player player) => Task.CompletedTask;
}
