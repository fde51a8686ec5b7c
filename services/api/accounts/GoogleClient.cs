using System.Text.Json;

namespace Tarnwick.Services.Api;

/// <summary>Asks Google whose account it is.</summary>
/// <param name="Page">Address of the page on which players sign in.</param>
/// <param name="Tokens">Address that exchanges a returned code for the player's identity.</param>
/// <param name="Id">The services' client id at Google; its secret follows.</param>
/// <param name="Return">Our own address to which browsers return, as registered at Google.</param>
public sealed class GoogleClient(string Page, string Tokens, string Id, string Secret, string Return) : IDisposable
{
    readonly HttpClient http = new() { Timeout = TimeSpan.FromSeconds(10) };

    /// <param name="state">Sent back unchanged with the browser.</param>
    public string PageFor(string state) =>
        $"{Page}?client_id={Id}&redirect_uri={Return}&response_type=code&scope=email%20profile&state={Uri.EscapeDataString(state)}";

    /// <summary>The player's mail address; null if the code is invalid.</summary>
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
            or FormatException or IndexOutOfRangeException or NullReferenceException)
        {
            return null;
        }
    }

    public void Dispose() => http.Dispose();
}
