namespace Tarnwick.Match.Client;

/// <summary>Gestures to choose from: thumbs up, thumbs down, and the player's emojis.</summary>
public sealed class EmojiBagView : View
{
    const float Side = 150;

    static readonly ButtonStyle slot = new() { Radius = 36, Fill = Palette.SurfaceSunken, Padding = new(16), IconSize = Side - 32 };

    readonly Grid grid = new() { Columns = 4, Cell = new(Side), Spacing = 16 };

    public EmojiBagView() : base("Emoji bag")
    {
        Anchor = Anchor.Fill;
        Transition = Transition.Rise;
        Escaped = Hide;
        Children =
        [
            new Button { Name = "Close bag", Style = new(), Anchor = Anchor.Fill, Pressed = Hide },
            new Column { Style = Panels.Card, Padding = new(28), Children = [grid] }
                .Shaped(static (bag, isWide) => (bag.Anchor, bag.Inset) = isWide
                    ? (Anchor.BottomRight, new Edges(0, 0, 24, 285)) : (Anchor.BottomCentre, new Edges(0, 0, 0, 380))),
        ];
    }

    /// <summary>The picture of an emoji by its id; null for an unknown one.</summary>
    public static string? Icon(string id) => Find(id)?.icon?.Path;

    public static EmoOutfit? Find(string id) => MasterWorkerAssetBundle.FindAssetById(id, EnumItemType.EmoOutfit, out var asset) ? asset as EmoOutfit : null;

    /// <summary>Sets the emojis. The callback gets the name of the chosen gesture's status effect.</summary>
    public void Fill(IEnumerable<EmojiData> emojis, Action<string, bool> chosen)
    {
        foreach (var old in grid.Children.ToArray()) old.Destroy();
        Add(StatusEffectsData.LIKE, "icons/thumb-up", Palette.TurquoiseLight, false);
        Add(StatusEffectsData.DISLIKE, "icons/thumb-down", Palette.PomegranateLight, false);
        foreach (var emoji in emojis.OrderBy(static emoji => emoji.bagIndex))
            if (emoji.bagIndex is < 0 or >= EmojiData.BagSlots) GameProcess.Current.Log.Warning("Emoji Bag", $"There is no slot {emoji.bagIndex}.");
            else if (Icon(emoji.outfitId) is { } icon) Add(emoji.outfitId, icon, Colour.White, true);

        void Add(string name, string icon, Colour tint, bool isEmoji) =>
            grid.Add(new Button { Name = $"Say {name}", Icon = icon, Style = slot with { Icon = tint }, Pressed = () => chosen(name, isEmoji) });
    }
}
