using System.Web;
using Tarnwick.Lobby;
using Tarnwick.Scenes;
using Tarnwick.Tests.Services.Api;

namespace Tarnwick.Tests.Services;

/// <summary>Money is never lost, doubled or believed from a phone.</summary>
public sealed class PaymentTests : IDisposable
{
    readonly Shopper shopper = new();

    public void Dispose() => shopper.Dispose();

    [Theory]
    [InlineData(EnumMarketTarget.ZarinPal, "pay", 120)]
    [InlineData(EnumMarketTarget.ZarinPal, "cancel", 20)]
    [InlineData(EnumMarketTarget.SibApp, "pay", 120)]
    [InlineData(EnumMarketTarget.SibApp, "cancel", 20)]
    public void OnlyAPaidOrderIsDelivered(EnumMarketTarget market, string what, int gems)
    {
        shopper.Phone.Use(new MarketTargetInfo(market));
        shopper.Phone.Do(() => shopper.Phone.Scenes.Load(LobbyScene.Name).Detach("test"));
        shopper.Clock.Run(1);
        shopper.EnterBazaar();
        shopper.Choice = what;
        shopper.Order("gems-100");
        shopper.Until(() => shopper.ShowsText(gems > 20 ? "مبارکت باشد" : "چیزی پرداخت نشد"));
        shopper.Clock.Run(1);
        Assert.Equal(gems, shopper.Gems);
        Assert.True(shopper.ShowsText($"{gems}"));
        Assert.Empty(shopper.Errors);
    }

    [Fact]
    public void APaidOfferArrivesAsGifts()
    {
        shopper.PlayMatch();
        shopper.Phone.Do(() => MasterJobManager.DoJob(new MasterJobSyncPlayerOffers()).Detach("test"));
        shopper.Choice = "pay";
        shopper.Until(() => shopper.ShowsText("100 فیروزه و چای سه‌روزه"));
        shopper.Tap("Offer offer-welcome");
        shopper.Clock.Run(1);
        shopper.Phone.Do(() => shopper.Seen<Button>().First(static button => button.Text == "19٬000 تومان").Press());
        foreach (var button in (string[])["بریز در کیسه", "می‌گیرم"]) shopper.Answer(button);
        shopper.Clock.Run(1);
        Assert.Equal(120, shopper.Gems);
        Assert.Null(shopper.Phone.Scenes.Find<UiContentOffer>());
        Assert.Empty(shopper.Errors);
    }

    [Fact]
    public void APaymentSurvivesARestart()
    {
        shopper.Order("gems-100");
        shopper.Kill();
        shopper.Pay(shopper.Visited[0]);
        Assert.Equal(20, shopper.Gems);
        shopper.Restart();
        shopper.Until(() => shopper.Gems == 120);
        shopper.Clock.Run(30);
        Assert.Equal(120, shopper.Gems);
        Assert.Empty(shopper.Errors);
    }

    /// <summary>If the player paid there and the program ended, his payment would be forgotten.</summary>
    [Fact]
    public void NoPaymentPageOpensIfThePaymentCannotBeSaved()
    {
        Directory.CreateDirectory(Path.Combine(shopper.Phone.The<DataFolder>().Root, "preferences.json.new"));
        shopper.Press("Buy gems-100");
        shopper.Until(() => shopper.ShowsText("حافظه‌ی این گوشی پر است"));
        shopper.Clock.Run(3);
        Assert.Empty(shopper.Visited);
    }

    [Fact]
    public void WithoutABrowserThePaymentAddressCanBeCopied()
    {
        shopper.HasBrowser = false;
        shopper.Press("Buy gems-100");
        shopper.Answer("کپی کن");
        shopper.Until(() => shopper.ShowsText("منتظرت هستیم"));
        shopper.Pay(new(shopper.Phone.The<Clipboard>().Text));
        shopper.Until(() => shopper.Gems == 120);
        shopper.Until(() => !shopper.ShowsText("منتظرت هستیم"));
        Assert.Empty(shopper.Errors);
    }

    [Fact]
    public void TwoTouchesOpenOnePaymentPage()
    {
        shopper.Press("Buy gems-100");
        shopper.Press("Buy gems-100");
        shopper.Clock.Run(3);
        Assert.Single(shopper.Visited);
    }

