using System.Text.Json;

namespace Tarnwick.Lobby;

/// <summary>Reads to which groups a player belongs, from what the services tell others of him.</summary>
static class ShownGroup
{
    public static ApiSocialGroupList[] Read(string groups)
    {
        if (groups.Length == 0) return [];
        try { return new Payload(groups).Read<ApiSocialGroupList[]>("Groups"); }
        catch (JsonException e)
        {
            GameProcess.Current.Log.Error("Groups", e.Message);
            return [];
        }
    }

    /// <summary>The one that stands beside his name; null when he shows none.</summary>
    public static ApiSocialGroup? Of(ApiSocialGroupList[] groups, string selected) => Array.Find(groups, one => one.Group.Id == selected)?.Group;
}
