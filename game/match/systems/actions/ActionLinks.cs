using System.Text.Json.Serialization;

namespace Tarnwick.Match.Systems;

/// <summary>What can happen to an action.</summary>
public enum EnumActionOperation { Active, DeActive, Enable, Disable, Highlight, Add, Remove, Select, UnSelect, Execute, Cancel }

/// <summary>What happens to another action of the same player when he chooses one.</summary>
/// <param name="onSourceOperation">When: only <see cref="EnumActionOperation.Add"/> says so yet.</param>
/// <param name="linkActionId">The name of the other one.</param>
/// <param name="doLinkOperation">It is cancelled or added too, or all that he had chosen is removed.</param>
public sealed record ActionOperationDependenciesData(
    EnumActionOperation onSourceOperation, string linkActionId, EnumActionOperation doLinkOperation);

/// <summary>The links of actions, which stand in content/actions.json beside how phones show them.</summary>
public sealed class ActionLinks
{
    /// <summary>All else there is for phones.</summary>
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
