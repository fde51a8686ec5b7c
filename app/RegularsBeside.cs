using Tarnwick.Match.Net;
using Tarnwick.Origin;
using Tarnwick.Regulars;
using Tarnwick.Services;

namespace Tarnwick.App;

/// <summary>They play in this program, each table on a thread of its own: a program for each match would have to begin like a phone.</summary>
public sealed class RegularsBeside : IRegulars
{
    public IDisposable Seat(MatchData match, Regular[] regulars) => Company.Seat(match, regulars);
}
