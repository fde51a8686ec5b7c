namespace Tarnwick.Services;

/// <summary>Who keeps the players' groups. He says whether something can be done; what it costs is the web API's business.</summary>
public interface IGroups
{
    VellErrorCode Create(string uniqId, GroupText group);
    VellErrorCode Upgrade(string uniqId, string groupId);
    VellErrorCode Update(string uniqId, string groupId, string field, string value);
    VellErrorCode Update(string uniqId, string groupId, GroupText group);
    VellErrorCode Remove(string uniqId, string groupId);

    /// <summary>What a group is called; null when there is none.</summary>
    string? NameOf(string groupId);
}

public sealed record GroupText(string Name, string Description, string Avatar, string Language, bool IsOpen);
