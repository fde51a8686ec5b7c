using System.Globalization;
using System.Security.Cryptography;

namespace Tarnwick.Services.Api;

/// <summary>Checks players' names by the same rules that phones apply.</summary>
sealed class DisplayNames(Desk desk)
{
    const int Shortest = 3, Longest = 30;
    const char HalfSpace = '\u200C';
    const string Special = "!@#$%^&*()=+[]{};:,<>/?\"'\u200C";

    // Characters that separate words in the phones' filter.
    static readonly char[] separators = [' ', '_', '-', HalfSpace, '.', ',', '/', '\\', '+', '=', '`'];

    readonly HashSet<string> bad = [.. desk.Content.Filters.Words.Select(Key)];

    /// <summary>Key by which look-alike names collide.</summary>
    public static string Key(string name) =>
        string.Concat(Digits.Plain(name).Where(static c => c != HalfSpace && !char.IsWhiteSpace(c)).Select(static c => c switch
        {
            'ي' or 'ى' => 'ی',
            'ك' => 'ک',
            'ة' => 'ه',
            'أ' or 'إ' or 'آ' => 'ا',
            _ => char.ToLowerInvariant(c),
        }));

    VellErrorCode FaultOf(string name) =>
        name.Length is < Shortest or > Longest ? VellErrorCode.NotEnoughCharacter
        : name[0] == ' ' || name[^1] == ' ' ? VellErrorCode.StartEndSpace
        : name.Contains("  ", StringComparison.Ordinal) ? VellErrorCode.TwoOrMoreSpace
        : name.Contains($"{HalfSpace}{HalfSpace}", StringComparison.Ordinal) ? VellErrorCode.TwoOrMoreHalfSpace
        : name.Any(static c => char.IsControl(c) || char.GetUnicodeCategory(c) == UnicodeCategory.Format && c != HalfSpace) ? VellErrorCode.HasSpecialChars
        : IsBad(name) ? VellErrorCode.HasBadWords
        : name.Any(static c => Special.Contains(c, StringComparison.Ordinal)) || string.IsNullOrWhiteSpace(name) ? VellErrorCode.HasSpecialChars
        : VellErrorCode.Ok;

    bool IsBad(string name)
    {
        var words = name.Split(separators);
        for (var first = 0; first < words.Length; first++)
            for (var last = first + 1; last <= words.Length; last++)
                if (bad.Contains(Key(string.Concat(words[first..last])))) return true;
        return false;
    }

    public void CheckWords(string name)
    {
        if (FaultOf(name) is not VellErrorCode.Ok and var fault) throw new Refusal(fault);
    }

    /// <summary>Refuses a forbidden name, or one that another player has.</summary>
    public void Check(string name, long? owner = null)
    {
        CheckWords(name);
        if (IsTaken(name, owner)) throw new Refusal(VellErrorCode.NameIsNotUniq, new { offered_name = Free(name) });
    }

    bool IsTaken(string name, long? owner = null) =>
        desk.Store.First<int>($"SELECT count(*) FROM account WHERE name_key = {Key(name)} AND id IS NOT {owner}") > 0;

    /// <summary>First word of the names given to guests.</summary>
    public const string Guest = "مهمان";

    /// <summary>Whether a name was generated for a guest.</summary>
    public static bool IsMadeUp(string name) => name.StartsWith($"{Guest} ", StringComparison.Ordinal) && name[(Guest.Length + 1)..].All(char.IsDigit);

    /// <summary>A free name made of this one and a number.</summary>
    public string Free(string name)
    {
        if (name.Length > Longest - 7) name = name[..(Longest - 7)].TrimEnd();
        for (var most = 1000; ; most = Math.Min(most * 10, 1_000_000))
        {
            var free = $"{name} {Digits.Persian(RandomNumberGenerator.GetInt32(most / 10, most).ToString(CultureInfo.InvariantCulture))}";
            if (!IsTaken(free)) return free;
        }
    }
}
