using System.Collections.Concurrent;

namespace Tarnwick.Tests.Services.Api;

public sealed class EconomyTests : IDisposable
{
    readonly House house = new();
    readonly Guest guest;

    public EconomyTests() => guest = house.Guest("مهسا");

    public void Dispose() => house.Dispose();

    /// <summary>Sends the same request many times at once, as a cheating or impatient phone would. Counts the answers by code.</summary>
    static Dictionary<int, int> AtOnce(int times, Func<int, int> ask)
    {
        var codes = new ConcurrentBag<int>();
        var threads = Enumerable.Range(0, times).Select(i => new Thread(() => codes.Add(ask(i)))).ToArray();
        foreach (var thread in threads) thread.Start();
        foreach (var thread in threads) thread.Join();
        return codes.CountBy(static code => code).ToDictionary();
    }

    [Fact]
    public void RepeatedClaimsAreBookedOnce()
    {
        Assert.Equal((200, 20), guest.Balance);
        Assert.Equal(new() { [0] = 1, [1029] = 15 }, AtOnce(16, _ => guest.ErrorOf("ClaimGiftCode", ("gift_code", "چای"))));
        Assert.Equal(new() { [0] = 1, [899] = 15 }, AtOnce(16, _ => guest.ErrorOf("ClaimDailyRewards", ("tag", "daily"), ("day", 1))));
        Assert.Equal(899, guest.ErrorOf("ClaimDailyRewards", ("tag", "daily"), ("day", 2)));
        var gifts = guest.Get("GetUnpackedGifts")["gifts"]!.AsArray();
        Assert.Equal(2, gifts.Count);
        foreach (var gift in gifts) Assert.Equal(new() { [0] = 1, [899] = 15 }, AtOnce(16, _ => guest.ErrorOf("ClaimGift", ("gift_id", gift!["id"]!))));
        Assert.Equal((300, 20), guest.Balance);
        Assert.Equal(899, house.Guest("دزد").ErrorOf("ClaimGift", ("gift_id", gifts[0]!["id"]!)));

        // One ticket, one spin.
        Assert.Equal(new() { [0] = 1, [107] = 15 }, AtOnce(16, _ => guest.ErrorOf("SpinRequest", ("spinner_id", 1))));
        Assert.Single(guest.Get("GetUnpackedGifts")["gifts"]!.AsArray());
    }

    [Fact]
    public void AchievementsAreRewardedOnce()
    {
        Assert.Equal("", Reached());
        Assert.Equal(899, Take("FirstGlass"));
        house.Play("first", [guest]);
        Assert.Equal("FirstGlass FirstWin", Reached());
        Assert.Equal(new() { [0] = 1, [899] = 15 }, AtOnce(16, _ => Take("FirstGlass")));
        Assert.Equal((899, 899), (Take("KnownFace"), Take("Nothing")));
        Assert.Equal("FirstWin", Reached());
        Assert.Equal("0 50",
            string.Join(", ", guest.Get("GetUnpackedGifts")["gifts"]!.AsArray().Select(static gift => $"{gift!["item_id"]} {gift["amount"]}")));

        int Take(string id) => guest.ErrorOf("ConsumeReward", ("reward_id", id), ("reward_group", "Achievement"), ("reward_type", ""));
        string Reached() => string.Join(' ', guest.Get("GetRewards")["reward"]!.AsArray()
            .Where(static one => (int)one!["cur_points"]! == (int)one["max_points"]! && (int)one["claimed"]! == 0).Select(static one => one!["id"]));
    }

    [Fact]
    public void SimultaneousPurchasesNeverExceedTheBalance()
    {
        using var other = house.Restart();
        var offer = guest.Offer("gold-150");
        var codes = AtOnce(16,
            i => Guest.Error((i % 2 == 0 ? house : other).Ask("TryToBuy", [("device_id", guest.Device), ("unique_id", guest.Id), .. offer])));
        Assert.Equal(new() { [0] = 2, [107] = 14 }, codes);
        Assert.Equal((500, 0), guest.Balance);
    }

