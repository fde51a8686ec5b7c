namespace Tarnwick.Match.Client;

/// <summary>A mark at a seat: an icon with a word or a count beside it. Touches reach what lies below.</summary>
public sealed class UiContentStatusEffect : Row
{
    static readonly TextStyle word = Styles.Caption with { Size = 34, Colour = Palette.Indigo };

    readonly Label textCount = new() { Style = word, Active = false };

    public UiContentStatusEffect(StatusEffectObject look)
    {
        var isEmoji = look.color == default;
        Name = "Mark";
        TouchPasses = true;
        Spacing = 6;
        MaxSize = new(270, float.PositiveInfinity);
        if (!isEmoji) Style = new() { Fill = look.color, Radius = 99, Padding = new(look.text.Length > 0 ? 22 : 14, look.text.Length > 0 ? 8 : 14) };
        // An emoji's text is shown beside it like speech.
        if (isEmoji) (Style, Across) = (new() { Fill = Palette.Cream, Radius = 40, Padding = new(18, 8) }, Across.Centre);
        if (look.icon is { } icon) Add(new Image(icon.Path) { Size = new(isEmoji ? 84 : 52), Tint = isEmoji ? Colour.White : Palette.Indigo });
        Add(new Label(look.text) { Style = word, Active = look.text.Length > 0 });
        Add(textCount);
        this.Animate(nameof(Scale), .4f, 1, .25, scale => Scale = new(scale, scale, 1), Ease.Back);
    }

    /// <summary>The number of players who have set the mark, if there are several.</summary>
    public void SetCount(int count) => (textCount.Active, textCount.Text) = (count > 1, $"{count}");
}
