using System.Globalization;
using System.Net;
using System.Runtime.CompilerServices;
using System.Text;

namespace Tarnwick.Services.Api;

/// <summary>A piece of HTML. Everything inserted is escaped, unless it is such a piece itself.</summary>
[InterpolatedStringHandler]
readonly struct Html(int literalLength, int holes)
{
    readonly StringBuilder written = new(literalLength + holes * 16);

    public void AppendLiteral(string markup) => written.Append(markup);
    public void AppendFormatted(Html piece) => written.Append(piece.written);
    public void AppendFormatted<T>(T text) => written.Append(WebUtility.HtmlEncode(Convert.ToString(text, CultureInfo.InvariantCulture)));

    public void AppendFormatted(IEnumerable<Html> pieces)
    {
        foreach (var piece in pieces) written.Append(piece.written);
    }

    public override string ToString() => written?.ToString() ?? "";
}