    /// <summary>A phone that hears no answer asks again, but wants only one purchase.</summary>
    [Fact]
    public void ARepeatedPurchaseRequestIsCarriedOutOnce()
    {
        var offer = guest.Offer("gold-150");
        Assert.Equal(new() { [0] = 50 }, AtOnce(50, _ => guest.ErrorOf("TryToBuy", [.. offer, ("request_id", "first")])));
        Assert.Equal((350, 10), guest.Balance);
        // A refused purchase can be repeated once there is enough money.
        Assert.Equal(107, guest.ErrorOf("TryToBuy", [.. guest.Offer("gold-500"), ("request_id", "second")]));
        guest.Get("ClaimGiftCode", ("gift_code", "نوروز"));
        guest.Unpack();
        Assert.Equal(0, guest.ErrorOf("TryToBuy", [.. guest.Offer("gold-500"), ("request_id", "second")]));
        Assert.Equal((850, 0), guest.Balance);
    }

    [Fact]
    public void TheStoreSellsOnlyItsOffersAtItsOwnPrice()
    {
        guest.Get("ClaimGiftCode", ("gift_code", "نوروز"));
        guest.Unpack();
        var offer = guest.Offer("1-1-0-3");
        Assert.Equal(0, guest.ErrorOf("TryToBuy", [.. offer, ("gem", 0), ("price", 0)]));
        Assert.Equal((200, 0), guest.Balance);
        Assert.Equal(116, guest.ErrorOf("TryToBuy", offer));
        Assert.Equal(191, guest.ErrorOf("TryToBuy", [.. offer[..^1], ("item_id", "1-4-0-20")]));
        Assert.Equal(191, guest.ErrorOf("TryToBuy", guest.Offer("gems-1000")));

        string[] Deals(string field) =>
            [.. guest.Get("GetShop")["shop"]!.AsArray().Where(static entry => $"{entry!["shop"]}" == "Daily Deals").Select(entry => $"{entry![field]}")];
        var (deals, midnight) = (Deals("id"), house.Now.Date.AddDays(1));
        var old = guest.Offer(deals[0]);
        Assert.Equal(2, deals.Length);
        // A phone that comes back when they are over finds new ones.
        house.Now = midnight.AddSeconds(-.5);
        Assert.Equal("00:00:01", Deals("remaining_time")[0]);
        house.Now = midnight;
        Assert.Equal(("24:00:00", 191), (Deals("remaining_time")[0], guest.ErrorOf("TryToBuy", old)));

        // While a booster works, no other can be bought.
        Assert.Equal(0, guest.ErrorOf("TryToBuy", guest.Offer("booster-1")));
        Assert.Equal(116, guest.ErrorOf("TryToBuy", guest.Offer("booster-3")));
        house.Now = house.Now.AddDays(1);
        Assert.Equal(107, guest.ErrorOf("TryToBuy", guest.Offer("booster-3")));
    }

    /// <summary>Gold changed into gems and back must become less.</summary>
    [Fact]
    public void ExchangingGoldAndGemsNeverMakesAProfit()
    {
        var goods = House.Content.Store.Goods;
        var toGold = goods.Where(static good => good is { Gems: > 0, Gives.Item: "0" }).Max(static good => good.Gives!.Amount / (double)good.Gems);
        var toGems = goods.Where(static good => good is { Gold: > 0, Gives.Item: "1" }).Max(static good => good.Gives!.Amount / (double)good.Gold);
        Assert.InRange(toGold * toGems, 0, 0.9);
        Assert.All(goods, static good => Assert.True(House.Content.Items.ContainsKey(good.Item)));
        Assert.All(House.Content.Items.Values.Where(static item => item.Catalog == "Outfit"),
            static item => Assert.Contains(item.ItemClass, House.Content.Store.Outfits.Keys));
    }

