namespace Tarnwick.Match.Client;

/// <summary>Opens the gestures. After each use it has to refill before the next.</summary>
public sealed class UiContentButtonStatusEffect : Button
{
    readonly Image imageProgress = new("emojis/laugh") { Size = new(72), FillWay = FillWay.FromBottom };

    public UiContentButtonStatusEffect()
    {
        Name = "Reactions";
        Style = Buttons.Round with { Padding = new(22) };
        Active = false;
        Add(imageProgress);
    }

    public void GoToCooldown(double seconds)
    {
        Interactable = false;
        imageProgress.Animate(nameof(Image.Fill), 0, 1, seconds, fill =>
        {
            imageProgress.Fill = fill;
            Interactable = fill >= 1;
        }, Ease.Linear);
    }
}
