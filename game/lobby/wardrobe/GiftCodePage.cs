namespace Tarnwick.Lobby;

/// <summary>The gift codes that the player has bought, to be given away.</summary>
public sealed class GiftCodePage : LobbyPage
{
    public GiftCodePage() : base("GiftCodes", "کد هدیه") => Add(new ScrollView { Anchor = Anchor.Fill, Children = [Codes] });

    public Column Codes { get; } = new() { Padding = new(36, 24), Spacing = 16 };
}

/// <summary>A gift code; a touch copies it.</summary>
public sealed class UiContentGiftCodeSlot : Button
{
    public UiContentGiftCodeSlot(ItemObject item)
    {
        (Name, Along, Spacing, Style, Icon) = (item.UniqId, Along.Start, 24, LobbyLooks.Line, item.Icon?.Path);
        Code = VellSimpleJson.TryDeserializeObject(item.Custom, out var told) && told is JsonObject custom ? $"{custom.GetValueOrDefault("gift_code")}" : "";
        Add(new Column { Grow = 1,
            Children = [new Label(item.DisplayName) { Style = Styles.Body with { Weight = 700 } }, new Label(item.Description) { Style = Styles.Small }] });
        Add(new Label(Code) { Style = Styles.Heading, AsWritten = true });
    }

    /// <summary>Empty when the item has brought none along.</summary>
    public string Code { get; }
}
