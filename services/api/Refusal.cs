namespace Tarnwick.Services.Api;

/// <summary>Ends a request with an error code, and undoes its changes, except those that must be remembered, such as a wrong code.</summary>
sealed class Refusal(VellErrorCode code, object? response = null) : Exception(code.ToString())
{
    public VellErrorCode Code => code;
    public object? Response => response;
    public bool KeepsChanges { get; init; }
}

static class RefusedAllowance
{
    public static void Take<T>(this Allowance<T> allowance, T who) where T : notnull
    {
        if (!allowance.TryTake(who)) throw new Refusal(VellErrorCode.TryLater);
    }
}
