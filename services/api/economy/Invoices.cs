using System.Text.Json;
using System.Text.RegularExpressions;

namespace Tarnwick.Services.Api;

/// <summary>Purchases for money: an invoice, its payment on a page of its own, and the goods once both have met.</summary>
sealed partial class Invoices(Desk desk, Shop shop, Offers offers)
{
    /// <summary>The market that gives the number of a payment only to whoever comes back from it.</summary>
    const int SibApp = 5;

    /// <summary>What an invoice sells is written into it, and what a market was told of a payment.</summary>
    public const string Schema = """
        ALTER TABLE invoice ADD COLUMN gives TEXT NOT NULL DEFAULT '';
        ALTER TABLE invoice ADD COLUMN is_package INTEGER NOT NULL DEFAULT 0;
        ALTER TABLE payment ADD COLUMN is_refused INTEGER NOT NULL DEFAULT 0;
        ALTER TABLE payment ADD COLUMN about TEXT NOT NULL DEFAULT '';
        """;

    const string Closed = "این پرداخت بسته شده. از بازارچه دوباره شروع کن.";

    /// <summary>How long a payment may take.</summary>
    static readonly TimeSpan patience = TimeSpan.FromMinutes(30);

    sealed record Invoice(long Id, string Item, int Market, int Price, string State, string? Token, DateTime At, string Gives, bool IsPackage);

    /// <param name="About">Who pays and for what, as the market was told.</param>
    sealed record Payment(string Token, int Amount, bool IsPaid, bool IsRefused, DateTime At, string About);

    Store Store => desk.Store;

    /// <summary>What it sells is written into it: by the time it is paid, the store may sell other things.</summary>
    public object Create(Account me, Request form)
    {
        var id = form["store_item_id"];
        var (price, gives, isPackage) = offers.Find(me, id) is { } offer ? (offer.Money, offer.Gives, true)
            : shop.Find(id) is { Currency: "RM" } entry ? (entry.Price, [entry.Gives], false)
            : throw new Refusal(VellErrorCode.ItemIsNotAvailable);
        var invoice = Store.Add($"""
            INSERT INTO invoice (account, store_item, market, price, state, at, gives, is_package)
            VALUES ({me.Id}, {id}, {form.Int("market_id")}, {price}, 'Open', {desk.Now}, {JsonSerializer.Serialize(gives)}, {isPackage})
            """);
        return new { invoice_info = new { invoice_id = invoice, price } };
    }

    public object? Complete(Account me, Request form)
    {
        var invoice = Find($"WHERE id = {form.Int("invoice_id")} AND account = {me.Id}") ?? throw new Refusal(VellErrorCode.InvoiceNotExist);
        var token = Secret.Hash(form["token"]);
        if (Owner(token) is not null) throw new Refusal(invoice.Token == token ? VellErrorCode.InvoiceClosedAlready : VellErrorCode.UsedTokenBefore);
        var payment = PaymentOf(token);
        if (payment is null && invoice.Market == SibApp)
        {
            if (invoice.State != "Open") throw new Refusal(VellErrorCode.InvoiceClosedAlready);
            payment = PaymentFor($"{me.UniqueId},{invoice.Item}", invoice.At);
            if (payment is null && desk.Now < invoice.At + patience) throw new Refusal(VellErrorCode.AliveInvoiceWithUnknownStatus);
        }
        if (payment is { IsPaid: false, IsRefused: false } && desk.Now < payment.At + patience) throw new Refusal(VellErrorCode.AliveInvoiceWithUnknownStatus);
        if (payment is not { IsPaid: true } || payment.Amount != invoice.Price) throw new Refusal(VellErrorCode.InvalidPurchaseToken);
        // Another payment for the same may have taken this invoice; then its own is still open.
        if (invoice.State != "Open") invoice = OpenFor(me, payment) ?? throw new Refusal(VellErrorCode.InvoiceClosedAlready);
        Deliver(me, invoice, payment.Token, asGift: invoice.IsPackage);
        return null;
    }

    /// <summary>A payment that never met its invoice finds one for the same goods, and comes as a gift.</summary>
    public object? Restore(Account me, Request form)
    {
        var token = Secret.Hash(form["token"]);
        if (PaymentOf(token) is not { IsPaid: true } payment) throw new Refusal(VellErrorCode.InvalidToken);
        if (Owner(token) is { } owner)
            throw new Refusal(owner == me.Id ? VellErrorCode.OldTokenFromOwnPlayerPurchaseSuccess : VellErrorCode.OldTokenFromOtherPlayer);
        Deliver(me, OpenFor(me, payment) ?? throw new Refusal(VellErrorCode.CantFindInvoice), token, asGift: true);
        return null;
    }

