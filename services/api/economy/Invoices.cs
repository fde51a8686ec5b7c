using System.Text.Json;

namespace Tarnwick.Services.Api;

/// <summary>Purchases for real money: an invoice, its payment, and the delivery of the goods once both match.</summary>
sealed class Invoices(Desk desk, Shop shop, Offers offers, PaymentDesk payments)
{
    /// <summary>Columns for an invoice's goods, and for the description of a payment.</summary>
    public const string Schema = """
        ALTER TABLE invoice ADD COLUMN gives TEXT NOT NULL DEFAULT '';
        ALTER TABLE invoice ADD COLUMN is_package INTEGER NOT NULL DEFAULT 0;
        ALTER TABLE payment ADD COLUMN is_refused INTEGER NOT NULL DEFAULT 0;
        ALTER TABLE payment ADD COLUMN about TEXT NOT NULL DEFAULT '';
        """;

    /// <param name="End">End of the offer that the invoice is for.</param>
    sealed record Invoice(long Id, string Item, EnumMarketTarget Market, int Price, string State, string? Token, DateTime At, string Gives,
        bool IsPackage, DateTime? End);

    /// <summary>
    /// Time after an offer's end in which its payments are still booked: they were begun before, and the services or the bank may have been unreachable.
    /// </summary>
    static readonly TimeSpan grace = TimeSpan.FromDays(1);

    ApiStore Store => desk.Store;

    /// <summary>
    /// Makes an invoice. It keeps its goods, because the store may have changed when it is paid. A second order of the same goods gets the open invoice, so
    /// that the phone continues its payment.
    /// </summary>
    public object Create(Account me, Request form)
    {
        var (id, market) = (form["store_item_id"], form.Int("market_id"));
        // Each market gets an invoice of its own, and all are kept.
        if (market is < 0 or > (int)EnumMarketTarget.SibApp) throw new Refusal(VellErrorCode.InvalidRequest);
        var (price, gives, end) = PriceOf(me, id);
        var invoice = Store.First<long?>($"""
            SELECT id FROM invoice WHERE account = {me.Id} AND store_item = {id} AND market = {market} AND price = {price} AND state = 'Open' AND ends_at IS {end}
            """) ?? Store.Add($"""
            INSERT INTO invoice (account, store_item, market, price, state, at, gives, is_package, ends_at)
            VALUES ({me.Id}, {id}, {market}, {price}, 'Open', {desk.Now}, {JsonSerializer.Serialize(gives)}, {end is not null}, {end})
            """);
        Store.Run($"UPDATE invoice SET at = {desk.Now} WHERE id = {invoice}");
        return new { invoice_info = new { invoice_id = invoice, price } };
    }

    (int Price, Prize[] Gives, DateTime? End) PriceOf(Account me, string id)
    {
        if (offers.Find(me, id) is var (offer, end)) return (offer.Money, offer.Gives, end);
        if (shop.Find(id) is not { Currency: "RM" } entry) throw new Refusal(VellErrorCode.ItemIsNotAvailable);
        shop.RefuseOwned(me, entry);
        return (entry.Price, [entry.Gives], null);
    }

    public object? Complete(Account me, Request form)
    {
        var invoice = Find($"WHERE id = {form.Int("invoice_id")} AND account = {me.Id}") ?? throw new Refusal(VellErrorCode.InvoiceNotExist);
        var token = Secret.Hash(form["token"]);
        if (Owner(token) is not null) throw new Refusal(invoice.Token == token ? VellErrorCode.InvoiceClosedAlready : VellErrorCode.UsedTokenBefore);
        var payment = payments.Find(token);
        if (payment is null && invoice.Market == EnumMarketTarget.SibApp)
        {
            if (invoice.State != "Open") throw new Refusal(VellErrorCode.InvoiceClosedAlready);
            payment = payments.FindFor(invoice.Id);
        }
        // Payments in other stores are known here only once they are made.
        if (payment is null && (invoice.Market == EnumMarketTarget.SibApp || payments.Gateway is not null) && desk.Now < invoice.At + PaymentDesk.PaymentTime)
            throw new Refusal(VellErrorCode.AliveInvoiceWithUnknownStatus);
        if (payment is { IsPaid: false, IsRefused: false } && desk.Now < payment.At + PaymentDesk.PaymentTime)
            throw new Refusal(VellErrorCode.AliveInvoiceWithUnknownStatus);
        if (payment is not { IsPaid: true } || payment.Amount != invoice.Price || !payment.IsBy(me) || IsOver(invoice, payment))
            throw new Refusal(VellErrorCode.InvalidPurchaseToken);
        // A player who has paid twice gets the goods twice, but an offer only once.
        if (invoice.State != "Open")
            invoice = OpenFor(me, payment) ?? (invoice.End is null ? Reopen(invoice) : throw new Refusal(VellErrorCode.InvoiceClosedAlready));
        Deliver(me, invoice, payment.Token, asGift: invoice.IsPackage);
        return null;
    }

