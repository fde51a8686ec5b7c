using System.Globalization;
using Tarnwick.Lobby;

namespace Tarnwick.Services.Api;

/// <summary>What players write for others, as others get to read it.</summary>
sealed class Words
{
    readonly TextFilter filter = new();

    public Words(Desk desk) => filter.Init(new TextFilterInitArgs([.. desk.Content.Filters.Words.SelectMany(Announcements.Spellings)]));

    /// <summary>One line of letters, with nothing in it that would turn the lines of others, and its insults masked.</summary>
    public string Mend(string text) => ((TextFilterCallback)filter.Filter(new TextFilterArgs(Clean(text)))).FilteredStatement;

    static string Clean(string text) => string.Concat(text.Select(static c => char.IsWhiteSpace(c) ? ' ' : c).Where(static c =>
        !char.IsControl(c) && (char.GetUnicodeCategory(c) != UnicodeCategory.Format || c is '\u200C' or '\u200D'))).Trim();
}