    /// <summary>Two things may cost the same: what was paid for comes first.</summary>
    Invoice? OpenFor(Account me, Payment payment) => Find($"""
        WHERE account = {me.Id} AND price = {payment.Amount} AND state = 'Open' AND {payment.About} IN ('', {me.UniqueId} || ',' || store_item) ORDER BY id LIMIT 1
        """);

    void Deliver(Account me, Invoice invoice, string token, bool asGift)
    {
        Store.Run($"UPDATE invoice SET state = 'Paid', token = {token} WHERE id = {invoice.Id}");
        // Invoices from before that was written into them are for what the store sells.
        var gives = invoice.Gives.Length > 0 ? JsonSerializer.Deserialize<Prize[]>(invoice.Gives)! : [shop.Find(invoice.Item).Gives];
        foreach (var (at, prize) in gives.Index())
            if (asGift) desk.Book.Present(me.Id, "Purchase", prize, $"invoice/{invoice.Id}/{at}");
            else desk.Book.Give(me.Id, prize, $"invoice/{invoice.Id}/{at}");
        if (invoice.IsPackage) offers.Close(me, invoice.Item);
    }

    /// <summary>What markets call the things that are sold for money: the same as we do.</summary>
    public object Packages() => new
    {
        packages = desk.Content.Store.Goods.Where(static good => good.Money > 0).Select(static good => good.Item).Concat(desk.Content.Offers.Select(static offer => offer.Id))
            .Select(static id => new { internal_id = id, store_package_id = id }),
    };

    Invoice? Find(FormattableString which) => Store.First<Invoice>(System.Runtime.CompilerServices.FormattableStringFactory.Create(
        $"SELECT id, store_item, market, price, state, token, at, gives, is_package FROM invoice {which.Format}", which.GetArguments()));

    Payment? PaymentOf(string token) => Store.First<Payment>($"SELECT token_hash, amount, is_paid, is_refused, at, about FROM payment WHERE token_hash = {token}");

    /// <summary>The payment for something that hasn't been booked yet: rather one that is paid than one that may be, and that rather than one that was refused.</summary>
    Payment? PaymentFor(string about, DateTime since) => Store.First<Payment>($"""
        SELECT token_hash, amount, is_paid, is_refused, at, about FROM payment
        WHERE about = {about} AND at >= {since} AND token_hash NOT IN (SELECT token FROM invoice WHERE token IS NOT NULL)
        ORDER BY is_paid DESC, is_refused, at LIMIT 1
        """);

    long? Owner(string token) => Store.First<long?>($"SELECT account FROM invoice WHERE token = {token}");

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

    /// <summary>Another store, which knows our packages by name and price.</summary>
    public Reply Visit(Request form)
    {
        var package = form["package"];
        var price = Array.Find(desk.Content.Store.Goods, good => good.Item == package)?.Money ?? Array.Find(desk.Content.Offers, offer => offer.Id == package)?.Money ?? 0;
        var payload = form["developer_payload"];
        // The phone gives up an invoice that is too old: nobody may begin to pay for it then.
        if (price > 0 && Store.First<int>($"""
            SELECT count(*) FROM invoice JOIN account ON account.id = account
            WHERE unique_id || ',' || store_item = {payload} AND store_item = {package} AND state = 'Open' AND at > {desk.Now - patience}
            """) == 0) return Pages.Tell("قهوه‌خانه", Closed);
        return price == 0 ? Reply.Missing
            : new([], Status: 302, Location: form.Link($"{Backend.Payments}{Begin(price, payload)}?market={SibApp}&redirect_uri={Uri.EscapeDataString(form["redirect_uri"])}&state={Uri.EscapeDataString(form["state"])}"));
    }

    /// <summary>The page on which the player pays, or doesn't. It asks once.</summary>
    public Reply Pay(Request form)
    {
        var token = form.Path[(form.Path.LastIndexOf('/') + 1)..];
        if (PaymentOf(Secret.Hash(token)) is not { } payment) return Reply.Missing;
        if (payment.IsRefused || !payment.IsPaid && desk.Now >= payment.At + patience) return Pages.Tell("قهوه‌خانه", Closed);
        if (payment.IsPaid) return GoBack(true);
        if (form["choice"] is not { Length: > 0 } choice)
            return Pages.Ask(
                form, "قهوه‌خانه", $"{payment.Amount} تومان. پول واقعی جابه‌جا نمی‌شود؛ این‌جا همه‌چیز بازی است.",
                [("pay", "می‌پردازم"), ("cancel", "پشیمان شدم")], null, ("market", form["market"]));
        var pays = choice == "pay";
        Store.Run($"UPDATE payment SET is_paid = {pays}, is_refused = {!pays} WHERE token_hash = {Secret.Hash(token)}");
        return GoBack(pays);

        Reply GoBack(bool isPaid) => Pages.GoBack(form, form["market"] == "5" ? isPaid ? $"purchase_id={token}" : "" : $"Authority={token}&Status={(isPaid ? "OK" : "NOK")}");
    }
}
