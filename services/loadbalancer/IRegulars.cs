namespace Tarnwick.Services;

/// <summary>Plays the seats that no person takes.</summary>
public interface IRegulars
{
    /// <summary>Seats some of them at a match whose server listens, until it is over or the answer is disposed of.</summary>
    IDisposable Seat(MatchData match, Regular[] regulars);
}
