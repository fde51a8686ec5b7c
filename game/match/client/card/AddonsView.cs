namespace Tarnwick.Match.Client;

/// <summary>The match's add-ons: a description of one, and below it a list if there are several.</summary>
public sealed class AddonsView : View
{
    static readonly ButtonStyle chip = new()
    {
        Fill = Palette.Saffron.Fade(.16f), Border = new(Palette.Saffron.Fade(.6f)), Radius = 99, Padding = new(26, 12), IconSize = 38,
        Icon = Palette.Cream, Text = Styles.Small with { Colour = Palette.Cream },
    };

    readonly Image picture = new() { Size = new(130), Tint = Palette.SaffronLight };
    readonly Label textTitle = new() { Style = Styles.Heading with { Colour = Palette.SaffronLight }, Side = TextSide.Centre };
    readonly Label textInformation = new() { Style = Styles.Body, Side = TextSide.Centre };
    readonly Row rectAddonsParent = new() { Wraps = true, Spacing = 16, Along = Along.Centre };
    readonly Dictionary<string, Button> chips = [];

    public readonly Button buttonClose = new("بستن") { Name = "Close add-ons", Style = Buttons.Quiet };

    public AddonsView() : base("Add-ons")
    {
        Anchor = Anchor.Fill;
        Style = Panels.Curtain;
        Transition = Transition.Pop;
        ClosedBy = buttonClose;
        Children =
        [
            new Column
            {
                Style = Panels.Card, Size = new(900, 0), Padding = new(56, 52), Spacing = 30, Across = Across.Stretch,
                Children =
                [
                    new Row { Along = Along.Centre,
                        Children = [new Panel { Style = Panels.Well with { Radius = 999, Padding = new(44) }, Children = [picture] }] },
                    textTitle, textInformation, rectAddonsParent, buttonClose,
                ],
            },
        ];
    }

    public void Fill(IEnumerable<(string Name, AddonHudInfo Look)> addons, Action<string> touched)
    {
        rectAddonsParent.DestroyChildren();
        chips.Clear();
        foreach (var (name, look) in addons)
            rectAddonsParent.Add(chips[name] = new(look.title) { Name = $"Rule {name}", Icon = look.icon.Path, Style = chip, Pressed = () => touched(name) });
        rectAddonsParent.Active = chips.Count > 1;
    }

    public void ShowAddon(string name, AddonHudInfo look)
    {
        picture.Picture = look.icon.Path;
        textTitle.Text = look.title;
        textInformation.Text = look.information;
        foreach (var (other, button) in chips)
            button.Style = other == name ? chip with { Fill = Palette.Saffron.Fade(.5f), Border = new(Palette.SaffronLight) } : chip;
    }
}
