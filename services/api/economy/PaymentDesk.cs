using System.Globalization;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace Tarnwick.Services.Api;

/// <param name="Token">Hash of the payment's token.</param>
/// <param name="About">Who pays and for what, as the payment's description says; may be empty.</param>
sealed record Payment(string Token, int Amount, bool IsPaid, bool IsRefused, DateTime At, string About)
{
    public bool IsBy(Account player) => About.Length == 0 || About.StartsWith($"{player.UniqueId},", StringComparison.Ordinal);
}

/// <summary>Payments, and the pages for play money. These speak the protocol of a real gateway, but no money moves.</summary>
sealed partial class PaymentDesk(Desk desk)
{
    /// <summary>Columns for an invoice's end, and for a payment's invoice.</summary>
    public const string Schema = """
        ALTER TABLE invoice ADD COLUMN ends_at TEXT;
        ALTER TABLE payment ADD COLUMN invoice INTEGER REFERENCES invoice;
        CREATE INDEX payment_of ON payment (invoice);
        """;

    /// <summary>Longest description of a payment. Real names and goods are shorter.</summary>
    const int LongestDescription = 200;

    const string Closed = "این پرداخت بسته شده. از بازارچه دوباره شروع کن.";

    /// <summary>Time within which a payment must be made.</summary>
    public static readonly TimeSpan PaymentTime = TimeSpan.FromMinutes(30);

    readonly Allowance<string> perAddress = new(atOnce: 20, TimeSpan.FromMinutes(1), desk.Time);

    ApiStore Store => desk.Store;

    /// <summary>The gateway for real money; null without one.</summary>
    public Gateway? Gateway { get; set; }

    public Payment? Find(string token) =>
        Store.First<Payment>($"SELECT token_hash, amount, is_paid, is_refused, at, about FROM payment WHERE token_hash = {token}");

    /// <summary>
    /// An invoice's payment: the one that was made, or else the last one begun. Strangers can begin and refuse payments, so refused ones come last.
    /// </summary>
    public Payment? FindFor(long invoice) => Store.First<Payment>($"""
        SELECT token_hash, amount, is_paid, is_refused, at, about FROM payment WHERE invoice = {invoice} ORDER BY is_paid DESC, is_refused, rowid DESC LIMIT 1
        """);

    /// <summary>Deletes payments that weren't made within a day.</summary>
    public void Settle() => Store.Run($"DELETE FROM payment WHERE NOT is_paid AND at < {desk.Now.AddDays(-1)}");

    /// <summary>Stores a payment that a real gateway has confirmed.</summary>
    public void Learn(string token, int amount) => Store.Run($"""
        INSERT INTO payment (token_hash, amount, is_paid, at) VALUES ({Secret.Hash(token)}, {amount}, 1, {desk.Now}) ON CONFLICT DO NOTHING
        """);

    /// <summary>Deletes payments that were made but not booked: they may have been play money, and a real gateway can be asked again.</summary>
    public void ForgetOpen() => Store.Run($"DELETE FROM payment WHERE token_hash NOT IN (SELECT token FROM invoice WHERE token IS NOT NULL)");

    /// <summary>Whether an address may begin another payment. Payments are kept for a day.</summary>
    bool MayBegin(Request form) => form.IsFromHere || perAddress.TryTake(form.From);

    /// <summary>Registers a payment for a program, as a gateway would.</summary>
    public Reply Request(Request form)
    {
        if (!MayBegin(form)) return Refused();
        int amount;
        string about;
        try
        {
            using var wish = JsonDocument.Parse(form["body"]);
            amount = (int)wish.RootElement.GetProperty("Amount").GetDecimal();
            var description = wish.RootElement.TryGetProperty("Description", out var text) ? text.GetString() ?? "" : "";
            if (description.Length > LongestDescription) return Refused();
            about = Described().Match(description) is { Success: true } told ? $"{told.Groups[1]},{told.Groups[2]}" : "";
        }
        catch (Exception e) when (e is JsonException or KeyNotFoundException or InvalidOperationException or OverflowException or FormatException)
        {
            return Refused();
        }
        return new(JsonSerializer.SerializeToUtf8Bytes(new { Status = 100, Authority = Begin(amount, about) }));

        static Reply Refused() => new(JsonSerializer.SerializeToUtf8Bytes(new { Status = -1, Authority = "" }));
    }

