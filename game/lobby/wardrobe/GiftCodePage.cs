namespace Tarnwick.Lobby;

/// <summary>Gift codes that the player has bought, to give away.</summary>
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
        Name = item.UniqId;
        Along = Along.Start;
        Spacing = 24;
        Style = LobbyLooks.Line;
        Icon = item.Icon?.Path;
        Code = VellSimpleJson.TryDeserializeObject(item.Custom, out var told) && told is JsonObject custom ? $"{custom.GetValueOrDefault("gift_code")}" : "";
        Add(new Column
        {
            Grow = 1,
            Children = [new Label(item.DisplayName) { Style = Styles.Body with { Weight = 700 } }, new Label(item.Description) { Style = Styles.Small }],
        });
        Add(new Label(Code) { Style = Styles.Heading, AsWritten = true });
    }

    /// <summary>Empty if the item has no code.</summary>
    public string Code { get; }
}
