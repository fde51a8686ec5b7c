namespace Tarnwick.Services.Api;

/// <summary>Ends a request with a code. What it did until then is undone, unless it must be remembered, as a wrong code is.</summary>
sealed class Refusal(VellErrorCode code, object? response = null) : Exception(code.ToString())
{
    public VellErrorCode Code => code;
    public object? Response => response;
    public bool Keeps { get; init; }
}

static class RefusedAllowance
{
    public static void Take<T>(this Allowance<T> allowance, T who) where T : notnull
    {
        if (!allowance.TryTake(who)) throw new Refusal(VellErrorCode.TryLater);
    }
}
