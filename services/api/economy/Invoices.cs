using System.Text.Json;

namespace Tarnwick.Services.Api;

/// <summary>Purchases for money: an invoice, its payment on a page of its own, and the goods once both have met.</summary>
sealed class Invoices(Desk desk, Shop shop)
{
    Store Store => desk.Store;

    public object Create(Account me, Request form)
    {
        var entry = shop.Find(form["store_item_id"]);
        if (entry.Currency != "RM") throw new Refusal(VellErrorCode.ItemIsNotAvailable);
        var id = Store.Add($"""
            INSERT INTO invoice (account, store_item, market, price, state, at)
            VALUES ({me.Id}, {entry.Id}, {form.Int("market_id")}, {entry.Price}, 'Open', {desk.Now})
            """);
        return new { invoice_info = new { invoice_id = id } };
    }

    public object? Complete(Account me, Request form)
    {
        var invoice = Store.First<(long Id, string Item, int Price, string State)?>($"""
            SELECT id, store_item, price, state FROM invoice WHERE id = {form.Int("invoice_id")} AND account = {me.Id}
            """) ?? throw new Refusal(VellErrorCode.InvoiceNotExist);
        if (invoice.State != "Open") throw new Refusal(VellErrorCode.InvoiceClosedAlready);
        var token = Secret.Hash(form["token"]);
        if (Paid(token) != invoice.Price) throw new Refusal(VellErrorCode.InvalidPurchaseToken);
        if (Owner(token) is not null) throw new Refusal(VellErrorCode.UsedTokenBefore);
        Close(invoice.Id, token);
        desk.Book.Give(me.Id, shop.Find(invoice.Item).Gives, $"invoice/{invoice.Id}");
        return null;
    }

    /// <summary>A payment that never met its invoice finds one of the same price, and comes as a gift.</summary>
    public object? Restore(Account me, Request form)
    {
        var token = Secret.Hash(form["token"]);
        if (Paid(token) is not { } amount) throw new Refusal(VellErrorCode.InvalidToken);
        if (Owner(token) is { } owner)
            throw new Refusal(owner == me.Id ? VellErrorCode.OldTokenFromOwnPlayerPurchaseSuccess : VellErrorCode.OldTokenFromOtherPlayer);
        var invoice = Store.First<(long Id, string Item)?>($"""
            SELECT id, store_item FROM invoice WHERE account = {me.Id} AND price = {amount} AND state = 'Open' ORDER BY id DESC LIMIT 1
            """) ?? throw new Refusal(VellErrorCode.CantFindInvoice);
        Close(invoice.Id, token);
        desk.Book.Present(me.Id, "Purchase", shop.Find(invoice.Item).Gives, $"invoice/{invoice.Id}");
        return null;
    }

    /// <summary>What markets call the things that are sold for money: the same as we do.</summary>
    public object Packages() => new
    {
        packages = desk.Content.Store.Goods.Where(static good => good.Money > 0)
            .Select(static good => new { internal_id = good.Item, store_package_id = good.Item }),
    };

    int? Paid(string token) => Store.First<int?>($"SELECT amount FROM payment WHERE token_hash = {token} AND is_paid");

    long? Owner(string token) => Store.First<long?>($"SELECT account FROM invoice WHERE token = {token}");

    void Close(long invoice, string token) => Store.Run($"UPDATE invoice SET state = 'Paid', token = {token} WHERE id = {invoice}");

    /// <summary>A program asks for a payment, as it would ask a bank.</summary>
    public Reply Request(Request form)
    {
        int amount;
        try
        {
            using var wish = JsonDocument.Parse(form["body"]);
            amount = (int)wish.RootElement.GetProperty("Amount").GetDecimal();
        }
        catch (Exception e) when (e is JsonException or KeyNotFoundException or InvalidOperationException or OverflowException or FormatException)
        {
            return new(JsonSerializer.SerializeToUtf8Bytes(new { Status = -1, Authority = "" }));
        }
        var token = Secret.New();
        Store.Run($"INSERT INTO payment (token_hash, amount, at) VALUES ({Secret.Hash(token)}, {amount}, {desk.Now})");
        return new(JsonSerializer.SerializeToUtf8Bytes(new { Status = 100, Authority = token }));
    }

    /// <summary>The page on which the player pays, or doesn't.</summary>
    public Reply Pay(Request form)
    {
        var token = form.Path[(form.Path.LastIndexOf('/') + 1)..];
        if (Store.First<int?>($"SELECT amount FROM payment WHERE token_hash = {Secret.Hash(token)}") is not { } amount) return Reply.Missing;
        if (form["choice"] is not { Length: > 0 } choice)
            return Pages.Ask(
                form, "قهوه‌خانه", $"{amount} تومان. پول واقعی جابه‌جا نمی‌شود؛ این‌جا همه‌چیز بازی است.",
                [("pay", "می‌پردازم"), ("cancel", "پشیمان شدم")]);
        var pays = choice == "pay";
        if (pays) Store.Run($"UPDATE payment SET is_paid = 1 WHERE token_hash = {Secret.Hash(token)}");
        return Pages.GoBack(form, $"Authority={token}&Status={(pays ? "OK" : "NOK")}");
    }
}
