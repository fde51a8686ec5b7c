namespace Tarnwick.Origin;

/// <summary>A regular, who takes a free seat. The device id gives access to the seat, so it must never be logged.</summary>
public sealed record Regular(string UniqId, string DeviceId, string DisplayName)
{
    /// <summary>Key for a number of seats, used with the type "Random": the match starts at once, with regulars on the other seats.</summary>
    public const string Seats = "Seats";

    public override string ToString() => DisplayName;
}
