namespace Tarnwick.Match.Systems;

/// <summary>Tells every phone what the match is doing.</summary>
public sealed class MasterWorkerLinkGameStatusNetwork : MasterWorkerLink<MasterWorkerNetworkManager>
{
    public void OnGameStatusChangedCallback(GameStatusChangedEvent e) => Send(new MessageGameStatusChanged { Tag = e.Tag, Message = e.Message });

    public void OnStatusMessageChangedCallback(StatusMessageChangedEvent e) => Send(new MessageStatusMessageChanged { Message = e.Message });

    public void OnGameVisualEffectChangeCallback(GameVisualEffectChangedEvent e) => Send(new MessageGameVisualEffectChanged { Tag = e.Tag });

    void Send(Message message)
    {
        if (Worker.IsServer) Worker.LinesHandler.SendToGlobal(message);
    }
}
