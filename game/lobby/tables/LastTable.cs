using System.Text.Json;

namespace Tarnwick.Lobby;

/// <summary>
/// The friends' table from which the player went to his last match, so that he meets the same friends for the next one. It lies on the phone's disk, because
/// his program may have ended during the match.
/// </summary>
/// <param name="Setting">With the password, which an invited player never typed.</param>
public sealed record LastTable(string OwnerId, string OwnerName, string Name, LobbySetting Setting)
{
    static readonly JsonSerializerOptions format = new() { IncludeFields = true };

    /// <summary>Others may also play on this phone, and mustn't get in with the player's password.</summary>
    static string Key => $"{nameof(LastTable)} {VellApi.UniqueId}";

    /// <summary>Null if there was none.</summary>
    public static LastTable? Read(Preferences kept)
    {
        try { return kept.Has(Key) ? JsonSerializer.Deserialize<LastTable>(kept.Get(Key), format) : null; }
        catch (JsonException) { return null; }
    }

    public static void Forget(Preferences kept) => kept.Delete(Key);

    public static void Keep(Preferences kept, FriendsTable table) =>
        kept.Set(Key, JsonSerializer.Serialize(new LastTable(table.OwnerId, table.NameOf(table.OwnerId), table.Name, table.Setting), format));
}