    [Fact]
    public void GemsForMoneyAreDeliveredOnceAndOnlyWhenPaid()
    {
        string Ask(int amount)
        {
            var reply = house.Send("pg/rest/WebGate/PaymentRequest.json", ("body", $$"""{"Amount":{{amount}}}"""));
            return $"{System.Text.Json.Nodes.JsonNode.Parse(reply.Body)!["Authority"]}";
        }
        int Complete(Guest who, object invoice, string token) => who.ErrorOf("RequestToCompleteInvoice", ("invoice_id", invoice), ("token", token));
        object Order(Guest who, string entry) => who.Get("RequestToCreateInvoice", ("store_item_id", entry), ("market_id", 4))["invoice_info"]!["invoice_id"]!;
        void Pay(string token) =>
            Assert.Contains("Status=OK", house.Send($"pg/StartPay/{token}", ("choice", "pay"), ("redirect_uri", "http://127.0.0.1:1/")).Location);

        var (large, small, cheap) = (Order(guest, "gems-1000"), Order(guest, "gems-100"), Ask(1));
        var right = Ask(House.Content.Store.Goods.Single(static good => good.Item == "gems-100").Money);
        Assert.Equal(154, Complete(guest, small, right));
        Pay(cheap);
        Pay(right);
        Assert.Equal(1025, Complete(guest, large, cheap));
        Assert.Equal(1025, Complete(guest, large, right));
        var thief = house.Guest("دزد");
        Assert.Equal(1031, Complete(thief, small, right));
        Assert.Equal(new() { [0] = 1, [1032] = 7 }, AtOnce(8, _ => Complete(guest, small, right)));
        Assert.Equal(1033, Complete(guest, Order(guest, "gems-100"), right));
        int Restore(Guest who, string token) => who.ErrorOf("RestorePurchase", ("token", token));
        Assert.Equal((151, 153, 156), (Restore(guest, right), Restore(thief, right), Restore(guest, "x")));
        Assert.Equal((200, 120), guest.Balance);
    }

    [Fact]
    public void TheCalendarCountsConsecutiveDays()
    {
        int Day() => guest.Get("GetDailyRewards", ("tag", "daily"))["login_count_day"]!.GetValue<int>();
        var days = new List<int>();
        foreach (var pause in (int[])[0, 1, 1, 0, 1, 1, 1, 1, 1, 2])
        {
            house.Now = house.Now.AddDays(pause);
            days.Add(Day());
        }
        Assert.Equal([1, 2, 3, 3, 4, 5, 6, 7, 1, 1], days);
        Assert.Equal((0, 899), (guest.ErrorOf("ClaimDailyRewards", ("tag", "daily"), ("day", 1)), guest.ErrorOf("ClaimDailyRewards", ("tag", "daily"), ("day", 1))));
    }

    [Fact]
    public void RepeatableRewardsHaveACoolDown()
    {
        using var generous = new House(content: House.Read(static () => new()
        {
            Cooldowns = [new(7, "FreeGold", 4, new("0", 5))], Codes = new([], new("1", 3)),
        }));
        var visitor = generous.Guest("مهمان ما");
        int Take() => visitor.ErrorOf("TakeRewardRequest", ("reward_id", 7));
        Assert.Equal((0, 1003, 1003), (Take(), Take(), visitor.ErrorOf("TakeRewardRequest", ("reward_id", 8))));
        Assert.Equal("2026-01-01 16:00:00", $"{visitor.Get("GetCoolDowns")["cooldowns"]![0]!["next_use_on"]}");
        generous.Now = generous.Now.AddHours(4);
        Assert.Equal((0, 1003, 210), (Take(), Take(), visitor.Balance.Gold));
        var now = House.Content.BuildNumber;
        Assert.Equal((899, 0, 899), (Version(now - 1), Version(now), Version(now)));
        int Version(int version) => visitor.ErrorOf("VersionGift", ("bundle_version_code", version));
    }
}
