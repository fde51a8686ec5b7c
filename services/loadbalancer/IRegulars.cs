namespace Tarnwick.Services;

/// <summary>Plays the seats that no person takes.</summary>
public interface IRegulars
{
    /// <summary>Lets regulars join a match whose server listens. They leave when it is over, or when the result is disposed.</summary>
    IDisposable Seat(MatchData match, Regular[] regulars);
}
