using System.Globalization;

namespace Tarnwick.Match.Systems;

/// <summary>Sends all mirrored variables of one object.</summary>
public abstract class VariablesMessage : Message
{
    public string Id = "";
    public CustomDynamicData[] Variables = [];

    /// <summary>Identifies the object and the kind of its variables.</summary>
    internal virtual string Key => $"{GetType().Name} {Id}";

    public override void Travel(Wire wire)
    {
        wire.Text(ref Id);
        TravelVariables(wire);
    }

    protected virtual void TravelVariables(Wire wire) => wire.Data(ref Variables);

    /// <summary>For lists that hold only texts, as those of add-ons and circles do.</summary>
    protected void TravelTexts(Wire wire)
    {
        string[] texts = [.. Variables.Where(static entry => entry.value.type is DynamicVariableType.String).Select(static entry => entry.value.stringValue)];
        wire.List(ref texts, 4, static (Wire wire, ref string text) => wire.Text(ref text));
        if (wire.IsReading) Variables = [.. texts.Select(static (text, index) => new CustomDynamicData(index.ToString(CultureInfo.InvariantCulture), text))];
    }
}

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.NamedVariables.Messages.MessageChangeNameVariables", Direction.ToPhone)]
public sealed class MessageChangeNameVariables : VariablesMessage;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.ListedVariables.Messages.MessageChangeListVariables", Direction.ToPhone)]
public sealed class MessageChangeListVariables : VariablesMessage;

/// <summary>Asks the server for the values of name variables that this phone now has.</summary>
[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.NamedVariables.Messages.MessageNewNameVariableAdded", Direction.ToServer)]
public sealed class MessageNewNameVariableAdded : Message
{
    public string Id = "";
    public override void Travel(Wire wire) => wire.Text(ref Id);
}
