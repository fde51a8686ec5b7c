using System.Text.Json;
using System.Text.RegularExpressions;

namespace Tarnwick.Services.Api;

/// <param name="Token">Its hash.</param>
/// <param name="About">Who pays and for what, as the market was told.</param>
sealed record Payment(string Token, int Amount, bool IsPaid, bool IsRefused, DateTime At, string About);

/// <summary>What players pay, and the pages on which they do: they speak as a bank's do, but no money moves there.</summary>
sealed partial class PaymentDesk(Desk desk)
{
    const string Closed = "این پرداخت بسته شده. از بازارچه دوباره شروع کن.";

    /// <summary>How long a payment may take.</summary>
    public static readonly TimeSpan Patience = TimeSpan.FromMinutes(30);

    ApiStore Store => desk.Store;

    /// <summary>Where real money is paid, if it is.</summary>
    public Gateway? Gateway { get; set; }

    public Payment? Find(string token) => Store.First<Payment>($"SELECT token_hash, amount, is_paid, is_refused, at, about FROM payment WHERE token_hash = {token}");

    /// <summary>The payment for something that hasn't been booked yet: rather one that is paid than one that may be, and that rather than one that was refused.</summary>
    public Payment? FindFor(string about, int amount, DateTime since) => Store.First<Payment>($"""
        SELECT token_hash, amount, is_paid, is_refused, at, about FROM payment
        WHERE about = {about} AND amount = {amount} AND at >= {since} AND token_hash NOT IN (SELECT token FROM invoice WHERE token IS NOT NULL)
        ORDER BY is_paid DESC, is_refused, at LIMIT 1
        """);

    /// <summary>Notes what a real gateway has told.</summary>
    public void Learn(string token, int amount) => Store.Run($"""
        INSERT INTO payment (token_hash, amount, is_paid, at) VALUES ({Secret.Hash(token)}, {amount}, 1, {desk.Now}) ON CONFLICT DO NOTHING
        """);

    /// <summary>Forgets what was paid and not yet booked: it may have been play money, and a gateway can be asked again.</summary>
    public void ForgetOpen() => Store.Run($"DELETE FROM payment WHERE token_hash NOT IN (SELECT token FROM invoice WHERE token IS NOT NULL)");

    /// <summary>A program asks for a payment, as it would ask a bank.</summary>
    public Reply Request(Request form)
    {
        int amount;
        string about;
        try
        {
            using var wish = JsonDocument.Parse(form["body"]);
            amount = (int)wish.RootElement.GetProperty("Amount").GetDecimal();
            about = wish.RootElement.TryGetProperty("Description", out var description) && Described().Match(description.GetString() ?? "") is { Success: true } told
                ? $"{told.Groups[1]},{told.Groups[2]}" : "";
        }
        catch (Exception e) when (e is JsonException or KeyNotFoundException or InvalidOperationException or OverflowException or FormatException)
        {
            return new(JsonSerializer.SerializeToUtf8Bytes(new { Status = -1, Authority = "" }));
        }
        return new(JsonSerializer.SerializeToUtf8Bytes(new { Status = 100, Authority = Begin(amount, about) }));
    }

    [GeneratedRegex("^UniqId: (.+), (?:Sku|PackageId): (.+)$")]
    private static partial Regex Described();

    string Begin(int amount, string about)
    {
        var token = Secret.New();
        Store.Run($"INSERT INTO payment (token_hash, amount, at, about) VALUES ({Secret.Hash(token)}, {amount}, {desk.Now}, {about})");
        return token;
    }

    /// <summary>Another store, which is told who wants what. It asks for what the invoice says, whatever the goods cost by now.</summary>
    public Reply Visit(Request form)
    {
        var wish = form["developer_payload"];
        // The phone gives up an invoice that is too old: nobody may begin to pay for it then.
        if (Store.First<int?>($"""
            SELECT price FROM invoice JOIN account ON account.id = account
            WHERE unique_id || ',' || store_item = {wish} AND store_item = {form["package"]} AND state = 'Open' AND at > {desk.Now - Patience}
            ORDER BY invoice.id DESC LIMIT 1
            """) is not { } price) return Pages.Tell("قهوه‌خانه", Closed);
        var back = $"redirect_uri={Uri.EscapeDataString(form["redirect_uri"])}&state={Uri.EscapeDataString(form["state"])}";
        return new([], Status: 302, Location: form.Link($"{Backend.PaymentPage}{Begin(price, wish)}?market={(int)EnumMarketTarget.SibApp}&{back}"));
    }

    /// <summary>The page on which the player pays, or doesn't. It asks once.</summary>
    public Reply Pay(Request form)
    {
        var token = form.Path[(form.Path.LastIndexOf('/') + 1)..];
        if (Find(Secret.Hash(token)) is not { } payment) return Reply.Missing;
        if (payment.IsRefused || !payment.IsPaid && desk.Now >= payment.At + Patience) return Pages.Tell("قهوه‌خانه", Closed);
        if (payment.IsPaid) return GoBack(true);
        if (form["choice"] is not { Length: > 0 } choice)
            return Pages.Ask(
                form, "قهوه‌خانه", $"{payment.Amount} تومان. پول واقعی جابه‌جا نمی‌شود؛ این‌جا همه‌چیز بازی است.",
                [("pay", "می‌پردازم"), ("cancel", "پشیمان شدم")], null, ("market", form["market"]));
        var pays = choice == "pay";
        Store.Run($"UPDATE payment SET is_paid = {pays}, is_refused = {!pays} WHERE token_hash = {Secret.Hash(token)}");
        return GoBack(pays);

        Reply GoBack(bool isPaid) => Pages.GoBack(
            form,
            form.Int("market") != (int)EnumMarketTarget.SibApp ? $"Authority={token}&Status={(isPaid ? "OK" : "NOK")}" : isPaid ? $"purchase_id={token}" : "");
    }

    /// <summary>Tells whoever sells something whether it was paid.</summary>
    public Reply Verify(Request form)
    {
        try
        {
            using var question = JsonDocument.Parse(form["body"]);
            var isPaid = Find(Secret.Hash(question.RootElement.GetProperty("Authority").GetString() ?? "")) is { IsPaid: true } payment
                && payment.Amount == question.RootElement.GetProperty("Amount").GetDecimal();
            return new(JsonSerializer.SerializeToUtf8Bytes(new { Status = isPaid ? 100 : -21 }));
        }
        catch (Exception e) when (e is JsonException or KeyNotFoundException or InvalidOperationException or FormatException)
        {
            return new(JsonSerializer.SerializeToUtf8Bytes(new { Status = -1 }));
        }
    }
}
