namespace Tarnwick.Match.Systems;

/// <summary>Sends phones the variables that they mirror.</summary>
public sealed class MasterWorkerLinkVariablesNetwork : MatchNews
{
    public required MasterWorkerVariables variables { get; init; }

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