    [Fact]
    public void AnEarlierPaymentPageCanStillBePaid()
    {
        shopper.Order("gems-100");
        shopper.Choice = "pay";
        shopper.Order("gems-300");
        shopper.Until(() => shopper.Gems == 320);
        shopper.Pay(shopper.Visited[0]);
        shopper.Until(() => shopper.Gems == 420);
        shopper.Clock.Run(30);
        Assert.Equal(420, shopper.Gems);
        Assert.Empty(shopper.Errors);
    }

    /// <summary>The first payment page is still open in the browser.</summary>
    [Theory]
    [InlineData(EnumMarketTarget.ZarinPal)]
    [InlineData(EnumMarketTarget.SibApp)]
    public void ARepeatedOrderIsPaidOnce(EnumMarketTarget market)
    {
        shopper.Phone.Use(new MarketTargetInfo(market));
        shopper.Phone.Do(() => shopper.Phone.Scenes.Load(LobbyScene.Name).Detach("test"));
        shopper.Clock.Run(1);
        shopper.EnterBazaar();
        Uri Page(Uri opened)
        {
            var asked = HttpUtility.ParseQueryString(opened.Query);
            return market == EnumMarketTarget.ZarinPal ? opened
                : new(shopper.House.Send("market/package_purchase", [.. asked.AllKeys.Select(key => (key!, (object)asked[key]!))]).Location!);
        }
        shopper.Order("gems-100");
        var first = Page(shopper.Visited[0]);
        shopper.Answer("بی‌خیال");
        shopper.Clock.Run(1);
        shopper.Order("gems-100");
        shopper.Pay(Page(shopper.Visited[1]));
        shopper.Until(() => shopper.Gems == 120);
        shopper.Pay(first);
        shopper.Clock.Run(30);
        Assert.Equal(120, shopper.Gems);
        Assert.DoesNotContain("می‌پردازم", System.Text.Encoding.UTF8.GetString(shopper.House.Send($"pg/StartPay/{first.AbsolutePath.Split('/')[^1]}").Body));
        Assert.Empty(shopper.Errors);
    }

    /// <summary>A real gateway only knows the return address from the first visit.</summary>
    [Fact]
    public void ThePageOfAResumedPaymentFindsTheWayBack()
    {
        shopper.Order("gems-100");
        shopper.Answer("بی‌خیال");
        shopper.Clock.Run(1);
        shopper.Order("gems-100");
        Assert.Equal(shopper.Visited[0], shopper.Visited[1]);
        shopper.Phone.Do(() => GameProcess.Current.Outside(() => Shopper.Choose(shopper.Visited[0], "pay")).Detach("browser"));
        shopper.Until(() => shopper.ShowsText("مبارکت باشد"), 5);
        Assert.Empty(shopper.Errors);
    }

    /// <summary>Gateways close their pages after a while, and tell nobody.</summary>
    [Fact]
    public void AnOldPaymentPageIsNotOpenedAgain()
    {
        shopper.Order("gems-100");
        shopper.Answer("بی‌خیال");
        shopper.Clock.Run(1);
        shopper.Phone.Do(() => shopper.Phone.The<Preferences>().Change("Payments", static kept => kept!.Replace("T20:", "T19:", StringComparison.Ordinal)));
        shopper.Choice = "pay";
        shopper.Order("gems-100");
        Assert.NotEqual(shopper.Visited[0], shopper.Visited[1]);
        shopper.Until(() => shopper.ShowsText("مبارکت باشد"));
        shopper.Clock.Run(30);
        Assert.Equal(120, shopper.Gems);
        Assert.False(shopper.ShowsText("منتظر پرداخت"));
        Assert.Empty(shopper.Errors);
    }

