using Tarnwick.Match.Net;
using Tarnwick.Origin;
using Tarnwick.Regulars;
using Tarnwick.Services;

namespace Tarnwick.App;

/// <summary>Plays the regulars in this program, one thread for each match. Separate programs would take as long to start as phones.</summary>
public sealed class RegularsBeside : IRegulars
{
    public IDisposable Seat(MatchData match, Regular[] regulars) => Company.Seat(match, regulars);
}
