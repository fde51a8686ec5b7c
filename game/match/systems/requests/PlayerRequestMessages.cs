namespace Tarnwick.Match.Systems;

/// <summary>A player has made a request. With the request id -1 he has none any more.</summary>
[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.PlayerRequest.Messages.MessageSetPlayerRequest", Direction.ToPhone)]
public sealed class MessageSetPlayerRequest : Message
{
    public int EntityId;
    public string ControllerId = "";
    public int RequestId;
    public string RequestAcceptor = "";
    public SyncTargetType SyncTargetType;

    /// <summary>The players who are told.</summary>
    public string[] RequestMakerControllerIds = [];
    public CustomDynamicData[]? Data;

    public override void Travel(Wire wire)
    {
        wire.Int(ref EntityId);
        wire.Text(ref ControllerId);
        wire.Int(ref RequestId);
        wire.Text(ref RequestAcceptor);
        wire.Enum(ref SyncTargetType);
        wire.Texts(ref RequestMakerControllerIds);
        var hasData = Data is not null;
        wire.Bool(ref hasData);
        if (!hasData)
        {
            Data = null;
            return;
        }
        var entries = Data ?? [];
        wire.List(ref entries, 17, Entry);
        Data = entries;
    }

    /// <summary>Entries are sent without their type, with a value for each one. Only the value that is set counts.</summary>
    static void Entry(Wire wire, ref CustomDynamicData entry)
    {
        var (key, value) = wire.IsReading ? ("", new(false)) : (entry.key, entry.value);
        var yes = value.boolValue;
        var real = value.floatValue;
        var whole = value.intValue;
        var text = value.stringValue;
        wire.Text(ref key);
        wire.Bool(ref yes);
        wire.Float(ref real);
        wire.Int(ref whole);
        wire.Text(ref text);
        if (!wire.IsReading) return;
        entry = new(
            key,
            text.Length > 0 ? text
            : whole != 0 ? whole
            : real != 0 ? real
            : yes);
    }
}

/// <summary>Tells a player whether he can challenge the speaker. An empty id means everybody.</summary>
[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.PlayerRequest.Messages.MessageActiveChallengeRequest", Direction.ToPhone)]
public sealed class MessageActiveChallengeRequest : Message
{
    public string ControllerId = "";
    public int NumberOfLegalChallenge;
    public bool Active;

    public override void Travel(Wire wire)
    {
        wire.Text(ref ControllerId);
        wire.Int(ref NumberOfLegalChallenge);
        wire.Bool(ref Active);
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.PlayerRequest.Messages.MessageRequestAcception", Direction.ToPhone)]
public sealed class MessageRequestAcception : Message
{
    public int EntityId;
    public string ControllerId = "";
    public int RequestId;

    public override void Travel(Wire wire)
    {
        wire.Int(ref EntityId);
        wire.Text(ref ControllerId);
        wire.Int(ref RequestId);
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.PlayerRequest.Messages.MessageRemovePlayerRequest", Direction.ToPhone)]
public sealed class MessageRemovePlayerRequest : Message
{
    public string RequestMakerControllerId = "", RequestAcceptorControllerId = "";
    public int RequestTargetEntityId;

    public override void Travel(Wire wire)
    {
        wire.Text(ref RequestMakerControllerId);
        wire.Text(ref RequestAcceptorControllerId);
        wire.Int(ref RequestTargetEntityId);
    }
}