    [Fact]
    public void AUsedUpBoosterCanBeBoughtAgain()
    {
        bool IsBought() => shopper.Seen<UiContentStoreProduct>().Single(static product => product.Name == "Buy booster-1").Bought;
        shopper.Press("Buy booster-1");
        shopper.ConfirmPurchase("60");
        shopper.Until(IsBought);
        shopper.House.Run($"UPDATE item SET expires_at = '{shopper.House.Now.AddSeconds(5):yyyy-MM-dd HH:mm:ss}' WHERE expires_at IS NOT NULL");
        shopper.Phone.Do(() => MasterJobManager.DoJob(new MasterJobSyncInventoryAndCurrency()).Detach("test"));
        shopper.Clock.Run(1);
        shopper.House.Now = shopper.House.Now.AddSeconds(6);
        shopper.Until(() => !IsBought());
        Assert.Empty(shopper.Errors);
    }

    /// <summary>The phone has asked for the goods before, and the reply was lost.</summary>
    [Fact]
    public void APaymentWhoseReplyWasLostIsBookedOnce()
    {
        shopper.Order("gems-100");
        shopper.Pay(shopper.Visited[0]);
        var token = shopper.Visited[0].AbsolutePath.Split('/')[^1];
        Assert.Equal(0,
            Guest.Error(shopper.House.Ask("RequestToCompleteInvoice", ("device_id", shopper.Device), ("unique_id", shopper.Id), ("invoice_id", 1),
            ("token", token))));
        shopper.Until(() => shopper.ShowsText("مبارکت باشد"));
        shopper.Clock.Run(1);
        Assert.False(shopper.ShowsText("منتظرت هستیم"));
        Assert.Equal(120, shopper.Gems);
        Assert.Empty(shopper.Errors);
    }

    /// <summary>With this market, only the browser's return brings the payment's number; until then the phone asks in vain.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ASlowPaymentIsDeliveredToo(bool comesBack)
    {
        shopper.Phone.Use(new MarketTargetInfo(EnumMarketTarget.SibApp));
        shopper.Phone.Do(() => shopper.Phone.Scenes.Load(LobbyScene.Name).Detach("test"));
        shopper.Clock.Run(1);
        shopper.EnterBazaar();
        shopper.Order("gems-100");
        shopper.Clock.Run(25);
        Assert.Equal(20, shopper.Gems);
        Assert.True(shopper.ShowsText("منتظر پرداخت"));
        if (comesBack) shopper.Phone.Do(() => GameProcess.Current.Outside(() => Shopper.Choose(shopper.Visited[0], "pay")).Detach("test"));
        else
        {
            shopper.Kill();
            var asked = HttpUtility.ParseQueryString(shopper.Visited[0].Query);
            shopper.Pay(new(shopper.House.Send("market/package_purchase", [.. asked.AllKeys.Select(key => (key!, (object)asked[key]!))]).Location!));
            shopper.Restart();
        }
        shopper.Until(() => shopper.Gems == 120, 40);
        shopper.Clock.Run(30);
        Assert.False(shopper.ShowsText("منتظر پرداخت"));
        Assert.Equal(120, shopper.Gems);
        Assert.Empty(shopper.Errors);
    }

    [Fact]
    public void AGiftCodeBringsItsGift()
    {
        void Fill(string sheet, string text)
        {
            shopper.Phone.Do(() => shopper.Seen<TextInput>().First(input => input.Name == $"{sheet} input").Text = text);
            shopper.Tap($"{sheet} confirm");
            shopper.Clock.Run(1);
        }
        shopper.Tap("GiftCode");
        shopper.Clock.Run(.5);
        Fill("GiftCode", "چایی");
        Assert.True(shopper.ShowsText("این کد باز نشد"));
        shopper.Close();
        Fill("GiftCode", "چای");
        shopper.Phone.Do(() => shopper.Seen<Button>().First(static button => button.Text == "بریز در کیسه").Press());
        shopper.Clock.Run(1);
        Assert.True(shopper.ShowsText("250"));
        Assert.Empty(shopper.Errors);
    }

