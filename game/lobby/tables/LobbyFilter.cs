namespace Tarnwick.Lobby;

/// <summary>The kinds of filters for the list of tables.</summary>
public enum LobbyFilterByEnum { LobbyName, HostName, Setup, LobbyNameAndHostName, CreateTime, Lock, Open, Teammate, None, Nothing }

/// <param name="Values">For groups: those of which the player is a member.</param>
public sealed record LobbyFilterInfo(LobbyFilterByEnum Type, string Value = "", params IReadOnlyList<string> Values)
{
    /// <summary>Keeps every table.</summary>
    public static readonly LobbyFilterInfo All = new(LobbyFilterByEnum.Nothing);

    public bool Keeps(LobbyInfo table) => Type switch
    {
        LobbyFilterByEnum.LobbyName => table.LobbyName.Contains(Value, StringComparison.Ordinal),
        LobbyFilterByEnum.HostName => table.OwnerName.Contains(Value, StringComparison.Ordinal),
        // Matches and lobbies write some of these ids with different capitals.
        LobbyFilterByEnum.Setup => table.SetupId.Contains(Value, StringComparison.OrdinalIgnoreCase),
        LobbyFilterByEnum.LobbyNameAndHostName => Has(table.LobbyName) || Has(table.OwnerName),
        LobbyFilterByEnum.Lock => table.HavePassword,
        LobbyFilterByEnum.Open => !table.HavePassword && (!table.HaveGroupLimit || Values.Contains(table.TargetGroupLimit)),
        LobbyFilterByEnum.Teammate => table.HaveGroupLimit,
        LobbyFilterByEnum.Nothing => true,
        _ => false,
    };

    bool Has(string name) => Key(name).Contains(Key(Value), StringComparison.OrdinalIgnoreCase);

    /// <summary>Keyboards have different characters for digits and some letters that look the same, and many have no half-space.</summary>
    static string Key(string text) => string.Concat(text.Where(static c => c is not (' ' or '\u200C')).Select(static c => c switch
    {
        'ي' or 'ى' => 'ی',
        'ك' => 'ک',
        _ => char.IsDigit(c) ? (char)('0' + char.GetNumericValue(c)) : c,
    }));
}
