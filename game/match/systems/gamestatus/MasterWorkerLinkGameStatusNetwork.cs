namespace Tarnwick.Match.Systems;

/// <summary>Tells every phone what the match is doing.</summary>
public sealed class MasterWorkerLinkGameStatusNetwork : MatchNews
{
    public void OnGameStatusChangedCallback(GameStatusChangedEvent e) => TellAll(new MessageGameStatusChanged { Tag = e.Tag, Message = e.Message });

    public void OnStatusMessageChangedCallback(StatusMessageChangedEvent e) => TellAll(new MessageStatusMessageChanged { Message = e.Message });

    public void OnGameVisualEffectChangeCallback(GameVisualEffectChangedEvent e) => TellAll(new MessageGameVisualEffectChanged { Tag = e.Tag });

    public override async Task BringUpToDate(Player player)
    {
        var (tag, message) = await MasterJobManager.DoJob(new MasterJobGetCurrentGameSatus());
        Tell(player.ConnectionId, new MessageGameStatusChanged { Tag = tag, Message = message });
    }
}
