namespace Tarnwick.Match.Net;

/// <summary>Owns the match connection. The server admits phones and keeps their lines; a phone joins the server.</summary>
public sealed class MasterWorkerNetworkManager : MasterWorkerNetworkAsync, IEntityHandlerMasterWorker
{
    public readonly MasterWorkerEvent<NetworkConnectionConnected> connectEvent = new();
    public readonly MasterWorkerEvent<NetworkConnectionDisconnected> disconnectEvent = new();
    public readonly MasterWorkerEvent<NetworkAfterConnectionDisconnected> afterDisconnectEvent = new();
    public readonly MasterWorkerEvent<SetOwnerIdEvent> onSetControllerIdEvent = new();

    /// <summary>The device with which each player first joined. Ids are known to every phone, so an id alone proves nothing.</summary>
    readonly Dictionary<string, string> devices = [];
    Doorkeeper door = null!;

    public required NetworkTransportUdp transport { get; init; }
    public int port { get; set; } = 9050;
    public string ip { get; set; } = "127.0.0.1";

    public MasterWorkerNetworkManager() =>
        ModulesHandler = new(new AddNewLineModule(), new AddConnectionToLineModule(), new RemoveConnectionFromLineModule());

    /// <summary>The lines of the current connection. They are replaced with it: don't keep them.</summary>
    public LinesHandler LinesHandler { get; private set; } = new();

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobGetLineHandler _) => new MasterJobGetLineHandlerCallback(LinesHandler));
        MasterJobManager.SubscriptJob(this, (MasterJobSetLineForPlayer job) =>
        {
            LinesHandler.AddMafia(job.ControllerId);
        });
        MasterJobManager.SubscriptJob(this, async (MasterJobChangeAllPlayersLine job) =>
        {
            if (IsServer) await ChangeLines(_ => job.Line);
            return new MasterJobChangeAllPlayersLineCallback(IsServer);
        });
        MasterJobManager.SubscriptJob(this, (MasterJobGetConnectedPeers _) =>
        {
            var peers = transport.GetClients();
            return new MasterJobGetConnectedPeersCallback(peers, peers.Length, IsServer ? door.Awaited : 0);
        });
        var data = PublicData.Instance.dataHandler;
        if (data.GetValue(PublicDataKeys.Ip, out var told)) ip = told.stringValue;
        if (data.GetValue(PublicDataKeys.Port, out told)) port = told.intValue;
        transport.OnServerDisconnectedEvent += peer => ServerDisconnected(peer).Detach(this);
        transport.OnClientDisconnectedEvent += () => disconnectEvent.RaiseAndBroadcast(new(-1)).Detach(this);
        return Task.CompletedTask;
    }

    // On the match server.

    public override Task ServerActiveMasterWorker()
    {
        if (!transport.StartListening((ushort)port))
        {
            Process.Quit(code: 1);
            return Task.CompletedTask;
        }
        LinesHandler = new(transport.NetManager);
        Process.Log.Info("Listen", port.ToString(System.Globalization.CultureInfo.InvariantCulture));
        door = new(transport);
        transport.OnServerConnectedEvent += door.AddStranger;
        transport.OnServerLostEvent += peer => { if (LinesHandler.FindPlayerLine(peer) is { } lost) door.Lose(lost.OwnerId); };
        Run(me => door.Watch(me, () => LinesHandler.GlobalLine.PeerList.Count));
        return Task.CompletedTask;
    }

    /// <summary>
    /// Admits a phone that introduces itself, or closes its connection. A returning player replaces his old connection. Once admitted, a phone can't change its
    /// identity.
    /// </summary>
    public async Task ReceiveConnectionData(int peer, MessageUserConnectionData data)
    {
        if (!IsServer || LinesHandler.FindPlayerLine(peer) is not null) return;
        if (data.DeviceId.Length > MessageUserConnectionData.LongestId
            || devices.GetValueOrDefault(data.UniqId, data.DeviceId) != data.DeviceId
            || Process.Has<MatchData>(out var match) && !match.Admits(data.UniqId, data.DeviceId))
        {
            Process.Log.Warning("Refused Player", $"Connection {peer} is not of this match.");
            Disconnect(peer);
            return;
        }
        door.Admit(peer, data.UniqId);
        transport.MarkIdentified(peer);
        devices[data.UniqId] = data.DeviceId;
        var before = LinesHandler.FindPlayerLine(data.UniqId)?.Peer;
        LinesHandler.SetupPlayer(data.UniqId, peer);
        if (before is { } old && old != peer)
        {
            MessageManager.SendPacketToTarget(new MessageSeatTaken(), old, transport.NetManager);
            // The old window closes by itself after this message, or is closed when its time is up.
            door.AddStranger(old);
            transport.MarkUnidentified(old);
        }
        LinesHandler.SendToPlayer(data.UniqId, new MessageSetControllerId { OwnerId = data.UniqId });
        await connectEvent.RaiseAndBroadcast(new(
            peer, data.DeviceId, data.UniqId, match?.NameOf(data.UniqId) ?? Short(data.DisplayName), match?.LookOf(data.UniqId) ?? data.CustomData));
    }

    static string Short(string name) => name.Length <= MessageUserConnectionData.LongestName ? name : name[..MessageUserConnectionData.LongestName];

    // Lines by role.

    public void AddEntity(IEntity entity)
    {
        if (entity.FindWorker<WorkerTeam>()?.Team == TeamNames.Mafia) LinesHandler.AddMafia(entity.ControllerId);
    }

    public void RemoveEntity(IEntity entity)
    {
        if (entity.FindWorker<WorkerTeam>()?.Team == TeamNames.Mafia) LinesHandler.RemoveMafia(entity.ControllerId);
    }

    /// <summary>Puts each player with a role on the line for his team.</summary>
    public async Task ChangeLines(Func<TeamNames, LineName> lineOf)
    {
        var roles = await MasterJobManager.DoJob(new MasterJobGetAllCharacterEntities(TeamNames.Unknown));
        foreach (var role in roles.Characters ?? []) LinesHandler.ChangePlayerLine(role.ControllerId, lineOf(role.Character.team));
    }

    async Task ServerDisconnected(int peer)
    {
        door.RemoveStranger(peer);
        LinesHandler.DropPlayer(peer);
        await disconnectEvent.RaiseAndBroadcast(new(peer));
        await afterDisconnectEvent.RaiseAndBroadcast(new(peer));
        Process.Log.Info("Peer Disconnected", peer.ToString(System.Globalization.CultureInfo.InvariantCulture));
    }

    // On a phone.

    /// <summary>Joins the match server, whose address is on the blackboard, as soon as the variant is known.</summary>
    public async Task ConnectToServer()
    {
        var data = PublicData.Instance.dataHandler;
        if (IsServer || !data.GetValue(PublicDataKeys.UniqId, out var uniqId)) return;
        if (!await transport.Connect(ip, port)) return;
        LinesHandler = new(transport.NetManager);
        LinesHandler.SetupPlayer(uniqId.stringValue, transport.Peer!.Id);
        LinesHandler.SendToGlobal(new MessageUserConnectionData
        {
            DeviceId = data.Text(PublicDataKeys.WatchManPass) is { Length: > 0 } pass ? pass : Process.The<Device>().Id,
            UniqId = uniqId.stringValue,
            DisplayName = data.GetValue(PublicDataKeys.DisplayName, out var name) ? name.stringValue : "Player - ",
            CustomData =
            [
                new(PublicDataKeys.Custom, data.Text(PublicDataKeys.CharacterCustomJson)),
                .. data.data.Where(entry => entry.key is PublicDataKeys.MedalId or PublicDataKeys.MedalLevel or PublicDataKeys.DisplayNameColor),
            ],
        });
    }

    public void SetControllerId(string controllerId)
    {
        onSetControllerIdEvent.RaiseAndBroadcast(new(controllerId)).Detach(this);
        PublicData.Instance.dataHandler.Add(PublicDataKeys.OwnerId, controllerId);
    }

    // Server and phone.

    public void Disconnect(int peer)
    {
        Process.Log.Info("Disconnect Player", peer.ToString(System.Globalization.CultureInfo.InvariantCulture));
        transport.Disconnect(peer);
    }

    public void Disconnect() => transport.Disconnect();

    public override Task InactiveMasterWorker()
    {
        Disconnect();
        return Task.CompletedTask;
    }

    public override Task ServerInactiveMasterWorker()
    {
        transport.StopListening();
        return Task.CompletedTask;
    }
}
