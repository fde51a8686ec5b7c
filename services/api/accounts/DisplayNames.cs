using System.Globalization;
using System.Security.Cryptography;

namespace Tarnwick.Services.Api;

/// <summary>Checks players' names, and finds free ones.</summary>
sealed class DisplayNames(Desk desk)
{
    const char HalfSpace = '\u200C';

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

    bool IsBad(string name)
    {
        var words = name.Split(TextFilter.Separators);
        for (var first = 0; first < words.Length; first++)
            for (var last = first + 1; last <= words.Length; last++)
                if (bad.Contains(Key(string.Concat(words[first..last])))) return true;
        return false;
    }

    public void CheckWords(string name)
    {
        // Each fault has an error of the same name.
        if (NameRules.FaultOf(name, IsBad) is not NameFilterValidationCallbackEnum.Valid and var fault) throw new Refusal(Enum.Parse<VellErrorCode>($"{fault}"));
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
        if (name.Length > NameRules.Longest - 7) name = name[..(NameRules.Longest - 7)].TrimEnd();
        for (var most = 1000; ; most = Math.Min(most * 10, 1_000_000))
        {
            var free = $"{name} {Digits.Persian(RandomNumberGenerator.GetInt32(most / 10, most).ToString(CultureInfo.InvariantCulture))}";
            if (!IsTaken(free)) return free;
        }
    }
}
