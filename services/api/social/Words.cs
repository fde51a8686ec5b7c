using System.Globalization;
using System.Text;

namespace Tarnwick.Services.Api;

/// <summary>Cleans and masks texts that players write for others.</summary>
sealed class Words
{
    /// <summary>
    /// Far more than any of these texts may have. The filter would take minutes for one as long as a request can be, and all other requests wait meanwhile.
    /// </summary>
    const int Longest = 4 * TextRules.LongestMessage;

    readonly TextFilter filter = new();

    public Words(Desk desk) => filter.Init(new TextFilterInitArgs([.. desk.Content.Filters.Words.SelectMany(Announcements.Spellings)]));

    /// <summary>A player's text in one line, with insults masked, and without characters that would disturb the lines around it.</summary>
    public string MakeSafe(string text) => text.Length <= Longest
        ? ((TextFilterCallback)filter.Filter(new TextFilterArgs(Clean(text)))).FilteredStatement
        : throw new Refusal(VellErrorCode.InvalidRequest);

    static string Clean(string text)
    {
        // Most combining marks on one letter that any language uses. More of them would cover the lines above.
        const int most = 2;
        var (clean, marks) = (new StringBuilder(), 0);
        foreach (var c in text)
        {
            var kind = char.GetUnicodeCategory(c);
            marks = kind is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark ? marks + 1 : 0;
            if (char.IsWhiteSpace(c)) clean.Append(' ');
            else if (marks <= most && kind is not UnicodeCategory.Control && (kind is not UnicodeCategory.Format || c is '\u200C' or '\u200D')) clean.Append(c);
        }
        return $"{clean}".Trim();
    }
}
