using System.Security.Cryptography;
using System.Text;

namespace Tarnwick.Services.Api;

/// <summary>Keys and tokens. Only their owners have them; the database holds hashes.</summary>
static class Secret
{
    public static string New() => RandomNumberGenerator.GetHexString(32, lowercase: true);

    public static string Hash(string secret) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(secret)));
}
