using System.Globalization;

namespace Tarnwick.Services.Api;

/// <summary>Packages at a special price for a limited time, which starts when a player who has played enough first asks.</summary>
sealed class Offers(Desk desk)
{
    ApiStore Store => desk.Store;

    static string BeganKey(Offer offer) => $"offer/{offer.Id}";
    static string BoughtKey(Offer offer, DateTime from) => $"offer/{offer.Id}/{from.ToString(ApiStore.DateFormat, CultureInfo.InvariantCulture)}";

    /// <summary>When the offer began for this player; null if he can't have it yet.</summary>
    DateTime? From(Account me, Offer offer)
    {
        if (me.RandomPlay + me.PartyPlay < offer.After) return null;
        var what = BeganKey(offer);
        if (Store.First<DateTime?>($"SELECT at FROM claim WHERE account = {me.Id} AND what = {what}") is not { } from
            || offer.Every > 0 && from.AddDays(offer.Every) <= desk.Now)
        {
            Store.Run($"INSERT INTO claim (account, what, at) VALUES ({me.Id}, {what}, {desk.Now}) ON CONFLICT (account, what) DO UPDATE SET at = excluded.at");
            from = desk.Now;
        }
        return from.AddHours(offer.Hours) > desk.Now && !desk.Book.HasClaimed(me.Id, BoughtKey(offer, from)) ? from : null;
    }

    public object List(Account me, Request form) => new
    {
        offers = desk.Content.Offers.Select(offer => (Offer: offer, From: From(me, offer))).Where(static open => open.From is not null).Select(open => new
        {
            id = open.Offer.Id, item_id = open.Offer.Id, store_item_id = open.Offer.Id, image_url = form.Link($"files/pictures/{open.Offer.Picture}"),
            subtotal_price = open.Offer.Before, total_price = open.Offer.Money, expire_at = open.From!.Value.AddHours(open.Offer.Hours), now = desk.Now,
            gives = Listed([.. open.Offer.Gives.Select(Text)]),
        }).ToArray(),
    };

    /// <summary>Joins goods for use in a sentence: «الف، ب و پ».</summary>
    static string Listed(string[] goods) =>
        goods is [.. { Length: > 0 } first, var last] ? $"{string.Join("، ", first)} و {last}" : string.Concat(goods);

    string Text(Prize prize) => Shop.AmountText(prize) is { Length: > 0 } amount ? amount : desk.Content.Items[prize.Item].DisplayName;

    /// <summary>An offer that is valid for this player, and its end.</summary>
    public (Offer Offer, DateTime End)? Find(Account me, string id) =>
        Array.Find(desk.Content.Offers, offer => offer.Id == id) is { } found && From(me, found) is { } from ? (found, from.AddHours(found.Hours)) : null;

    /// <summary>Ends an offer that the player has bought.</summary>
    public void Close(Account me, string id)
    {
        if (Array.Find(desk.Content.Offers, offer => offer.Id == id) is { } found
            && Store.First<DateTime?>($"SELECT at FROM claim WHERE account = {me.Id} AND what = {BeganKey(found)}") is { } from)
            desk.Book.Claim(me.Id, BoughtKey(found, from));
    }
}
