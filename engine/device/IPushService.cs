namespace Tarnwick.Engine;

/// <summary>Push messages that wake the player's phone.</summary>
public interface IPushService
{
    /// <summary>Carries the phone's address for push messages. Anybody who knows it can send some: never log it.</summary>
    Signal<string> TokenReceived { get; }

    /// <summary>A push message has arrived while the program runs; carries its sender.</summary>
    Signal<string> MessageReceived { get; }

    /// <summary>Prepares the phone for push messages. Returns what is missing, or an empty text.</summary>
    Task<string> Prepare();
}