    Invoice Reopen(Invoice invoice) => invoice with
    {
        Id = Store.Add($"""
            INSERT INTO invoice (account, store_item, market, price, state, at, gives, is_package)
            SELECT account, store_item, market, price, 'Open', {desk.Now}, gives, is_package FROM invoice WHERE id = {invoice.Id}
            """),
    };

    /// <summary>Whether the payment was begun after the offer had ended. Gateways don't tell when it was begun.</summary>
    bool IsOver(Invoice invoice, Payment payment) => (payments.Gateway is null ? payment.At : desk.Now - grace) > invoice.End;

    /// <summary>
    /// Possible prices of a payment that only the gateway knows. If the offer is over or sold, the gateway isn't asked: it refunds payments that nobody
    /// verifies.
    /// </summary>
    public int[] PricesFor(Account me, Request form) => payments.Find(Secret.Hash(form["token"])) is not null ? []
        : form["invoice_id"].Length > 0 ? [.. Store.All<int>($"""
            SELECT price FROM invoice WHERE id = {form.Int("invoice_id")} AND account = {me.Id} AND (ends_at IS NULL OR state = 'Open' AND ends_at >= {desk.Now - grace})
            """)]
        : [.. Store.All<int>($"""
            SELECT DISTINCT price FROM invoice WHERE account = {me.Id} AND state = 'Open' AND (ends_at IS NULL OR ends_at >= {desk.Now - grace})
            """)];

    /// <summary>Matches a lost payment with an invoice for the same goods, and delivers them as a gift.</summary>
    public object? Restore(Account me, Request form)
    {
        var token = Secret.Hash(form["token"]);
        if (payments.Find(token) is not { IsPaid: true } payment) throw new Refusal(VellErrorCode.InvalidToken);
        if (Owner(token) is { } owner)
            throw new Refusal(owner == me.Id ? VellErrorCode.OldTokenFromOwnPlayerPurchaseSuccess : VellErrorCode.OldTokenFromOtherPlayer);
        Deliver(me, OpenFor(me, payment) ?? throw new Refusal(VellErrorCode.CantFindInvoice), token, asGift: true);
        return null;
    }

    /// <summary>Two goods may have the same price, so the payment's own invoice comes first.</summary>
    Invoice? OpenFor(Account me, Payment payment) => Find($"""
        WHERE account = {me.Id} AND price = {payment.Amount} AND state = 'Open' AND {payment.About} IN ('', {me.UniqueId} || ',' || store_item)
        AND (ends_at IS NULL OR ends_at >= {desk.Now - grace}) ORDER BY id LIMIT 1
        """);

    void Deliver(Account me, Invoice invoice, string token, bool asGift)
    {
        Store.Run($"UPDATE invoice SET state = 'Paid', token = {token} WHERE id = {invoice.Id}");
        // Older invoices don't hold their goods, so the store's present ones apply.
        var gives = invoice.Gives.Length > 0 ? JsonSerializer.Deserialize<Prize[]>(invoice.Gives)! : [shop.Find(invoice.Item).Gives];
        foreach (var (at, prize) in gives.Index())
            if (asGift) desk.Book.Present(me.Id, "Purchase", prize, $"invoice/{invoice.Id}/{at}");
            else desk.Book.Give(me.Id, prize, $"invoice/{invoice.Id}/{at}");
        if (invoice.IsPackage) offers.Close(me, invoice.Item);
        payments.CloseOthers(me, invoice.Item);
    }

    /// <summary>Goods sold for real money. Other stores use the same names.</summary>
    public object Packages() => new
    {
        packages = desk.Content.Store.Goods.Where(static good => good.Money > 0).Select(static good => good.Item)
            .Concat(desk.Content.Offers.Select(static offer => offer.Id))
            .Select(static id => new { internal_id = id, store_package_id = id }),
    };

    Invoice? Find(FormattableString which) => Store.First<Invoice>(System.Runtime.CompilerServices.FormattableStringFactory.Create(
        $"SELECT id, store_item, market, price, state, token, at, gives, is_package, ends_at FROM invoice {which.Format}", which.GetArguments()));

    long? Owner(string token) => Store.First<long?>($"SELECT account FROM invoice WHERE token = {token}");
}
