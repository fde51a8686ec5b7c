namespace Tarnwick.Lobby;

/// <summary>Something that the store sells: how it looks, what it is called, and what it costs or that the player has it.</summary>
public sealed class UiContentStoreProduct : Button
{
    const float Picture = 190;

    static readonly ButtonStyle look = LobbyLooks.Line with { Padding = new(16, 20), Radius = 32 };

    readonly Label alternativeText = new("مال توست") { Style = Styles.Small with { Colour = Palette.TurquoiseLight }, Active = false };
    readonly Row pricePanel;

    /// <summary>Marks goods whose payment isn't decided yet.</summary>
    readonly Row imageConsume = new()
    {
        Spacing = 8, Active = false,
        Children = [new Image("icons/hourglass") { Size = new(32), Tint = Palette.SaffronLight },
            new Label("منتظر پرداخت") { Style = Styles.Small with { Size = 28 } }],
    };

    UiContentStoreProduct(StoreItem item, ItemObject definition, Widget? model)
    {
        (Item, Name, Style, IconAbove, Spacing) = (item, $"Buy {item.ItemStoreId}", look, true, 8);
        if (item.CosmeticColor.Alpha > 0) Style = look with { Border = new(item.CosmeticColor, 4) };
        var (icon, tint, price) = item.PurchasePrice switch
        {
            CurrenciesData.CURRENCY_GOLD => ("icons/coin", Palette.SaffronLight, CurrenciesData.GetGold(item)),
            CurrenciesData.CURRENCY_REAL_MONEY => (null, Palette.Cream, CurrenciesData.GetRealMoney(item)),
            _ => ("icons/gem", Palette.TurquoiseLight, CurrenciesData.GetGem(item)),
        };
        var before = CurrenciesData.GetOffer(item);
        pricePanel = new()
        {
            Style = Panels.Chip with { Fill = Palette.SurfaceSunken.Fade(.8f), Padding = new(20, 8) }, Spacing = 8,
            Children =
            [
                new Image(icon) { Size = new(36), Tint = tint, Active = icon is not null },
                new Label(icon is null ? Money.Text(price) : $"{price}") { Style = new(34, 700, Palette.Cream) },
                new OldPrice(before) { Active = before > 0 },
            ],
        };
        foreach (var part in new Widget[]
        {
            model ?? new Image(definition.Icon?.Path) { Size = new(Picture) },
            new Label(definition.DisplayName) { Style = Styles.Small with { Colour = Palette.Cream }, Side = TextSide.Centre, MaxLines = 1, SmallestSize = 28 },
            new Label(item.CosmeticText) { Style = Styles.Small with { Size = 30 }, Active = item.CosmeticText.Length > 0 }, pricePanel,
                alternativeText, imageConsume,
        }) Add(part);
    }

    /// <summary>None for what nobody can show.</summary>
    public static async Task<UiContentStoreProduct?> Of(StoreItem item)
    {
        if (await Goods.Find(item.Id) is not { } definition) return null;
        var card = new UiContentStoreProduct(item, definition, await Goods.Model(definition, Picture));
        await card.Check();
        return card;
    }

    /// <summary>Looks whether the player has it by now, or has ordered it.</summary>
    public async Task Check()
    {
        SetStatus((await MasterJobManager.DoJob(new MasterJobUserHaveItem(Item.Catalog, Item.Id))).Have);
        imageConsume.Active = (await MasterJobManager.DoJob(new MasterJobSkuConsumed(Item.Id))).Consumed;
    }

    public StoreItem Item { get; }
    public bool Bought { get; private set; }

    /// <summary>Codes are bought for others: one more is always welcome.</summary>
    void SetStatus(bool isBought) =>
        (Bought, pricePanel.Active, alternativeText.Active) = isBought && Item.Catalog != "giftcode" ? (true, false, true) : (false, true, false);
}
