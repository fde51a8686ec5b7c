namespace Tarnwick.Lobby.Balancer;

/// <summary>Sends a command to the load balancer. Answers come later, as messages.</summary>
public readonly record struct MasterJobSendCustomCommand(string UniqId, string Command, params CustomDynamicData[] Data)
    : IMasterJobArgs;

public sealed record SendCustomCommandEvent(string UniqId, string CustomCommand, CustomDynamicDataHandler DataHandler) : IMasterWorkerArgs;

public sealed record ReceivedCustomCommandEvent(string UniqId, string CustomCommand, CustomDynamicDataHandler DataHandler) : IMasterWorkerArgs;

public sealed class MasterWorkerCustomCommand : MasterWorkerAsync
{
    public readonly MasterWorkerEvent<SendCustomCommandEvent> onCustomCommandSendEvent = new();
    public readonly MasterWorkerEvent<ReceivedCustomCommandEvent> onCustomCommandReceivedEvent = new();

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobSendCustomCommand job) =>
        {
            onCustomCommandSendEvent.Raise(new(job.UniqId, job.Command, new(job.Data)));
        });
        return Task.CompletedTask;
    }

    public void ReceiveCommand(string uniqId, string command, CustomDynamicData[] data) => onCustomCommandReceivedEvent.Raise(new(uniqId, command, new(data)));
}

/// <summary>Sends commands over the connection.</summary>
public sealed class MasterWorkerLinkCustomCommand : MasterWorkerLink<MasterWorkerClientNetwork>
{
    public void SendCustomCommandCallback(SendCustomCommandEvent sent) => Worker.SendMessageToOrigin(new MessageReceivedCustomCommand
    {
        UniqId = sent.UniqId, CustomCommand = sent.CustomCommand, Data = [.. sent.DataHandler.data],
    });
}
