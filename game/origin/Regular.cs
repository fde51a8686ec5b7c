namespace Tarnwick.Origin;

/// <summary>A regular, who takes a seat that no person takes. The device id lets its bearer sit down: it must never be logged.</summary>
public sealed record Regular(string UniqId, string DeviceId, string DisplayName)
{
    /// <summary>The key for a number of seats beside the type "Random": such a table begins at once, with regulars on the other seats.</summary>
    public const string Seats = "Seats";

    public override string ToString() => DisplayName;
}
