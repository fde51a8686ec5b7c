using System.Globalization;

namespace Tarnwick.Services.Api;

/// <summary>The players' property. Money changes only here, each time for a reason, and only once for the same reason.</summary>
sealed class Book(Desk desk)
{
    public const string Gold = "gold", Gems = "gem", Ticket = "ticket";

    /// <summary>Days for which an item lasts, if it expires.</summary>
    readonly Dictionary<string, int> days =
        desk.Content.Store.Goods.Where(static good => good.Days > 0).ToDictionary(static good => good.Item, static good => good.Days);

    ApiStore Store => desk.Store;

    /// <summary>The currency for an item id; null for a real item.</summary>
    public static string? CurrencyOf(string item) => item switch { "0" => Gold, "1" => Gems, _ => null };

    public int Balance(long account, string currency) =>
        Store.First<int>($"SELECT amount FROM balance WHERE account = {account} AND currency = {currency}");

    /// <summary>Changes a balance; false if this reason was booked before.</summary>
    public bool ChangeBalance(long account, string currency, int change, string why)
    {
        if (Store.Run($"""
            INSERT INTO ledger (account, currency, change, why, at) VALUES ({account}, {currency}, {change}, {why}, {desk.Now})
            ON CONFLICT DO NOTHING
            """) == 0) return false;
        Store.Run($"INSERT INTO balance (account, currency) VALUES ({account}, {currency}) ON CONFLICT DO NOTHING");
        if (Store.Run($"""
            UPDATE balance SET amount = amount + {change} WHERE account = {account} AND currency = {currency} AND amount + {change} >= 0
            """) == 0) throw new Refusal(VellErrorCode.CurrencyIsNotEnough);
        return true;
    }

    public bool HasBooked(long account, string why, DateTime since = default) =>
        Store.First<int>($"SELECT count(*) FROM ledger WHERE account = {account} AND why = {why} AND at > {since}") > 0;

    /// <summary>Charges for something that can be bought more than once.</summary>
    public void Pay(long account, string currency, int price, string what)
    {
        if (price > 0) ChangeBalance(account, currency, -price, $"{what}/{Guid.NewGuid():n}");
    }

    /// <summary>Records that a player has received something once; false if he had it before.</summary>
    public bool Claim(long account, string what) =>
        Store.Run($"INSERT INTO claim (account, what, at) VALUES ({account}, {what}, {desk.Now}) ON CONFLICT DO NOTHING") > 0;

    public bool HasClaimed(long account, string what) =>
        Store.First<int>($"SELECT count(*) FROM claim WHERE account = {account} AND what = {what}") > 0;

    public void Give(long account, Prize prize, string why)
    {
        if (CurrencyOf(prize.Item) is { } currency)
        {
            ChangeBalance(account, currency, prize.Amount, why);
            return;
        }
        for (var i = 0; i < prize.Amount; i++)
        {
            // A booster won while another one runs extends it.
            DateTime? end = days.TryGetValue(prize.Item, out var lasts) ? (BoosterEnd(account) ?? desk.Now).AddDays(lasts) : null;
            Store.Run($"""
                INSERT INTO item (instance_id, account, item_id, custom_data, expires_at)
                VALUES ({Guid.NewGuid().ToString("n")}, {account}, {prize.Item}, {(prize.Item == Gifts.Code ? Gifts.NewCode() : null)}, {end})
                """);
        }
    }

    /// <summary>Adds a gift that waits until the player unpacks it.</summary>
    public void Present(long account, string kind, Prize prize, string why) => Store.Run($"""
        INSERT INTO gift (account, kind, item_id, amount, why) VALUES ({account}, {kind}, {prize.Item}, {prize.Amount}, {why})
        ON CONFLICT DO NOTHING
        """);

    public bool Owns(long account, string item) => Store.First<int>($"""
        SELECT count(*) FROM item WHERE account = {account} AND item_id = {item} AND (expires_at IS NULL OR expires_at > {desk.Now})
        """) > 0;

    /// <summary>Whether the player's matches are free.</summary>
    public bool HasBooster(long account) => days.Keys.Any(item => Owns(account, item));

    DateTime? BoosterEnd(long account) => days.Keys.Max(item =>
        Store.First<DateTime?>($"SELECT max(expires_at) FROM item WHERE account = {account} AND item_id = {item} AND expires_at > {desk.Now}"));

    /// <summary>Uses up one of an item; false if the player has none.</summary>
    public bool Use(long account, string item) => Store.Run($"""
        DELETE FROM item WHERE instance_id = (SELECT instance_id FROM item WHERE account = {account} AND item_id = {item} LIMIT 1)
        """) > 0;

    /// <summary>The player's balances. Phones call the tickets for the wheel "energy".</summary>
    public object Currency(Account me) => new { gem = Balance(me.Id, Gems), gold = Balance(me.Id, Gold), energy = Count(me.Id, Ticket) };

    int Count(long account, string item) => Store.First<int>($"SELECT count(*) FROM item WHERE account = {account} AND item_id = {item}");

    public object Inventory(Account me) =>
        Store.All<(string Instance, string Item, string? Data, DateTime? End)>($"""
            SELECT instance_id, item_id, custom_data, expires_at FROM item
            WHERE account = {me.Id} AND (expires_at IS NULL OR expires_at > {desk.Now}) ORDER BY rowid
            """)
            .Where(owned => desk.Content.Items.ContainsKey(owned.Item))
            .Select(owned =>
            {
                var item = desk.Content.Items[owned.Item];
                return new
                {
                    instance_id = owned.Instance, item_id = owned.Item, catalog = item.Catalog, @class = item.ItemClass, name = item.DisplayName,
                    has_expiration = owned.End is null ? 0 : 1, expire_at = owned.End ?? desk.Now, now = desk.Now, custom_data = owned.Data,
                };
            });

    public static string Day(DateTime date) => date.ToString("yyyy-MM-dd", CultureInfo.InvariantCulture);
}
