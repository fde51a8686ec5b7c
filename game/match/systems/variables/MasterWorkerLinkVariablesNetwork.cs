namespace Tarnwick.Match.Systems;

/// <summary>Sends phones the variables that they mirror.</summary>
public sealed class MasterWorkerLinkVariablesNetwork : MatchNews
{
    /// <summary>Limits how often a phone asks: answers are much longer than requests.</summary>
    readonly Allowance<string> requests = new(atOnce: 20, TimeSpan.FromSeconds(1));

    public required MasterWorkerVariables variables { get; init; }

    protected override void OnSetup() => MessageManager.SubscribeNetSerializableByPeer<MessageNewNameVariableAdded>(this, Answer);

    /// <summary>Tells an admitted player variables that he may know.</summary>
    void Answer(MessageNewNameVariableAdded asked, int peer)
    {
        if (Worker.LinesHandler.FindPlayerLine(peer)?.OwnerId is { } id && requests.TryTake(id)
            && variables.Find(new MessageChangeNameVariables { Id = asked.Id }.Key) is { } known && known.Audience.Contains(id))
            Tell(id, known.CurrentMessage);
    }

    public void VariablesChangedCallback(EventVariablesChanged changed) => Tell(changed.Variables.Audience, changed.Variables.CurrentMessage);

    /// <summary>Asks the server for values that it may have sent before this phone had the object.</summary>
    public void OnNewNameVariableAdded(EventNewNameVariableAdded added)
    {
        if (!IsServer) Worker.LinesHandler.SendToGlobal(new MessageNewNameVariableAdded { Id = added.Id });
    }

    public override Task BringUpToDate(Player player)
    {
        foreach (var mirrored in variables.All)
            if (mirrored.Audience.Contains(player.ConnectionId)) Tell(player.ConnectionId, mirrored.CurrentMessage);
        return Task.CompletedTask;
    }
}
