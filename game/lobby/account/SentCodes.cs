namespace Tarnwick.Lobby;

/// <summary>
/// The codes that were sent to phone numbers lately. A number gets no new one for a while, so a player who has left the page for his code goes on with the one
/// that he has.
/// </summary>
sealed class SentCodes
{
    readonly Dictionary<(bool IsOwn, string Number), (string Token, double Time)> sent = [];

    /// <param name="isOwn">Whether the code adds the number to the player's account. Such a code doesn't open the account of a number.</param>
    public void Add(bool isOwn, string number, string token) => sent[(isOwn, number)] = (token, GameProcess.Current.Time);

    public void Remove(bool isOwn, string number) => sent.Remove((isOwn, number));

    /// <summary>The token of the last code, and the seconds until another one can be sent; null if that is possible now.</summary>
    public (string Token, int Wait)? Find(bool isOwn, string number)
    {
        if (!sent.TryGetValue((isOwn, number), out var code)) return null;
        var wait = (int)Math.Ceiling(code.Time + TabOneTimeCode.COUNTER_BASE_VALUE - GameProcess.Current.Time);
        return wait > 0 ? (code.Token, wait) : null;
    }
}
