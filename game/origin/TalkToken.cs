using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Tarnwick.Origin;

/// <summary>
/// Proves a player's identity to the talk service. Each player signs with his own key, which the web API gave only to him, so that nobody can speak in
/// another's name.
/// </summary>
public static class TalkToken
{
    /// <summary>A player's key, derived from a secret that the services share.</summary>
    public static string KeyOf(string secret, string account) => Sign(secret, account);

    /// <param name="purpose">The channel, or an empty text for the login.</param>
    /// <param name="until">Date and time in seconds until which it is valid.</param>
    public static string Make(string key, string account, string purpose, long until)
    {
        var time = until.ToString(CultureInfo.InvariantCulture);
        return $"{time}.{Sign(key, $"{account}\n{purpose}\n{time}")}";
    }

    public static bool IsGood(string token, string key, string account, string purpose, long now) =>
        token.Split('.') is [var time, _] && long.TryParse(time, NumberStyles.None, CultureInfo.InvariantCulture, out var until) && until >= now
        && CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(token), Encoding.UTF8.GetBytes(Make(key, account, purpose, until)));

    public static long Seconds(DateTime date) => new DateTimeOffset(date).ToUnixTimeSeconds();

    static string Sign(string key, string text) => Convert.ToHexString(HMACSHA256.HashData(Encoding.UTF8.GetBytes(key), Encoding.UTF8.GetBytes(text)));
}
