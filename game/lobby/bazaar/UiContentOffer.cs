namespace Tarnwick.Lobby;

/// <summary>An offer, shown as long as it is valid.</summary>
public sealed class UiContentOffer : Button
{
    readonly OfferInfo _info;
    readonly Label timerText = new() { Style = Styles.Body with { Weight = 700 } };

    /// <param name="item">The item, if this version knows it.</param>
    public UiContentOffer(OfferInfo info, ItemObject? item, Picture? picture)
    {
        _info = info;
        Name = $"Offer {info.OfferId}";
        Along = Along.Start;
        Spacing = 28;
        Size = new(900, 360);
        Grow = 1;
        Style = LobbyLooks.OwnLine with { Padding = new(28, 20) };
        Add(new Column
        {
            Grow = 1, Spacing = 8,
            Children =
            [
                new Label(item?.DisplayName ?? "فقط برای تو") { Style = Styles.Heading with { Size = 46, Colour = Palette.SaffronLight } },
                new Label(About(info, item)) { Style = Styles.Small with { Size = 30 } },
                new Row { Spacing = 16,
                    Children = [new Label(Money.Text(info.TotalPrice)) { Style = new(44, 900, Palette.Cream) }, new OldPrice(info.SubTotalPrice)] },
                new Row { Spacing = 12, Children = [new Image("icons/clock") { Size = new(40), Tint = Palette.SaffronLight }, timerText] },
            ],
        });
        Add(new Image { RuntimePicture = picture, Size = new(400, 0), MaxSize = new(400, 320), Active = picture is not null });
    }

    /// <summary>Lists the goods in the offer, followed by the item's own description.</summary>
    public static string About(OfferInfo info, ItemObject? item) => $"{info.Gives}. {item?.Description}".TrimEnd();

    /// <summary>Updates the remaining time; false when the offer is over.</summary>
    public bool CountDown()
    {
        var left = _info.ExpiredTime.CurrentRemaining();
        timerText.Text = TimeLeft.Text(left);
        return Active = !left.IsNegative;
    }
}
