using Tarnwick.Lobby;

namespace Tarnwick.Tests.Services;

/// <summary>What a player is told in the lobby without asking: that he has too little gold, or that he has lost a medal.</summary>
public sealed class LackTests : IDisposable
{
    readonly Shopper shopper = new();

    public void Dispose() => shopper.Dispose();

    [Fact]
    public void MissingGoldCanBeBoughtAtOnce()
    {
        shopper.Press("Buy booster-7");
        shopper.ConfirmPurchase("300");
        shopper.Press("ببینم");
        Button? Bag() => shopper.Phone.Scenes.All<PopupGroupMiniShop>().SelectMany(static shop => shop.Content).SelectMany(static part => part.Below<Button>())
            .FirstOrDefault(static button => button.Name == "Buy gold-150");
        shopper.Until(() => Bag() is not null);
        shopper.Phone.Do(() => Bag()!.Press());
        shopper.Clock.Run(1);
        shopper.ConfirmPurchase();
        Assert.Equal(350, shopper.Gold);
        Assert.Empty(shopper.Errors);
    }

    [Fact]
    public void ALostMedalIsAnnouncedOnceToEachPlayerOfThePhone()
    {
        var (owner, sister) = (shopper.Account, shopper.House.Guest("نگار"));
        shopper.House.Run("UPDATE account SET score = 300");
        shopper.House.Now = shopper.House.Now.AddDays(31);
        foreach (var (account, isNews) in new[] { (owner, true), (owner, false), ((sister.Device, sister.Key), true) })
        {
            shopper.Kill();
            shopper.Restart(account);
            Assert.Equal(isNews, shopper.Clock.Until(() => shopper.Phone.Scenes.All<RoundStartView>().Any(static view => !view.IsHidden), 15));
            if (isNews) shopper.Tap("Close season");
            shopper.Clock.Run(1);
        }
        Assert.Empty(shopper.Errors);
    }
}
