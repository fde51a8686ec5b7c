namespace Tarnwick.Services.Api;

/// <summary>What lies ready for a player until he unpacks it.</summary>
sealed class Gifts(Desk desk)
{
    Store Store => desk.Store;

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
        var code = Array.Find(desk.Content.Codes.Codes, code => DisplayNames.Key(code.Code) == typed) ?? throw new Refusal(VellErrorCode.InvalidGiftCode);
        if (!desk.Book.Claim(me.Id, $"code/{code.Code}")) throw new Refusal(VellErrorCode.GiftCodeUsedBefore);
        desk.Book.Present(me.Id, "Code", code.Prize, $"code/{code.Code}");
        return null;
    }

    /// <summary>For coming along to a new version.</summary>
    public object? ForVersion(Account me, Request form)
    {
        var gift = Array.Find(desk.Content.Codes.Versions, gift => gift.Version == form.Int("bundle_version_code"));
        if (gift is null || !desk.Book.Claim(me.Id, $"version/{gift.Version}")) throw new Refusal(VellErrorCode.ThereIsNoReward);
        desk.Book.Present(me.Id, "Version", gift.Prize, $"version/{gift.Version}");
        return null;
    }
}
