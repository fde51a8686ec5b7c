namespace Tarnwick.Match.Net;

/// <summary>Carries commands from the phones to the systems of the match server that are bound to them.</summary>
public sealed class MasterWorkerCommand : MasterWorkerNetworked
{
    public readonly MasterWorkerEvent<CommandEvent> onCommandSendEvent = new();
    public readonly MasterWorkerEvent<CommandEvent> onCommandReceivedEvent = new();

    public void SendCommand(BaseCommand command) => onCommandSendEvent.Raise(new(command));
    public void ReceivedCommand(BaseCommand command) => onCommandReceivedEvent.Raise(new(command));
}

/// <summary>Takes commands from the huds of a phone, and on the server from the wire.</summary>
public sealed class MasterWorkerLinkCommand : MasterWorkerLink<MasterWorkerCommand>
{
    public required MasterWorkerNetworkManager network { get; init; }

    protected override void OnSetup()
    {
        if (Worker.IsServer) MessageManager.SubscribeNetSerializableByPeer<MessageSendCommand>(this, Receive);
        else
            MasterJobManager.SubscriptJob(this, (MasterJobSendCommand job) =>
            {
                Worker.SendCommand(new(job.Name, new(job.Data)));
            });
    }

    void Receive(MessageSendCommand message, int peer)
    {
        // Whoever has not been admitted has nothing to say.
        if (network.LinesHandler.FindPlayerLine(peer) is { } sender)
            Worker.ReceivedCommand(new(message.Name, message.DataHandler, sender.OwnerId));
    }
}

/// <summary>Sends a phone's commands to the match server.</summary>
public sealed class MasterWorkerLinkCommandNetwork : MasterWorkerLink<MasterWorkerNetworkManager>
{
    public void SendCommandCallback(CommandEvent sent) =>
        Worker.LinesHandler.SendToGlobal(new MessageSendCommand { Name = sent.Command.Name, DataHandler = sent.Command.DataHandler });
}
