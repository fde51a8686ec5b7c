namespace Tarnwick.Origin;

/// <summary>
/// Somebody who comes to the tea-house every day and takes a seat that no person takes. The device id lets its bearer sit down: it must
/// never be logged.
/// </summary>
public sealed record Regular(string UniqId, string DeviceId, string DisplayName)
{
    /// <summary>Whoever names a number of seats beside the type "Random" gets a table at once: they take all seats but his.</summary>
    public const string Seats = "Seats";

    public override string ToString() => DisplayName;
}
