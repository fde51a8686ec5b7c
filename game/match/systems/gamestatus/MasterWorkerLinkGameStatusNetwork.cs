namespace Tarnwick.Match.Systems;

/// <summary>Sends the status to every phone.</summary>
public sealed class MasterWorkerLinkGameStatusNetwork : MatchNews
{
    public required MasterWorkerGameStatus status { get; init; }

    public void OnGameStatusChangedCallback(GameStatusChangedEvent e) => TellAll(new MessageGameStatusChanged { Tag = e.Tag, Message = e.Message });

    public void OnStatusMessageChangedCallback(StatusMessageChangedEvent e) => TellAll(new MessageStatusMessageChanged { Message = e.Message });

    public void OnGameVisualEffectChangeCallback(GameVisualEffectChangedEvent e) => TellAll(new MessageGameVisualEffectChanged { Tag = e.Tag });

    public override async Task BringUpToDate(Player player)
    {
        var message = (await MasterJobManager.DoJob(new MasterJobGetCurrentGameSatus())).Message;
        if (status.Part is { } part) Tell(player.ConnectionId, new MessageGameStatusChanged { Tag = part.Tag, Message = part.Message });
        if (message != (status.Part?.Message ?? "")) Tell(player.ConnectionId, new MessageStatusMessageChanged { Message = message });
    }
}
