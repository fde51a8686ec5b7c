namespace Tarnwick.Lobby;

/// <summary>The player's emoji bag for matches, and the emojis that he can put into it.</summary>
public sealed class EmojiPage : LobbyPage
{
    public EmojiPage() : base("Emojis", "شکلک‌ها")
    {
        Slots = [.. Enumerable.Range(0, EmojiData.BagSlots).Select(static slot => new UiContentEmojiSlot(slot))];
        Add(new Column
        {
            Anchor = Anchor.Fill, Padding = new(36, 24, 36, 0), Spacing = 28,
            Children =
            [
                new Column
                {
                    Style = Panels.Card, Spacing = 24,
                    Children =
                    [
                        new Label("شکلک‌های سر میزت") { Style = Styles.Heading },
                        new Label("هر کدام را می‌خواهی، این‌جا بگذار؛ سر میز فقط همین‌ها را داری.") { Style = Styles.Small },
                        new Grid { Columns = EmojiData.BagSlots, Spacing = 14, Children = Slots },
                    ],
                },
                new ScrollView { Grow = 1, Children = [Owned] },
            ],
        });
    }

    public UiContentEmojiSlot[] Slots { get; }
    public Grid Owned { get; } = new() { Columns = 4, Spacing = 20, Padding = new(0, 0, 0, 24) };
}

/// <summary>The effect of touching a place in the bag.</summary>
public enum SlotSelectStatus { None, Replace, Remove }

/// <summary>A place in the bag.</summary>
public sealed class UiContentEmojiSlot : Button
{
    static readonly ButtonStyle look = new() { Fill = Palette.SurfaceSunken, Radius = 32, Padding = new(14), IconSize = 104 };

    public UiContentEmojiSlot(int slot) => (Name, Size) = ($"Slot {slot}", new(0, 138));

    public void Show(ItemObject? emoji, SlotSelectStatus status)
    {
        Icon = status is SlotSelectStatus.Remove ? "icons/trash" : emoji?.Icon?.Path;
        Style = look with
        {
            Border = status is SlotSelectStatus.Replace ? new(Palette.SaffronLight, 6) : new(emoji is null ? Palette.Border : Palette.Brass, 3),
        };
    }
}