    /// <summary>The gift code is used up, or the day marked as taken: the gifts must not wait for the next start.</summary>
    [Theory]
    [InlineData("ClaimGiftCode")]
    [InlineData("ClaimDailyReward")]
    public void AGiftArrivesEvenIfTheReplyIsLost(string request)
    {
        using var line = new LossyLine(shopper.Address) { Loses = request };
        shopper.Phone.Do(() => DataBaseManager.Setup(DataBaseManager.Urls with { BaseUrl = line.Address }));
        shopper.Tap(request == "ClaimGiftCode" ? "GiftCode" : "Daily");
        shopper.Clock.Run(1);
        if (request == "ClaimGiftCode")
        {
            shopper.Phone.Do(() => shopper.Seen<TextInput>().First(static input => input.Name == "GiftCode input").Text = "چای");
            shopper.Tap("GiftCode confirm");
        }
        else shopper.Tap("Day 1");
        shopper.Until(() => shopper.ShowsText("به قهوه‌خانه وصل نشدیم"));
        Assert.True(line.Lost > 0);
        shopper.Close();
        shopper.Answer("بریز در کیسه");
        shopper.Until(() => shopper.Gold > 200);
    }

    [Fact]
    public void AnOfferShowsTheTimeThatIsReallyLeft()
    {
        void Sync()
        {
            shopper.Phone.Do(() => MasterJobManager.DoJob(new MasterJobSyncPlayerOffers()).Detach("test"));
            shopper.Clock.Run(1);
        }
        shopper.PlayMatch();
        Sync();
        shopper.House.Now = shopper.House.Now.AddHours(48).AddMinutes(-3);
        Sync();
        shopper.Clock.Run(100);
        shopper.Tap("Offer offer-welcome");
        shopper.Until(() => shopper.ShowsText("فقط برای تو"));
        Assert.Contains(shopper.Phone.Scenes.All<PopupGroupOffer>().Single().texts, static text => text.Text.StartsWith("1:1", StringComparison.Ordinal));
    }

    /// <summary>The phone is lent to somebody, or another player signs in.</summary>
    [Fact]
    public void APaymentIsNotDeliveredToAnotherPlayerOfThePhone()
    {
        shopper.Order("gems-100");
        var (owner, mine) = (shopper.Account, shopper.Id);
        shopper.Kill();
        shopper.Restart(("another account", ""));
        shopper.SignUp();
        Assert.NotEqual(mine, shopper.Id);
        shopper.Pay(shopper.Visited[0]);
        shopper.Clock.Run(30);
        Assert.Equal(20, shopper.Gems);
        Assert.False(shopper.ShowsText("مبارکت باشد"));
        shopper.Kill();
        shopper.Restart(owner);
        shopper.Until(() => shopper.Gems == 120);
        Assert.Equal(mine, shopper.Id);
        Assert.Empty(shopper.Errors);
    }

    /// <summary>A player who hears no answer may press again.</summary>
    [Fact]
    public void AnExchangeWithALostReplyIsMadeOnce()
    {
        using var line = new LossyLine(shopper.Address) { Loses = "TryToBuy" };
        shopper.Phone.Do(() => DataBaseManager.Setup(DataBaseManager.Urls with { BaseUrl = line.Address }));
        void Buy()
        {
            shopper.Press("Buy gold-150");
            shopper.ConfirmPurchase();
        }
        Buy();
        shopper.Until(() => shopper.ShowsText("جوابش نرسید"));
        Assert.Equal((3, 350, 10), (line.Lost, shopper.Gold, shopper.Gems));
        shopper.Close();
        shopper.Clock.Run(1);
        line.Loses = "";
        Buy();
        shopper.Until(() => shopper.ShowsText("مبارکت باشد"));
        Assert.Equal((350, 10), (shopper.Gold, shopper.Gems));
        shopper.Close();
        shopper.Clock.Run(1);
        // The player orders the same thing again.
        Buy();
        shopper.Until(() => shopper.Gold == 500);
        Assert.Equal(0, shopper.Gems);
    }

    [Theory]
    [InlineData("booster-1", "60", 140, 20)]
    [InlineData("2-2-0-10", "20", 200, 0)]
    [InlineData("gems-10", "200", 0, 30)]
    public void GoodsForGoldOrGemsAreDeliveredAtOnce(string goods, string price, int gold, int gems)
    {
        shopper.Press($"Buy {goods}");
        Assert.Equal((200, 20), (shopper.Gold, shopper.Gems));
        shopper.ConfirmPurchase(price);
        shopper.Until(() => shopper.ShowsText("مبارکت باشد"));
        shopper.Clock.Run(1);
        Assert.Equal((gold, gems), (shopper.Gold, shopper.Gems));
        Assert.Equal(goods != "gems-10", shopper.Seen<UiContentStoreProduct>().Single(product => product.Name == $"Buy {goods}").Bought);
        Assert.Empty(shopper.Errors);
    }

