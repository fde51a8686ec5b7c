namespace Tarnwick.Match.Systems;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.BelongsManager.Messages.MessageBelongsCreate", Direction.ToPhone)]
public sealed class MessageBelongsCreate : Message
{
    public BelongsCreateInfo[] Infos = [];

    public override void Travel(Wire wire) => wire.List(ref Infos, 8, static (Wire wire, ref BelongsCreateInfo info) =>
    {
        var (id, name) = wire.IsReading ? new("", "") : info;
        wire.Text(ref id);
        wire.Text(ref name);
        if (wire.IsReading) info = new(id, name);
    });
}

/// <summary>An entity has joined or left a circle.</summary>
public abstract class BelongsMessage : Message
{
    public int EntityId;
    public string Id = "", Name = "";

    public override void Travel(Wire wire)
    {
        wire.Int(ref EntityId);
        wire.Text(ref Id);
        wire.Text(ref Name);
    }
}

/// <summary>Sends a circle's variables to those who follow it.</summary>
public abstract class BelongsVariablesMessage : VariablesMessage
{
    public string Name = "";
    internal override string Key => $"{base.Key}/{Name}";

    protected override void TravelVariables(Wire wire)
    {
        wire.Text(ref Name);
        TravelValues(wire);
    }

    protected abstract void TravelValues(Wire wire);
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.BelongsManager.Messages.MessageBelongsNameVariableChanged", Direction.ToPhone)]
public sealed class MessageBelongsNameVariableChanged : BelongsVariablesMessage
{
    protected override void TravelValues(Wire wire) => wire.Data(ref Variables);
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.BelongsManager.Messages.MessageBelongsListVariablesChanged", Direction.ToPhone)]
public sealed class MessageBelongsListVariablesChanged : BelongsVariablesMessage
{
    protected override void TravelValues(Wire wire) => TravelTexts(wire);
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.BelongsManager.Messages.MessageBelongsAdded", Direction.ToPhone)]
public sealed class MessageBelongsAdded : BelongsMessage;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.BelongsManager.Messages.MessageBelongsRemoved", Direction.ToPhone)]
public sealed class MessageBelongsRemoved : BelongsMessage;
