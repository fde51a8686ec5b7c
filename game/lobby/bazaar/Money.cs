using System.Globalization;

namespace Tarnwick.Lobby;

/// <summary>Prices and amounts as players read them.</summary>
static class Money
{
    public static string Number(long price) => price.ToString("#,0", CultureInfo.InvariantCulture).Replace(',', '٬');

    public static string Text(long price) => $"{Number(price)} تومان";
}