    [Fact]
    public void GoodsBoughtOnAnotherPhoneAreMarkedAsOwned()
    {
        const string goods = "2-2-0-10";
        Assert.Equal(0, Guest.Error(shopper.House.Ask("TryToBuy", ("device_id", shopper.Device), ("unique_id", shopper.Id),
            ("store_item_id", goods), ("store_schedule_id", "always"), ("shop", "Emo"), ("item_id", goods))));
        shopper.Press($"Buy {goods}");
        shopper.ConfirmPurchase("20");
        shopper.Until(() => shopper.ShowsText("این را داری"));
        shopper.Until(() => shopper.Seen<UiContentStoreProduct>().Single(static product => product.Name == $"Buy {goods}").Bought);
        Assert.Equal((200, 0), (shopper.Gold, shopper.Gems));
    }

    [Fact]
    public void MissingGoldCanBeBoughtFromTheSamePage()
    {
        shopper.Press("Buy booster-30");
        shopper.ConfirmPurchase("1000");
        shopper.Answer("ببینم");
        UiContentStoreProduct? Purse() => shopper.Phone.Scenes.Find<PopupGroupMiniShop>()!.View.Below<UiContentStoreProduct>()
            .FirstOrDefault(static product => product.Name == "Buy gold-150");
        shopper.Until(() => Purse() is not null);
        shopper.Phone.Do(Purse()!.Press);
        shopper.Clock.Run(1);
        shopper.ConfirmPurchase("10");
        shopper.Until(() => shopper.ShowsText("مبارکت باشد"));
        Assert.Equal((350, 10), (shopper.Gold, shopper.Gems));
        Assert.Empty(shopper.Errors);
    }

    [Fact]
    public void AFreeTicketIsOfferedEvenIfItsStateIsUnknown()
    {
        using var line = new LossyLine(shopper.Address) { Loses = "CoolDown" };
        shopper.Phone.Do(() =>
        {
            DataBaseManager.Setup(DataBaseManager.Urls with { BaseUrl = line.Address });
            shopper.Phone.Scenes.Load(LobbyScene.Name).Detach("test");
        });
        shopper.Until(() => line.Lost > 0);
        shopper.EnterBazaar();
        shopper.Tap("Wheel");
        shopper.Until(() => shopper.Seen<Button>().Any(static button => button.Name == "Free ticket"));
    }

    [Fact]
    public void TheTicketOfANewDayTurnsTheWheel()
    {
        shopper.House.Run("DELETE FROM item WHERE item_id = 'ticket'");
        shopper.Phone.Do(() => MasterJobManager.DoJob(new MasterJobSyncInventoryAndCurrency()).Detach("test"));
        shopper.Clock.Run(1);
        shopper.House.Now = shopper.House.Now.AddDays(1);
        // As after a match.
        shopper.Phone.Do(() => shopper.Phone.Scenes.Load(LobbyScene.Name).Detach("test"));
        shopper.Clock.Run(8);
        shopper.EnterBazaar();
        shopper.Tap("Wheel");
        shopper.Until(() => shopper.ShowsText("1 بلیت داری"));
        shopper.Press("Spin");
        shopper.Until(() => shopper.ShowsText("چرخ برایت آورد"));
        Assert.Empty(shopper.Errors);
    }

