using System.Text.Json.Serialization;

namespace Tarnwick.Match.Systems;

public enum EnumActionOperation { Active, DeActive, Enable, Disable, Highlight, Add, Remove, Select, UnSelect, Execute, Cancel }

/// <summary>The effect of a chosen action on another action of the same player.</summary>
/// <param name="onSourceOperation">When it happens. Only <see cref="EnumActionOperation.Add"/> is supported.</param>
/// <param name="linkActionId">Name of the other action.</param>
/// <param name="doLinkOperation">Cancels the other action, adds it too, or removes everything that he had chosen.</param>
public sealed record ActionOperationDependenciesData(
    EnumActionOperation onSourceOperation, string linkActionId, EnumActionOperation doLinkOperation);

/// <summary>Links between actions, from content/actions.json, which also says how phones show them.</summary>
public sealed class ActionLinks
{
    /// <summary>The file's other entries are for phones.</summary>
    [JsonUnmappedMemberHandling(JsonUnmappedMemberHandling.Skip)]
    public sealed record ActionFullData
    {
        public ActionOperationDependenciesData[] links { get; init; } = [];
    }

    public IReadOnlyDictionary<string, ActionFullData> Actions { get; init; } = DataFile.Read<Dictionary<string, ActionFullData>>("actions") ?? [];

    public static ActionOperationDependenciesData[] WhenAdded(string action) =>
        GameProcess.Current.The<ActionLinks>().Actions.GetValueOrDefault(action) is { } found
            ? Array.FindAll(found.links, static link => link.onSourceOperation == EnumActionOperation.Add) : [];
}
