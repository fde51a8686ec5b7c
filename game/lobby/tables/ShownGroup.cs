using System.Text.Json;

namespace Tarnwick.Lobby.Tables;

/// <summary>Reads which group a player shows beside his name, from what the services tell of him.</summary>
static class ShownGroup
{
    /// <summary>Empty when he shows none.</summary>
    public static string NameOf(string groups, string selected)
    {
        if (selected.Length == 0) return "";
        try { return Array.Find(new Payload(groups).Read<ApiSocialGroupList[]>("Groups"), one => one.Group.Id == selected)?.Group.Name ?? ""; }
        catch (JsonException e)
        {
            GameProcess.Current.Log.Error("Groups", e.Message);
            return "";
        }
    }
}
