namespace Tarnwick.Lobby;

/// <summary>Goods in the store: picture, name, and the price or the note that the player owns them.</summary>
public sealed class UiContentStoreProduct : Button
{
    const float Picture = 190;

    static readonly ButtonStyle look = LobbyLooks.Line with { Padding = new(16, 20), Radius = 32 };

    readonly Label alternativeText = new("مال توست") { Style = Styles.Small with { Colour = Palette.TurquoiseLight }, Active = false };
    readonly Row pricePanel;

    /// <summary>Marks goods with an undecided payment.</summary>
    readonly Row imageConsume = new()
    {
        Spacing = 8, Active = false,
        Children = [new Image("icons/hourglass") { Size = new(32), Tint = Palette.SaffronLight },
            new Label("منتظر پرداخت") { Style = Styles.Small with { Size = 28 } }],
    };

    UiContentStoreProduct(StoreItem item, ItemObject definition, Widget? model)
    {
        Item = item;
        Name = $"Buy {item.ItemStoreId}";
        Style = look;
        IconAbove = true;
        Spacing = 8;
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

    /// <summary>Null for goods that can't be shown.</summary>
    public static async Task<UiContentStoreProduct?> Of(StoreItem item)
    {
        if (await Goods.Find(item.Id) is not { } definition) return null;
        var card = new UiContentStoreProduct(item, definition, await Goods.Model(definition, Picture));
        await card.Check();
        return card;
    }

    /// <summary>Updates whether the player owns or has ordered it.</summary>
    public async Task Check()
    {
        SetStatus((await MasterJobManager.DoJob(new MasterJobUserHaveItem(Item.Catalog, Item.Id))).Have);
        imageConsume.Active = (await MasterJobManager.DoJob(new MasterJobSkuConsumed(Item.Id))).Consumed;
    }

    public StoreItem Item { get; }
    public bool Bought { get; private set; }

    /// <summary>Gift codes are bought for others, so they can always be bought again.</summary>
    void SetStatus(bool isBought)
    {
        Bought = isBought && Item.Catalog != "giftcode";
        pricePanel.Active = !Bought;
        alternativeText.Active = Bought;
    }
}
