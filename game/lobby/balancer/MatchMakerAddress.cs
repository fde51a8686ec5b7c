using System.Text.Json;

namespace Tarnwick.Lobby.Balancer;

/// <summary>Where the web API sends a phone, and whom that player does not want to meet.</summary>
readonly record struct MatchMakerAddress(VellErrorCode Code, string Ip = "", int Port = 0, params string[] BlackList)
{
    public static async Task<MatchMakerAddress> Ask(string uniqId, EnumConnectMatchType matchType)
    {
        try
        {
            var reply = await DataBaseManager.AsyncPost("GetMatchMaker",
            [
                new("device_id", GameProcess.Current.The<Device>().Id),
                new("unique_id", uniqId),
                new("identifier", matchType.ToString()),
            ]);
            if (PostResponseExt.PostFailed(reply)) return new(VellErrorCode.PostFailed);
            var (error, response) = PostResponseExt.GetResponse(reply);
            return error == VellErrorCode.Ok ? Read(response) : new(error);
        }
        catch (Exception e) when (e is JsonException or KeyNotFoundException or InvalidOperationException)
        {
            GameProcess.Current.Log.Error("GetMatchMaker", e.Message);
            return new(VellErrorCode.PostFailed);
        }
    }

    static MatchMakerAddress Read(string response)
    {
        var members = Object(VellSimpleJson.DeserializeObject(response));
        var address = CustomStringDataExtensions.DeserializeHandler(members["match_maker_data"]?.ToString() ?? "");
        address.GetValue("ip", out var ip);
        // The address has a "server_port" too, which is not for phones.
        address.GetValue("player_port", out var port);
        var blackList = VellSimpleJson.DeserializeObject(members["black_list"]?.ToString()) as JsonArray
            ?? throw new JsonException("The black list is no list.");
        return new(VellErrorCode.Ok, ip, port.ToInt(),
            [.. blackList.Select(static player => Object(player)["unique_id"]?.ToString() ?? "")]);
    }

    static JsonObject Object(object? value) => value as JsonObject ?? throw new JsonException("The reply lacks an object.");
}
