using System.Buffers;

namespace Tarnwick.Lobby;

/// <summary>Checks texts that a player writes for others, and tells him the reason for a refusal.</summary>
public static class Writing
{
    static readonly SearchValues<char> lineBreaks = SearchValues.Create("\n\r");

    public static async Task<bool> IsDecent(string text)
    {
        if ((await MasterJobManager.DoJob(new MasterJobFilter(FilterType.Text, new TextFilterArgs(text)))).Result is not TextFilterCallback { Filtered: true })
            return true;
        await Popups.Tell("Profile", "HasBadWords");
        return false;
    }

    public static async Task<bool> IsShort(string text)
    {
        if (text.Length <= TextRules.LongestMessage) return true;
        await Popups.Tell("Social", "TooLong");
        return false;
    }

    public static async Task<bool> IsOneLine(string text)
    {
        if (!text.AsSpan().ContainsAny(lineBreaks)) return true;
        await Popups.Tell("Profile", "OneLineOnly");
        return false;
    }
}
