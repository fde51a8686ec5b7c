using System.Globalization;

namespace Tarnwick.Match.Systems;

/// <summary>Tells phones all variables that they mirror of one object.</summary>
public abstract class VariablesMessage : Message
{
    public string Id = "";
    public CustomDynamicData[] Variables = [];

    /// <summary>Of which object and of which kind they are.</summary>
    internal virtual string Key => $"{GetType().Name} {Id}";

    public override void Travel(Wire wire)
    {
        wire.Text(ref Id);
        TravelVariables(wire);
    }

    protected virtual void TravelVariables(Wire wire) => wire.Data(ref Variables);

    /// <summary>Lists of add-ons and circles hold texts alone.</summary>
    protected void TravelTexts(Wire wire)
    {
        string[] texts = [.. Variables.Where(static entry => entry.value.type is DynamicVariableType.String).Select(static entry => entry.value.stringValue)];
        wire.Texts(ref texts);
        if (wire.IsReading) Variables = [.. texts.Select(static (text, index) => new CustomDynamicData(index.ToString(CultureInfo.InvariantCulture), text))];
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.NamedVariables.Messages.MessageChangeNameVariables", Direction.ToPhone)]
public sealed class MessageChangeNameVariables : VariablesMessage;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.ListedVariables.Messages.MessageChangeListVariables", Direction.ToPhone)]
public sealed class MessageChangeListVariables : VariablesMessage;

/// <summary>A phone has variables now that the server may have told before.</summary>
[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.NamedVariables.Messages.MessageNewNameVariableAdded", Direction.ToServer)]
public sealed class MessageNewNameVariableAdded : Message
{
    public string Id = "";
    public override void Travel(Wire wire) => wire.Text(ref Id);
}