    [GeneratedRegex("^UniqId: (.+), (?:Sku|PackageId): (.+)$")]
    private static partial Regex Described();

    string Begin(int amount, string about, long? invoice = null)
    {
        var token = Secret.New();
        Store.Run($"INSERT INTO payment (token_hash, amount, at, about, invoice) VALUES ({Secret.Hash(token)}, {amount}, {desk.Now}, {about}, {invoice})");
        return token;
    }

    /// <summary>The page of another store, which gets an invoice's number. Its price is the one on the invoice, even if the goods cost more by now.</summary>
    public Reply Visit(Request form)
    {
        if (!MayBegin(form)) return Pages.MessagePage("قهوه‌خانه", "نشد. چند دقیقه‌ی دیگر دوباره امتحان کن.");
        var wish = form["developer_payload"];
        // Phones give up old invoices, so no payment may be begun for one.
        if (Store.First<(long Id, int Price)?>($"""
            SELECT invoice.id, price FROM invoice JOIN account ON account.id = account
            WHERE unique_id || ',' || store_item = {wish} AND store_item = {form["package"]} AND state = 'Open' AND at > {desk.Now - PaymentTime}
            ORDER BY invoice.id DESC LIMIT 1
            """) is not var (invoice, price)) return Pages.MessagePage("قهوه‌خانه", Closed);
        if (FindFor(invoice) is { IsPaid: true }) return Pages.GoBack(form, "");
        var back = $"redirect_uri={Uri.EscapeDataString(form["redirect_uri"])}&state={Uri.EscapeDataString(form["state"])}";
        return new([], Status: 302, Location: form.Link($"{Backend.PaymentPage}{Begin(price, wish, invoice)}?market={(int)EnumMarketTarget.SibApp}&{back}"));
    }

    /// <summary>
    /// Closes a player's other pages for goods that he has received, so that he doesn't pay twice. Before, a payment proves nothing: anybody can pay in his name.
    /// </summary>
    public void CloseOthers(Account me, string item) =>
        Store.Run($"UPDATE payment SET is_refused = 1 WHERE about = {$"{me.UniqueId},{item}"} AND NOT is_paid");

    /// <summary>The page on which a player pays or refuses. It works once.</summary>
    public Reply Pay(Request form)
    {
        var token = form.Path[(form.Path.LastIndexOf('/') + 1)..];
        if (Find(Secret.Hash(token)) is not { } payment) return Reply.Missing;
        if (payment.IsRefused || !payment.IsPaid && desk.Now >= payment.At + PaymentTime) return Pages.MessagePage("قهوه‌خانه", Closed);
        if (payment.IsPaid) return GoBack(true);
        var price = PlainText.WithPersianDigits(payment.Amount.ToString("#,0", CultureInfo.InvariantCulture).Replace(',', '٬'));
        if (form["choice"] is not { Length: > 0 } choice)
            return Pages.Ask(
                form, "قهوه‌خانه", $"{price} تومان. پول واقعی جابه‌جا نمی‌شود؛ این‌جا همه‌چیز بازی است.",
                [("pay", "می‌پردازم"), ("cancel", "پشیمان شدم")], null, ("market", form["market"]));
        var pays = choice == "pay";
        Store.Run($"UPDATE payment SET is_paid = {pays}, is_refused = {!pays} WHERE token_hash = {Secret.Hash(token)}");
        return GoBack(pays);

        Reply GoBack(bool isPaid) => Pages.GoBack(
            form,
            form.Int("market") != (int)EnumMarketTarget.SibApp ? $"Authority={token}&Status={(isPaid ? "OK" : "NOK")}"
            : isPaid ? $"purchase_id={token}"
            : "");
    }

    /// <summary>Tells a seller whether a payment was made.</summary>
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
