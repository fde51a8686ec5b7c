using System.Text.Json;

namespace Tarnwick.Lobby;

/// <summary>Writes and reads the groups of a player, in the format in which the members of a table are sent them.</summary>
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

    public static string Write(IEnumerable<ApiSocialGroupList> groups) => VellSimpleJson.SerializeObject(new
    {
        Groups = groups.Select(static one => new
        {
            group = new
            {
                id = one.Group.Id, name = one.Group.Name, description = one.Group.Description, avatar_url = one.Group.AvatarUrl, open = one.Group.Open,
                level = one.Group.Level, edge_count = one.Group.EdgeCount, max_count = one.Group.MaxCount,
            },
            state = one.State,
        }),
    });

    /// <summary>The group shown beside a player's name: his choice, or else the first. Null for players without groups.</summary>
    public static ApiSocialGroup? Of(ApiSocialGroupList[] groups, string selected) =>
        (Array.Find(groups, one => one.Group.Id == selected) ?? groups.FirstOrDefault())?.Group;
}
