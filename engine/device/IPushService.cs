namespace Tarnwick.Engine;

/// <summary>Wakes the player's phone with messages, where its system has something of the kind.</summary>
public interface IPushService
{
    /// <summary>Brings the name under which this phone can be reached. Whoever knows it can write there: it must never be logged.</summary>
    Signal<string> TokenReceived { get; }

    /// <summary>A message came while the program runs; tells from whom.</summary>
    Signal<string> MessageReceived { get; }

    /// <summary>Readies what the service needs of the phone. Answers what is missing; nothing when all is there.</summary>
    Task<string> Prepare();
}
