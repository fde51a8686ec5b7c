using System.Numerics;

namespace Tarnwick.Lobby;

/// <summary>The wardrobe: the player's clothes, his emojis and his gift codes.</summary>
public sealed class WardrobeWindow : LobbyWindow
{
    public WardrobeWindow() : base("Custom", "رخت‌کن")
    {
        (Attendant, Body.MaxSize) = (Attendants.Stranger, LobbyLooks.Spread);
        Pages = [Outfits, Emojis, GiftCodes];
        Note.IndexInParent = int.MaxValue;
        Foot.Add(Saving = new() { Spacing = 24, Across = Across.Stretch, Children = [buttonSave, buttonDiscard] });
    }

    public OutfitPage Outfits { get; } = new();
    public EmojiPage Emojis { get; } = new();
    public GiftCodePage GiftCodes { get; } = new();

    public Row Saving { get; }
    public Button buttonSave { get; } = new("نگه دار") { Name = "Save", Grow = 1 };
    public Button buttonDiscard { get; } = new("بی‌خیال") { Name = "Discard", Style = Buttons.Quiet };

    /// <summary>A short text that rises from a widget and fades.</summary>
    public void Say(Widget touched, string term)
    {
        var label = new Label { Style = Styles.Body };
        label.SetText(term);
        var word = new Panel
        {
            Name = "Word", Anchor = Anchor.TopLeft, Pivot = new(.5f), Offset = touched.OnCanvas.Centre - OnCanvas.At, Style = Panels.Toast, TouchPasses = true,
            Children = [label],
        };
        Add(word);
        word.OffsetTo(word.Offset - new Vector2(0, 120), 1);
        word.FadeTo(0, 1, static t => t * t * t);
        word.Destroy(1);
    }
}