    [Fact]
    public void TheSeatsPriceLeadsToTheBoosters()
    {
        shopper.Press("Home");
        shopper.Clock.Run(1);
        shopper.Press("Boosters");
        shopper.Clock.Run(1);
        Assert.True(shopper.Phone.Shows(shopper.Seen<UiContentStoreProduct>().Single(static product => product.Name == "Buy booster-1")));
        shopper.Press("Buy booster-1");
        shopper.ConfirmPurchase("60");
        shopper.Until(() => shopper.ShowsText("مبارکت باشد"));
        shopper.Close();
        shopper.Clock.Run(1);
        shopper.Press("Home");
        shopper.Until(() => shopper.ShowsText("مهمان مایی") && !shopper.Seen<Button>().Any(static button => button.Name == "Boosters"));
        // Of several boosters, the one that lasts longest counts.
        shopper.House.Run("""
            INSERT INTO item SELECT 'second', account, 'booster-30', NULL, datetime(expires_at, '+29 days') FROM item WHERE item_id = 'booster-1'
            """);
        shopper.Phone.Do(() => MasterJobManager.DoJob(new MasterJobSyncInventoryAndCurrency()).Detach("test"));
        shopper.Until(() => shopper.ShowsText("تا 29 روز"));
        Assert.Empty(shopper.Errors);
    }

    /// <summary>A gateway's page works once, and only the browser tells that the player has refused there.</summary>
    [Fact]
    public void ARefusedPaymentCanBeginAnewWithTheRealGateway()
    {
        using var payer = new Shopper(new(shopper.Address, "tarnwick"));
        payer.Phone.Use(new MarketTargetInfo(EnumMarketTarget.ZarinPal, "tarnwick", shopper.Address));
        payer.Phone.Do(() => payer.Phone.Scenes.Load(LobbyScene.Name).Detach("test"));
        payer.Clock.Run(1);
        payer.EnterBazaar();
        payer.Choice = "cancel";
        payer.Order("gems-100");
        payer.Until(() => payer.ShowsText("چیزی پرداخت نشد"));
        payer.Close();
        payer.Choice = "pay";
        payer.Order("gems-100");
        payer.Until(() => payer.ShowsText("مبارکت باشد"));
        Assert.Equal(120, payer.Gems);
        Assert.Empty(payer.Errors);
    }

    /// <summary>The gateway is another instance of the services, whose payment pages behave like a bank's.</summary>
    [Fact]
    public void PaymentsAreVerifiedWithTheRealGateway()
    {
        using var house = new House(gateway: new(shopper.Address.TrimEnd('/'), "tarnwick"));
        using var cutOff = house.Restart(gateway: new("http://127.0.0.1:1/", "tarnwick"));
        var (guest, thief) = (house.Guest("مهسا"), house.Guest("دزد"));
        object Order(Guest who) => who.Get("RequestToCreateInvoice", ("store_item_id", "gems-100"), ("market_id", 4))["invoice_info"]!["invoice_id"]!;
        int Complete(House at, Guest who, object invoice, string token) => shopper.Clock.Await(shopper.Phone, () => GameProcess.Current.Outside(
            async () => Guest.Error(await at.AskInTime("RequestToCompleteInvoice", ("device_id", who.Device), ("unique_id", who.Id), ("invoice_id", invoice),
                ("token", token)))));
        var token = $"{System.Text.Json.Nodes.JsonNode.Parse(shopper.House.Send("pg/rest/WebGate/PaymentRequest.json", ("body", """{"Amount":29000}""")).Body)!["Authority"]}";
        var (mine, his) = (Order(guest), Order(thief));
        Assert.Equal(154, Complete(house, guest, mine, token));
        shopper.House.Send($"pg/StartPay/{token}", ("choice", "pay"));
        // Without the gateway's answer a payment is never treated as refused, however old it is.
        (house.Now, cutOff.Now) = (house.Now.AddDays(1), cutOff.Now.AddDays(1));
        Assert.Equal(154, Complete(cutOff, guest, mine, token));
        Assert.Equal((0, 1032, 1033), (Complete(house, guest, mine, token), Complete(house, guest, mine, token), Complete(house, thief, his, token)));
        Assert.Equal(1025, Complete(house, thief, his, "made up"));
        // The player has started a second payment for the same order on another phone.
        var second = $"{System.Text.Json.Nodes.JsonNode.Parse(shopper.House.Send("pg/rest/WebGate/PaymentRequest.json", ("body", """{"Amount":29000}""")).Body)!["Authority"]}";
        shopper.House.Send($"pg/StartPay/{second}", ("choice", "pay"));
        Assert.Equal(0, Complete(house, guest, mine, second));
        Assert.Equal(((200, 220), (200, 20)), (guest.Balance, thief.Balance));
    }
}
