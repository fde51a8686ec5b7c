namespace Tarnwick.Match.Net;

/// <summary>Whose commands are accepted.</summary>
public enum From
{
    /// <summary>All who are seated, with the dead and the moderators.</summary>
    Anybody,
    TheLiving,

    /// <summary>The player whose turn it is to speak.</summary>
    TheSpeaker,
    Moderators,
}

/// <summary>
/// Checks what phones ask of the match server. A system binds a command to the right that it takes, and gets it only from players who have that right. Commands
/// of one player are carried out one after the other.
/// </summary>
public sealed class MasterWorkerCommand : MasterWorkerNetworkAsync
{
    /// <summary>More waiting commands than our phones ever have.</summary>
    const int MostWaiting = 32;

    public readonly MasterWorkerEvent<CommandEvent> onCommandSendEvent = new();
    public readonly MasterWorkerEvent<CommandEvent> onCommandReceivedEvent = new();

    readonly Dictionary<CommandNames, Binding> bindings = [];
    readonly Dictionary<string, Queue<BaseCommand>> waiting = [];

    /// <summary>Binds a command to its handler.</summary>
    /// <param name="senderKey">Key under which the phone repeats its player's id. If it names somebody else, the command is ignored.</param>
    public void On(CommandNames name, From from, Func<Player, CustomDynamicDataHandler, Task> obey, string? senderKey = null) =>
        bindings.Add(name, new(from, obey, senderKey));

    public void On(CommandNames name, From from, Action<Player, CustomDynamicDataHandler> obey, string? senderKey = null) =>
        On(name, from, (sender, data) =>
        {
            obey(sender, data);
            return Task.CompletedTask;
        }, senderKey);

    public void SendCommand(BaseCommand command) => onCommandSendEvent.Raise(new(command));

    public void ReceivedCommand(BaseCommand command)
    {
        onCommandReceivedEvent.Raise(new(command));
        if (waiting.TryGetValue(command.SenderId, out var before))
        {
            if (before.Count < MostWaiting) before.Enqueue(command);
            else Complain(command, "comes too fast");
            return;
        }
        ExecuteAll(command).Detach(this);
    }

    async Task ExecuteAll(BaseCommand first)
    {
        var mine = waiting[first.SenderId] = new([first]);
        while (mine.TryPeek(out var next))
        {
            try { await Execute(next); }
            catch (Exception e) { Process.Log.Error($"{next.Name} from {next.SenderId}", e); }
            mine.Dequeue();
        }
        waiting.Remove(first.SenderId);
    }

    async Task Execute(BaseCommand command)
    {
        if (!bindings.TryGetValue(command.Name, out var binding)) Complain(command, "is bound nowhere");
        else if ((await MasterJobManager.DoJob(new MasterJobGetPlayer(command.SenderId))).Player is { } sender
            && IsSender(sender, command.DataHandler, binding.SenderKey) && await Has(sender.ConnectionId, binding.From))
            await binding.Execute(sender, command.DataHandler);
    }

    static bool IsSender(Player sender, CustomDynamicDataHandler data, string? senderKey) =>
        senderKey is null || data.Find(senderKey)?.value is { } named && (named.type == DynamicVariableType.Int
            ? named.intValue == sender.EntityId
            : named.stringValue == sender.ConnectionId);

    static async Task<bool> Has(string id, From right) => right switch
    {
        From.Anybody => true,
        From.TheLiving => !(await MasterJobManager.DoJob(new MasterJobIsPlayerDead(id))).IsDead,
        From.TheSpeaker => await MasterJobManager.DoJob(new MasterJobGetTurnedPlayerData()) is { TurnTag: TurnTag.Speaking, Player: { } speaker }
            && speaker.ConnectionId == id,
        From.Moderators => await Moderators.IsModerator(id),
        _ => false,
    };

    static void Complain(BaseCommand command, string what) =>
        Process.The<Complaints>().Write(LogKind.Warning, "Dropped Command", $"{command.Name} from {command.SenderId} {what}");

    sealed record Binding(From From, Func<Player, CustomDynamicDataHandler, Task> Execute, string? SenderKey);
}

/// <summary>Takes commands from a phone's huds, and on the server from the network.</summary>
public sealed class MasterWorkerLinkCommand : MasterWorkerLink<MasterWorkerCommand>
{
    public required MasterWorkerNetworkManager network { get; init; }

    protected override void OnSetup()
    {
        if (!Worker.IsServer)
        {
            MasterJobManager.SubscriptJob(this, (MasterJobSendCommand job) => Worker.SendCommand(new(job.Name, new(job.Data))));
            return;
        }
        MessageManager.SubscribeNetSerializableByPeer<MessageSendCommand>(this, (message, peer) => Receive(message.Name, message.DataHandler, peer));
        MessageManager.SubscribeNetSerializableByPeer<MessageAbilityCommandUse>(this, (message, peer) =>
            Receive(CommandNames.UseAbility, new([new("Ability-Id", message.Id), new("Command", message.Command), .. message.Data]), peer));
        MessageManager.SubscribeNetSerializableByPeer<MessageNightCommand>(this, (_, peer) => Receive(CommandNames.GoNight, new(), peer));
        MessageManager.SubscribeNetSerializableByPeer<MessageDayCommand>(this, (_, peer) => Receive(CommandNames.GoDay, new(), peer));
        MessageManager.SubscribeNetSerializableByPeer<MessageSetActiveCommunicationReceiverCommand>(this, (message, peer) =>
            Receive(CommandNames.SetActiveCommunicationReceiver, message.Data, peer));
        MessageManager.SubscribeNetSerializableByPeer<MessageSetActiveCommunicationSenderCommand>(this, (message, peer) =>
            Receive(CommandNames.SetActiveCommunicationSender, message.Data, peer));
    }

    void Receive(CommandNames name, CustomDynamicDataHandler data, int peer)
    {
        // Ignores phones that haven't been admitted.
        if (network.LinesHandler.FindPlayerLine(peer) is { } sender) Worker.ReceivedCommand(new(name, data, sender.OwnerId));
    }
}

/// <summary>Sends a phone's commands to the match server.</summary>
public sealed class MasterWorkerLinkCommandNetwork : MasterWorkerLink<MasterWorkerNetworkManager>
{
    public void SendCommandCallback(CommandEvent sent)
    {
        var (name, data) = (sent.Command.Name, sent.Command.DataHandler);
        Worker.LinesHandler.SendToGlobal(name switch
        {
            // A moderator's commands are messages of their own.
            CommandNames.GoNight => new MessageNightCommand(),
            CommandNames.GoDay => new MessageDayCommand(),
            CommandNames.SetActiveCommunicationReceiver => new MessageSetActiveCommunicationReceiverCommand { Data = data },
            CommandNames.SetActiveCommunicationSender => new MessageSetActiveCommunicationSenderCommand { Data = data },
            _ => new MessageSendCommand { Name = name, DataHandler = data },
        });
    }
}
