namespace Tarnwick.Lobby;

/// <summary>The variants of the game side by side, each with a short description. A touch chooses one.</summary>
public sealed class VariantChoice : Row
{
    readonly (Variant Variant, Button Button, Label Promise)[] choices;

    public VariantChoice()
    {
        Style = LobbyLooks.Pages;
        Spacing = 8;
        Across = Across.Stretch;
        choices = [.. Variant.All.Select(Choice)];
        Children = [.. choices.Select(static choice => choice.Button)];
        ShowChosen();
    }

    (Variant, Button, Label) Choice(Variant variant)
    {
        var promise = new Label(variant.Promise) { Side = TextSide.Centre, MaxLines = 1, SmallestSize = 28 };
        var button = new Button(variant.Name) { Name = variant.Setup, Grow = 1, IconAbove = true, Spacing = 0, Pressed = () => Choose(variant) };
        button.Add(promise);
        return (variant, button, promise);
    }

    void Choose(Variant variant)
    {
        EventTracerExtensions.AddEvent("Tap Variant", "Setup", variant.Setup);
        Variant.Chosen = variant;
        ShowChosen();
    }

    void ShowChosen()
    {
        var chosen = Variant.Chosen;
        foreach (var (variant, button, promise) in choices)
            (button.Style, promise.Style) = variant == chosen
                ? (LobbyLooks.ChosenPage, Styles.Small with { Size = 28, Colour = Palette.Cream })
                : (LobbyLooks.Page, Styles.Small with { Size = 28 });
    }
}
