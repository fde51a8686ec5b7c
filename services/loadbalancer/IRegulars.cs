namespace Tarnwick.Services;

/// <summary>Plays the seats that no person takes.</summary>
public interface IRegulars
{
    /// <summary>Seats some of them at a match whose server listens, until it is over or the answer is disposed of.</summary>
    IDisposable Seat(MatchData match, Regular[] regulars);
}

/// <summary>They play in this program, each table on a thread of its own: a program for each match would have to begin like a phone.</summary>
public sealed class RegularsBeside : IRegulars
{
    public IDisposable Seat(MatchData match, Regular[] regulars) => Company.Seat(match, regulars);
}
