using System.Text.Json.Nodes;

namespace Tarnwick.Tests.Services.Api;

public sealed class MarketTests : IDisposable
{
    readonly House house = new();
    readonly Guest guest;

    public MarketTests() => guest = house.Guest("مهسا");
    public void Dispose() => house.Dispose();

    string Ask(int amount, string what = "") => $"{JsonNode.Parse(house.Send("pg/rest/WebGate/PaymentRequest.json", ("body", $$"""
        {"Amount":{{amount}},"Description":"{{(what.Length > 0 ? $"UniqId: {guest.Id}, Sku: {what}" : "")}}"}
        """)).Body)!["Authority"]}";
    object Order(string entry) => guest.Get("RequestToCreateInvoice", ("store_item_id", entry), ("market_id", 4))["invoice_info"]!["invoice_id"]!;
    int Complete(object invoice, string token) => guest.ErrorOf("RequestToCompleteInvoice", ("invoice_id", invoice), ("token", token));
    string? Choose(string token, string choice) => house.Send($"pg/StartPay/{token}", ("choice", choice), ("redirect_uri", "http://127.0.0.1:1/")).Location;

    void Play(int matches)
    {
        for (var i = 0; i < matches; i++)
        {
            var id = $"match {i}";
            house.Backend.MatchBegan(new() { MatchId = id, Port = 0, UniqIds = [guest.Id], deviceIds = [guest.Device] }, new Dictionary<string, string>());
            house.Backend.MatchEnded(id,
                new(id, TeamNames.Citizen, 60, 1, true, [new() { UniqId = guest.Id, Team = TeamNames.Citizen, CharacterName = CharacterNames.Doctor }], []));
        }
    }

    /// <summary>Behind a proxy, all requests seem to come from this machine.</summary>
    [Theory]
    [InlineData("192.0.2.9", 20)]
    [InlineData("127.0.0.1", 30)]
    public void PaymentsPerIpAddressAreLimited(string from, int begun)
    {
        house.From = from;
        Assert.Equal(begun, Enumerable.Range(0, 30).Count(_ => Ask(29000).Length > 0));
    }

    [Fact]
    public void APaymentStaysOpenUntilItIsPaidRefusedOrExpired()
    {
        var (invoice, token) = (Order("gems-100"), Ask(29000));
        Assert.Equal(154, Complete(invoice, token));
        Assert.Contains("Status=NOK", Choose(token, "cancel"));
        Assert.Equal(1025, Complete(invoice, token));
        Assert.Null(Choose(token, "pay"));
        Assert.Equal(1025, Complete(invoice, token));
        var late = Ask(29000);
        house.Now = house.Now.AddMinutes(31);
        Assert.Null(Choose(late, "pay"));
        Assert.Equal(1025, Complete(invoice, late));
        var good = Ask(29000);
        Choose(good, "pay");
        Assert.Equal((0, 1032), (Complete(invoice, good), Complete(invoice, good)));
        Assert.Equal((200, 120), guest.Balance);
        string? Visit() => house.Send("market/package_purchase", ("package", "gems-100"), ("developer_payload", $"{guest.Id},gems-100")).Location;
        Assert.Null(Visit());
        Order("gems-100");
        Assert.NotNull(Visit());
        house.Now = house.Now.AddMinutes(31);
        Assert.Null(Visit());
    }

    /// <summary>The services ask the gateway whether the price of the goods was paid.</summary>
    [Fact]
    public void AGatewayConfirmsOnlyTheAmountThatWasPaid()
    {
        var token = Ask(29000);
        int Verify(int amount) => JsonNode.Parse(house.Send("pg/rest/WebGate/PaymentVerification.json", ("body", $$"""
            {"Authority":"{{token}}","Amount":{{amount}}}
            """)).Body)!["Status"]!.GetValue<int>();
        Assert.Equal(-21, Verify(29000));
        Choose(token, "pay");
        Assert.Equal((-21, 100), (Verify(79000), Verify(29000)));
    }

    [Fact]
    public void AStartedPaymentKeepsItsPromisedGoods()
    {
        var (invoice, token) = (Order("gems-100"), Ask(29000, "gems-100"));
        var store = House.Content.Store;
        using var changed = house.Restart(content: House.Read(() =>
            new() { Store = store with { Goods = [.. store.Goods.Where(static good => good.Item != "gems-100")] } }));
        Choose(token, "pay");
        (string, object)[] me = [("device_id", guest.Device), ("unique_id", guest.Id)];
        Assert.Equal(191, Guest.Error(changed.Ask("RequestToCreateInvoice", [.. me, ("store_item_id", "gems-100"), ("market_id", 4)])));
        Assert.Equal(0, Guest.Error(changed.Ask("RequestToCompleteInvoice", [.. me, ("invoice_id", invoice), ("token", token)])));
        Assert.Equal((200, 120), guest.Balance);
    }

    /// <summary>The invoice from yesterday has the old price, and no payment of the new one would fit it.</summary>
    [Fact]
    public void AnOrderAfterAPriceChangeCostsTheNewPrice()
    {
        var before = Order("gems-100");
        var store = House.Content.Store;
        using var changed = house.Restart(content: House.Read(() =>
            new() { Store = store with { Goods = [.. store.Goods.Select(static good => good.Item == "gems-100" ? good with { Money = 39000 } : good)] } }));
        JsonNode Do(string tag, params (string, object)[] fields) => changed.Ask(tag, [("device_id", guest.Device), ("unique_id", guest.Id), .. fields]);
        var invoice = Do("RequestToCreateInvoice", ("store_item_id", "gems-100"), ("market_id", 4))["response"]!["invoice_info"]!;
        Assert.Equal(("39000", false), ($"{invoice["price"]}", $"{invoice["invoice_id"]}" == $"{before}"));
        Assert.Equal(0, Guest.Error(Do("RequestToCompleteInvoice", ("invoice_id", invoice["invoice_id"]!), ("token", Pay(Ask(39000, "gems-100"))))));
    }

    [Fact]
    public void AnOrderIsPaidOnlyOnce()
    {
        var (invoice, left, paid) = (Order("gems-100"), Ask(29000, "gems-100"), Ask(29000, "gems-100"));
        Assert.Equal($"{invoice}", $"{Order("gems-100")}");
        Choose(paid, "pay");
        Assert.Equal(0, guest.ErrorOf("RestorePurchase", ("token", paid)));
        Assert.Null(Choose(left, "pay"));
        Assert.Equal((1032, 1025), (Complete(invoice, paid), Complete(invoice, left)));
        Assert.Equal(158, guest.ErrorOf("RestorePurchase", ("token", Pay(Ask(29000, "gems-100")))));
        Assert.NotEqual($"{invoice}", $"{Order("gems-100")}");
        Assert.Equal(158, guest.ErrorOf("RestorePurchase", ("token", Pay(Ask(29000, "something else")))));
    }

    string Pay(string token)
    {
        Choose(token, "pay");
        return token;
    }

    /// <summary>The special price must not be kept for later by an old invoice, nor paid on many pages.</summary>
    [Fact]
    public void AnOffersPriceCannotBeKeptForLaterOrPaidTwice()
    {
        Play(10);
        guest.Get("SyncOffers");
        var invoice = Order("offer-welcome");
        Assert.Equal($"{invoice}", $"{Order("offer-welcome")}");
        string[] pages = [.. Enumerable.Range(0, 3).Select(_ => Pay(Ask(19000)))];
        Assert.Equal([0, 1032, 1032], pages.Select(page => Complete(invoice, page)));
        Assert.Equal(191, guest.ErrorOf("RequestToCreateInvoice", ("store_item_id", "offer-welcome"), ("market_id", 4)));

        var later = Order("offer-table");
        house.Now = house.Now.AddHours(72).AddMinutes(-10);
        var inTime = Ask(59000);
        house.Now = house.Now.AddMinutes(20);
        Assert.Equal((1025, 0), (Complete(later, Pay(Ask(59000))), Complete(later, Pay(inTime))));
    }

    [Fact]
    public void APaymentCannotBeClaimedByAnotherPlayer()
    {
        var thief = house.Guest("دزد");
        var token = Pay(Ask(29000, "gems-100"));
        var his = thief.Get("RequestToCreateInvoice", ("store_item_id", "gems-100"), ("market_id", 4))["invoice_info"]!["invoice_id"]!;
        Assert.Equal(1025, thief.ErrorOf("RequestToCompleteInvoice", ("invoice_id", his), ("token", token)));
        Assert.Equal((0, 120), (Complete(Order("gems-100"), token), guest.Balance.Item2));
    }

    /// <summary>Anybody can begin payments in another player's name, whose code all players at his table see.</summary>
    [Fact]
    public void StrangersCannotCloseAPlayersPayments()
    {
        var (invoice, own) = (Order("gems-100"), Ask(29000, "gems-100"));
        Pay(Ask(1, "gems-100"));
        Assert.Equal((154, 0), (Complete(invoice, own), Complete(invoice, Pay(own))));

        string Visit() => house.Send("market/package_purchase", ("package", "gems-100"), ("developer_payload", $"{guest.Id},gems-100")).Location!
            .Split('/', '?')[^2];
        int CompleteVisit(object visited) => Complete(visited, "");
        var other = guest.Get("RequestToCreateInvoice", ("store_item_id", "gems-100"), ("market_id", 5))["invoice_info"]!["invoice_id"]!;
        var (page, strangers) = (Visit(), Visit());
        Choose(strangers, "cancel");
        Assert.Equal(154, CompleteVisit(other));
        Pay(page);
        Assert.Equal(0, CompleteVisit(other));
    }

    /// <summary>A real gateway only knows the return address that it was given before there was a payment page.</summary>
    [Fact]
    public void AfterAPaymentTheBrowserReturnsToTheProgram() => Assert.Equal(
        "http://127.0.0.1:1/?Authority=A1&Status=OK&state=word",
        house.Send("landing/", ("redirect_uri", "http://127.0.0.1:1/"), ("state", "word"), ("Authority", "A1"), ("Status", "OK")).Location);

    [Fact]
    public void StrangersCannotFillTheDiskWithPayments()
    {
        Assert.Equal("", Ask(29000, new('x', 1000)));
        Assert.Equal(311, guest.ErrorOf("RequestToCreateInvoice", ("store_item_id", "gems-100"), ("market_id", 6)));
        Assert.Contains(Enumerable.Range(0, 100).Select(_ => Ask(29000)), static authority => authority.Length == 0);
        Order("gems-100");
        Assert.Null(house.Send("market/package_purchase", ("package", "gems-100"), ("developer_payload", $"{guest.Id},gems-100")).Location);
        house.Now = house.Now.AddMinutes(5);
        var left = Ask(29000);
        house.Now = house.Now.AddDays(2);
        guest.Get("GetCurrency");
        Assert.Equal(404, house.Send($"pg/StartPay/{left}").Status);
    }

    [Fact]
    public void PlayMoneyIsRefusedWithARealGateway()
    {
        var (played, late) = (Ask(29000), Ask(29000));
        Choose(played, "pay");
        using var real = house.Restart(gateway: new("http://127.0.0.1:1/", "tarnwick"));
        (string, object)[] me = [("device_id", guest.Device), ("unique_id", guest.Id)];
        var invoice = real.Ask("RequestToCreateInvoice", [.. me, ("store_item_id", "gems-100"), ("market_id", 4)])["response"]!["invoice_info"]!["invoice_id"]!;
        Assert.Equal(404, real.Send("pg/rest/WebGate/PaymentRequest.json", ("body", """{"Amount":29000}""")).Status);
        Assert.Equal(404, real.Send("market/package_purchase", ("package", "gems-100"), ("developer_payload", $"{guest.Id},gems-100")).Status);
        Assert.Equal(404, real.Send($"pg/StartPay/{late}", ("choice", "pay")).Status);
        foreach (var token in (string[])[played, late])
            Assert.Equal((154, 156), (
                Guest.Error(real.Ask("RequestToCompleteInvoice", [.. me, ("invoice_id", invoice), ("token", token)])),
                Guest.Error(real.Ask("RestorePurchase", [.. me, ("token", token)]))));
        Assert.Equal((200, 20), guest.Balance);
    }

    /// <summary>The services are killed again and again during a booking; each copy of the database is what such an end would leave.</summary>
    [Fact]
    public void AnInterruptedPaymentIsBookedCompletelyOrNotAtAll()
    {
        var (file, copies, isBooking, now) = (Path.GetTempFileName(), new List<string>(), false, house.Now);
        File.Delete(file);
        using (new Whole(file))
        {
            using var killed = new Tarnwick.Services.Api.Backend(file, House.Content, () =>
            {
                if (!isBooking) return now;
                copies.Add($"{file}.{copies.Count}");
                foreach (var part in (string[])["", "-wal"]) File.Copy(file + part, copies[^1] + part);
                return now;
            }, static (_, _) => { });
            string Send(string path, params (string, object)[] fields) =>
                System.Text.Encoding.UTF8.GetString(killed.Answer(new(path,
                    fields.ToDictionary(static field => field.Item1, static field => $"{field.Item2}"))).Body);
            JsonNode Ask(string tag, params (string, object)[] fields) => JsonNode.Parse(Send(House.Content.Paths[tag], fields))!["response"]!;
            var key = Ask("KnockKnock", ("device_id", "d"), ("auth_key", "-1"))["device_status"]!["detail"]!["request_key"]!;
            var account = Ask("RequestToSignup", ("device_id", "d"), ("display_name", "بابک"), ("gender", "Male"), ("age", "20"), ("request_key", key));
            var me = $"{account["profile"]!["display_profile"]!["unique_id"]}";
            (string, object)[] known = [("device_id", "d"), ("unique_id", me)];
            var invoice = Ask("RequestToCreateInvoice", [.. known, ("store_item_id", "gems-100"), ("market_id", 4)])["invoice_info"]!["invoice_id"]!;
            var token = $"{JsonNode.Parse(Send("pg/rest/WebGate/PaymentRequest.json", ("body", """{"Amount":29000}""")))!["Authority"]}";
            Send($"pg/StartPay/{token}", ("choice", "pay"));
            isBooking = true;
            Ask("RequestToCompleteInvoice", [.. known, ("invoice_id", invoice), ("token", token)]);
            isBooking = false;
            Assert.True(copies.Count > 1);
            foreach (var copy in copies)
            {
                using var reopened = new House(copy) { Now = now };
                int Gems() => reopened.Ask("GetCurrency", known)["response"]!["currency"]!["gem"]!.GetValue<int>();
                Assert.Equal(20, Gems());
                Assert.Equal(0, Guest.Error(reopened.Ask("RequestToCompleteInvoice", [.. known, ("invoice_id", invoice), ("token", token)])));
                Assert.Equal(120, Gems());
            }
        }
    }

    /// <summary>Deletes the database in the end.</summary>
    sealed class Whole(string file) : IDisposable
    {
        public void Dispose()
        {
            foreach (var part in (string[])["", "-wal", "-shm"]) File.Delete(file + part);
        }
    }

    [Fact]
    public void ABoughtGiftCodeCanBeUsedOnceByAnyPlayer()
    {
        var (invoice, token) = (Order("gift-code"), Ask(29000));
        Choose(token, "pay");
        Assert.Equal(0, Complete(invoice, token));
        var bought = guest.Get("GetInventory")["inventory"]!.AsArray().Single(item => $"{item!["catalog"]}" == "giftcode")!;
        var code = $"{JsonNode.Parse($"{bought["custom_data"]}")!["gift_code"]}";
        Order("gift-code");
        var (friend, other) = (house.Guest("بابک"), house.Guest("سارا"));
        int Open(Guest who) => who.ErrorOf("ClaimGiftCode", ("gift_code", code.ToUpperInvariant()));
        Assert.Equal((0, 1029, 1002, 1002), (Open(friend), Open(friend), Open(other), Open(guest)));
        friend.Unpack();
        Assert.Equal((200, 120), friend.Balance);
        Assert.DoesNotContain(guest.Get("GetInventory")["inventory"]!.AsArray(), item => $"{item!["catalog"]}" == "giftcode");
    }

    [Fact]
    public void AnOfferEndsInTimeAndIsSoldOnce()
    {
        System.Text.Json.Nodes.JsonArray Offers() => guest.Get("SyncOffers")["offers"]!.AsArray();
        Assert.Empty(Offers());
        Assert.Equal(191, guest.ErrorOf("RequestToCreateInvoice", ("store_item_id", "offer-welcome"), ("market_id", 4)));
        Play(1);
        Assert.Equal("offer-welcome", $"{Offers().Single()!["id"]}");
        var (invoice, token) = (Order("offer-welcome"), Ask(19000));
        Choose(token, "pay");
        // The payment is confirmed only after the offer has ended.
        house.Now = house.Now.AddHours(60);
        Assert.Empty(Offers());
        Assert.Equal(0, Complete(invoice, token));
        Assert.Equal(2, guest.Get("GetUnpackedGifts")["gifts"]!.AsArray().Count);
        guest.Unpack();
        Assert.Equal(120, guest.Balance.Gems);
        var first = guest.Get("GetInventory")["inventory"]!.AsArray().Single(item => $"{item!["class"]}" == "Booster")!;
        Assert.Equal($"{house.Now.AddDays(3):yyyy-MM-dd HH:mm:ss}", $"{first["expire_at"]}");
    }
}
