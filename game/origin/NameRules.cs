using System.Globalization;

namespace Tarnwick.Origin;

/// <summary>The rules for names of players and groups. Phones explain them to players, and the services check every name.</summary>
public static class NameRules
{
    public const int Shortest = 3, Longest = 30;

    const char HalfSpace = '\u200C';
    const string Special = "!@#$%^&*()=+[]{};:,<>/?\"'\u200C";

    /// <summary>The first fault of a name.</summary>
    /// <param name="isBad">Whether a text holds forbidden words. Phones and services look for them in different ways.</param>
    public static NameFilterValidationCallbackEnum FaultOf(string name, Func<string, bool> isBad, int shortest = Shortest)
    {
        if (name.Length < shortest || name.Length > Longest) return NameFilterValidationCallbackEnum.NotEnoughCharacter;
        if (name.StartsWith(' ') || name.EndsWith(' ')) return NameFilterValidationCallbackEnum.StartEndSpace;
        if (name.Any(IsInvisible)) return NameFilterValidationCallbackEnum.HasSpecialChars;
        if (isBad(name)) return NameFilterValidationCallbackEnum.HasBadWords;
        for (var i = 1; i < name.Length; i++)
        {
            if (name[i] != name[i - 1]) continue;
            if (name[i] == ' ') return NameFilterValidationCallbackEnum.TwoOrMoreSpace;
            if (name[i] == HalfSpace) return NameFilterValidationCallbackEnum.TwoOrMoreHalfSpace;
        }
        return string.IsNullOrWhiteSpace(name) || name.Any(Special.Contains)
            ? NameFilterValidationCallbackEnum.HasSpecialChars
            : NameFilterValidationCallbackEnum.Valid;
    }

    static bool IsInvisible(char c) => char.IsControl(c) || char.GetUnicodeCategory(c) == UnicodeCategory.Format && c != HalfSpace;
}

/// <summary>How long texts can be that players write for each other, and how large a file that they send to the host.</summary>
public static class TextRules
{
    public const int LongestMessage = 500, LongestGroupDescription = 200;

    /// <summary>In bytes.</summary>
    public const int LargestFile = 200 * 1024;
}
