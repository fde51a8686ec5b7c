using System.Security.Cryptography;
using System.Text.Json;

namespace Tarnwick.Services.Api;

/// <summary>Gifts that wait for a player until he unpacks them.</summary>
sealed class Gifts(Desk desk)
{
    /// <summary>An item that holds a code to give away.</summary>
    public const string Code = "gift-code";

    /// <summary>Index that finds an item by its code.</summary>
    public const string Schema = "CREATE UNIQUE INDEX gift_code ON item (custom_data ->> 'gift_code') WHERE item_id = 'gift-code';";

    ApiStore Store => desk.Store;

    /// <summary>A new gift code: hard to guess, without letters that look alike.</summary>
    public static string NewCode() => JsonSerializer.Serialize(new { gift_code = RandomNumberGenerator.GetString("abcdefghjkmnpqrstuvwxyz23456789", 10) });

    public static string TypeOf(string item) => Book.CurrencyOf(item) is null ? "Item" : "Currency";

    public object List(Account me) => new
    {
        gifts = Store.All<(long Id, string Kind, string Item, int Amount)>($"""
            SELECT id, kind, item_id, amount FROM gift WHERE account = {me.Id} AND claimed_at IS NULL ORDER BY id
            """)
            .Select(gift => new
            {
                id = gift.Id, gift_type = gift.Kind, item_type = TypeOf(gift.Item), item_id = gift.Item,
                item_catalog = desk.Content.Items.GetValueOrDefault(gift.Item)?.Catalog ?? "", amount = gift.Amount,
            }),
    };

    public object? Unpack(Account me, Request form)
    {
        var id = form.Int("gift_id");
        if (Store.Run($"UPDATE gift SET claimed_at = {desk.Now} WHERE id = {id} AND account = {me.Id} AND claimed_at IS NULL") == 0)
            throw new Refusal(VellErrorCode.ThereIsNoReward);
        var (item, amount) = Store.First<(string, int)>($"SELECT item_id, amount FROM gift WHERE id = {id}");
        desk.Book.Give(me.Id, new(item, amount), $"gift/{id}");
        return null;
    }

    public object? UseCode(Account me, Request form)
    {
        var typed = DisplayNames.Key(form["gift_code"]);
        var code = Array.Find(desk.Content.Codes.Codes, code => DisplayNames.Key(code.Code) == typed) ?? Bought(me, typed)
            ?? throw new Refusal(VellErrorCode.InvalidGiftCode);
        if (!desk.Book.Claim(me.Id, $"code/{code.Code}")) throw new Refusal(VellErrorCode.GiftCodeUsedBefore);
        desk.Book.Present(me.Id, "Code", code.Prize, $"code/{code.Code}");
        return null;
    }

    /// <summary>A code bought by a player works once.</summary>
    GiftCode? Bought(Account me, string typed)
    {
        if (desk.Content.Codes.Bought is not { } prize) return null;
        var isNew = Store.Run($"DELETE FROM item WHERE item_id = 'gift-code' AND custom_data ->> 'gift_code' = {typed}") > 0;
        return isNew || desk.Book.HasClaimed(me.Id, $"code/{typed}") ? new(typed, prize) : null;
    }

    /// <summary>The gift for updating to a new version.</summary>
    public object? ForVersion(Account me, Request form)
    {
        var (version, claim) = (desk.Content.BuildNumber, $"version/{desk.Content.BuildNumber}");
        if (desk.Content.Codes.Version is not { } prize || form.Int("bundle_version_code") != version || !desk.Book.Claim(me.Id, claim))
            throw new Refusal(VellErrorCode.ThereIsNoReward);
        desk.Book.Present(me.Id, "Version", prize, claim);
        return null;
    }
}
