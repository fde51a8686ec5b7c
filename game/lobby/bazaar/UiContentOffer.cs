namespace Tarnwick.Lobby;

/// <summary>A package, as long as it stands.</summary>
public sealed class UiContentOffer : Button
{
    readonly OfferInfo _info;
    readonly Label timerText = new() { Style = new(36, 700, Palette.Cream) };

    public UiContentOffer(OfferInfo info, Picture? picture)
    {
        _info = info;
        (Name, IconAbove, Spacing, Style) = ($"Offer {info.OfferId}", true, 16, LobbyLooks.OwnLine with { Padding = new(20) });
        Add(new Image { Made = picture, Size = new(940, 0), MaxSize = new(940, 731), Active = picture is not null });
        Add(new Row
        {
            Spacing = 20,
            Children =
            [
                new Image("icons/clock") { Size = new(40), Tint = Palette.SaffronLight }, timerText,
                new Label(Money.Text(info.TotalPrice)) { Style = new(44, 900, Palette.SaffronLight) },
                new Label($"به‌جای {Money.Number(info.SubTotalPrice)}") { Style = Styles.Small },
            ],
        });
    }

    /// <summary>False when it is over.</summary>
    public bool CountDown()
    {
        var left = _info.ExpiredTime.CurrentRemaining();
        timerText.Text = TimeLeft.Text(left);
        return Active = !left.IsNegative;
    }
}
