using System.Text.Json;

namespace Tarnwick.Services.Api;

/// <summary>Asks Google who a player is.</summary>
/// <param name="Page">On which they do it, in their browser.</param>
/// <param name="Tokens">The address that tells who came back with a code.</param>
/// <param name="Id">By which Google knows the house, with its secret.</param>
/// <param name="Return">Our own address for this, as it is registered there.</param>
public sealed class GoogleClient(string Page, string Tokens, string Id, string Secret, string Return) : IDisposable
{
    readonly HttpClient http = new() { Timeout = TimeSpan.FromSeconds(10) };

    /// <param name="state">Comes back with the browser.</param>
    public string PageFor(string state) =>
        $"{Page}?client_id={Id}&redirect_uri={Return}&response_type=code&scope=email%20profile&state={Uri.EscapeDataString(state)}";

    /// <summary>The player's address; null when the code proves none.</summary>
    public async Task<string?> OwnerOf(string code)
    {
        try
        {
            using var question = new FormUrlEncodedContent(new Dictionary<string, string>
            {
                ["code"] = code, ["client_id"] = Id, ["client_secret"] = Secret, ["redirect_uri"] = Return, ["grant_type"] = "authorization_code",
            });
            using var reply = await http.PostAsync(Tokens, question);
            using var answer = JsonDocument.Parse(await reply.EnsureSuccessStatusCode().Content.ReadAsStringAsync());
            // The token comes from Google's own address, so its signature needs no check.
            var claims = answer.RootElement.GetProperty("id_token").GetString()!.Split('.')[1].Replace('-', '+').Replace('_', '/');
            using var owner = JsonDocument.Parse(Convert.FromBase64String(claims.PadRight((claims.Length + 3) / 4 * 4, '=')));
            return owner.RootElement.GetProperty("email_verified").GetBoolean() ? owner.RootElement.GetProperty("email").GetString()!.ToLowerInvariant() : null;
        }
        catch (Exception e) when (e is HttpRequestException or OperationCanceledException or JsonException or KeyNotFoundException or InvalidOperationException
            or FormatException or IndexOutOfRangeException or NullReferenceException) { return null; }
    }

    public void Dispose() => http.Dispose();
}
