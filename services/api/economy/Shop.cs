using System.Globalization;

namespace Tarnwick.Services.Api;

/// <summary>Something on sale today.</summary>
/// <param name="Currency">"GE", "GO" or "RM": gems, gold or real money.</param>
/// <param name="Before">Its usual price, if it is cheaper today.</param>
sealed record StoreEntry(string Id, ItemObject Item, string Shop, string Currency, int Price, Prize Gives, int Before = 0);

/// <summary>The store. Prices come from here, not from phones.</summary>
sealed class Shop(Desk desk)
{
    const string Outfit = "Outfit", Deals = "Daily Deals";

    (DateTime Day, StoreEntry[] Entries)? today;

    StoreEntry[] Entries
    {
        get
        {
            var day = desk.Now.Date;
            if (today?.Day != day) today = (day, [.. Goods(), .. DealsOf(day), .. Outfits()]);
            return today.Value.Entries;
        }
    }

    IEnumerable<StoreEntry> Goods() => desk.Content.Store.Goods.Select(good =>
    {
        var item = desk.Content.Items[good.Item];
        var (currency, price) = good.Money > 0 ? ("RM", good.Money) : good.Gold > 0 ? ("GO", good.Gold) : ("GE", good.Gems);
        return new StoreEntry(good.Item, item, good.Shop.Length > 0 ? good.Shop : item.Catalog, currency, price, good.Gives ?? new(good.Item));
    });

    IEnumerable<StoreEntry> Outfits() => desk.Content.Items.Values
        .Where(static item => item.Catalog == Outfit)
        .OrderBy(static item => item.ItemId.Length).ThenBy(static item => item.ItemId, StringComparer.Ordinal)
        .Select(item => new StoreEntry(item.ItemId, item, Outfit, "GE", desk.Content.Store.Outfits[item.ItemClass], new(item.ItemId)));

    /// <summary>Deals of a day, the same for all players.</summary>
    IEnumerable<StoreEntry> DealsOf(DateTime day)
    {
        var (start, deals) = (desk.Content.Store.Start, desk.Content.Store.Deals);
        StoreEntry[] outfits = [.. Outfits().Where(entry => !start.Items.Contains(entry.Item.ItemId))];
        new Random((int)(day.Ticks / TimeSpan.TicksPerDay)).Shuffle(outfits);
        return outfits.Take(deals.Count).Select(entry => entry with
        {
            Id = $"deal-{entry.Id}",
            Shop = Deals,
            Price = entry.Price * (100 - deals.PercentOff) / 100,
            Before = entry.Price,
        });
    }

    /// <summary>The day for which an entry is valid. Only deals change daily; other entries can still be bought after midnight.</summary>
    string ScheduleOf(StoreEntry entry) => entry.Shop == Deals ? Book.Day(desk.Now) : "always";

    public object List()
    {
        // Rounded up: whoever came back before midnight would get the old deals again.
        var left = (int)Math.Ceiling((desk.Now.Date.AddDays(1) - desk.Now).TotalSeconds);
        var midnight = string.Create(CultureInfo.InvariantCulture, $"{left / 3600:00}:{left / 60 % 60:00}:{left % 60:00}");
        return Entries.Select(entry => new
        {
            id = entry.Id, store_schedule_id = ScheduleOf(entry), item_id = entry.Item.ItemId, item_version = "1", catalog = entry.Item.Catalog,
            shop = entry.Shop,
            gem = entry.Currency == "GE" ? entry.Price : 0, gold = entry.Currency == "GO" ? entry.Price : 0,
            money = entry.Currency == "RM" ? entry.Price : 0, off = entry.Before, purchase_currency = entry.Currency,
            remaining_time = entry.Shop == Deals ? midnight : "24:00:00",
            cosmetic_text = entry.Id == Gifts.Code && desk.Content.Codes.Bought is { } inside ? $"{AmountText(inside)} در آن است" : AmountText(entry.Gives),
        });
    }

    public static string AmountText(Prize prize) =>
        Book.CurrencyOf(prize.Item) switch { Book.Gold => $"{prize.Amount} سکه", Book.Gems => $"{prize.Amount} فیروزه", _ => "" };

    public StoreEntry Find(string id) =>
        Array.Find(Entries, entry => entry.Id == id) ?? throw new Refusal(VellErrorCode.ItemIsNotAvailable);

    /// <summary>Refuses something that the player already owns, or another item of its class.</summary>
    public void RefuseOwned(Account me, StoreEntry entry)
    {
        // Gift codes are for others, so he can buy the next one before the last is used.
        var isKept = Book.CurrencyOf(entry.Gives.Item) is null && entry.Gives.Item != Gifts.Code;
        if (isKept && (desk.Book.Owns(me.Id, entry.Gives.Item) || entry.Item.ItemClass == "Booster" && desk.Book.HasBooster(me.Id)))
            throw new Refusal(VellErrorCode.AlreadyHaveItem);
    }

    public object? Buy(Account me, Request form)
    {
        // A phone that missed the answer repeats the request with the same id.
        var request = form["request_id"] is { Length: > 0 } told ? Secret.Hash(told) : $"{Guid.NewGuid():n}";
        var purchase = $"buy/{request}";
        if (desk.Book.HasBooked(me.Id, purchase)) return null;
        var entry = Find(form["store_item_id"]);
        if (entry.Currency == "RM" || (form["store_schedule_id"], form["shop"], form["item_id"]) != (ScheduleOf(entry), entry.Shop, entry.Item.ItemId))
            throw new Refusal(VellErrorCode.ItemIsNotAvailable);
        RefuseOwned(me, entry);
        desk.Book.ChangeBalance(me.Id, entry.Currency == "GO" ? Book.Gold : Book.Gems, -entry.Price, purchase);
        desk.Book.Give(me.Id, entry.Gives, purchase);
        return null;
    }
}
