using System.Net.Http.Json;
using System.Text;
using System.Text.Json;

namespace Tarnwick.Services.Api;

/// <summary>The payment gateway for real money.</summary>
/// <param name="Address">Beginning of all its addresses.</param>
/// <param name="Merchant">The host's id at the gateway.</param>
public sealed class Gateway(string Address, string Merchant) : IDisposable
{
    readonly string root = $"{Address.TrimEnd('/')}/";
    readonly HttpClient http = new() { Timeout = TimeSpan.FromSeconds(10) };

    /// <summary>Whether an amount was paid; null if the gateway doesn't answer, which says nothing about the payment.</summary>
    public async Task<bool?> IsPaid(string token, int amount)
    {
        try
        {
            using var question = new StringContent(
                JsonSerializer.Serialize(new { MerchantId = Merchant, Authority = token, Amount = amount }), Encoding.UTF8, "application/json");
            using var reply = await http.PostAsync($"{root}pg/rest/WebGate/PaymentVerification.json", question);
            var answer = await reply.EnsureSuccessStatusCode().Content.ReadFromJsonAsync<JsonElement>();
            // 101: verified before.
            return answer.GetProperty("Status").GetInt32() is 100 or 101;
        }
        catch (Exception e) when (
            e is HttpRequestException or OperationCanceledException or JsonException or KeyNotFoundException or InvalidOperationException)
        {
            return null;
        }
    }

    public void Dispose() => http.Dispose();
}
