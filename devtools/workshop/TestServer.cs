namespace Tarnwick.Devtools;

/// <summary>Listens for phones, and sends them all the same message again and again.</summary>
sealed class TestServer : Component
{
    public required NetworkTransportWebSocket transport { get; init; }
    public double sendInterval { get; init; } = 1;

    /// <summary>Raised with the name of a phone that has connected.</summary>
    public Signal<string> PhoneConnected { get; } = new();
    public int Heard { get; private set; }

    /// <summary>Number of messages received by all phones together.</summary>
    public int MessagesReceived { get; private set; }

    protected override void OnStart()
    {
        MessageManager.SubscribeReusable<TestMessageClient>(this, _ => Heard++);
        MessageManager.SubscribeReusable<TestMessageServer>(this, _ => MessagesReceived++);
        MessageManager.SubscribeReusable<MessageConnectionData>(this, guest => PhoneConnected.Raise(guest.DisplayName));
        if (transport.StartListening((ushort)transport.Port)) Run(Tell);
    }

    async Task Tell(Routine me)
    {
        var message = TestMessageServer.Filled();
        while (true)
        {
            await me.Seconds(sendInterval);
            MessageManager.SendPacket(message, transport.NetManager);
        }
    }

    protected override void OnDestroyed() => MessageManager.RemoveSubscriptions(this);
}

/// <summary>Imitates a phone: introduces itself, and then sends the same message again and again.</summary>
sealed class TestNetworkClient(int id, string lobbyId) : Component
{
    public required NetworkTransportWebSocket transport { get; init; }
    public double sendInterval { get; init; } = 1;

    public int Sent { get; private set; }

    protected override void OnStart() => Run(Connect);

    async Task Connect(Routine me)
    {
        if (!await transport.Connect()) return;
        MessageManager.SendPacket(ConnectionData(), transport.NetManager);
        for (var message = TestMessageClient.Filled(); ; Sent++)
        {
            await me.Seconds(sendInterval);
            MessageManager.SendPacket(message, transport.NetManager);
        }
    }

    MessageConnectionData ConnectionData() => new()
    {
        UniqId = $"uniqId - {id}", DisplayName = $"Name - {id}", DeviceId = $"Device - {id}",
        Data =
        [
            new("Type", "Custom"), new("Action", "Join"), new("GroupName", "Player"), new("LobbyId", lobbyId), new("Password", ""),
            new("MedalId", 0), new("MedalLevel", 0), new("CharacterCustom", ""), new("CanSpeak", true),
        ],
    };
}
