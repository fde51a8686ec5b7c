using System.Text.Json;

namespace Tarnwick.Lobby.Origin;

/// <summary>
/// A seat at a local table that no person takes. Whoever asks for such a table, with the entry <see cref="Seats"/> beside the
/// type "Random", is told the other seats and has them played. The device id lets its bearer sit down: it must never be logged.
/// </summary>
public sealed record ScriptedPlayer(string UniqId, string DeviceId, string DisplayName)
{
    /// <summary>How many seats the local table is to have, the asker's among them.</summary>
    public const string Seats = "Seats";

    const string Told = "ScriptedPlayers", Alone = "PlaysAlone";

    /// <param name="forOne">Whether only one person sits with them: without him, there is nobody left to play with.</param>
    public static CustomDynamicData[] Write(ScriptedPlayer[] players, bool forOne) =>
        [new(Told, JsonSerializer.Serialize(players)), new(Alone, forOne ? "True" : "False")];

    public static bool AreForOne(CustomDynamicDataHandler data) => data.Text(Alone) != "False";

    /// <summary>Finds them among what the phone learned with the match server's address; there are none at other tables.</summary>
    public static ScriptedPlayer[] Read(CustomDynamicDataHandler data) =>
        data.Text(Told) is { Length: > 0 } told ? JsonSerializer.Deserialize<ScriptedPlayer[]>(told) ?? [] : [];

    /// <summary>The next table may be another's.</summary>
    public static void Forget(CustomDynamicDataHandler data) => data.Remove(Told);

    public override string ToString() => DisplayName;
}
