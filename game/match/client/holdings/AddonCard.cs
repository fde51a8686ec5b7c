namespace Tarnwick.Match.Client;

/// <summary>An extra rule of this match, with what its variables say now.</summary>
public sealed class AddonCard : Row
{
    readonly NameVariables? variables;
    readonly AddonHudInfo look;
    readonly Label text = new() { Style = Styles.Small with { Size = 30 } };

    public AddonCard(RuntimeAddon addon, AddonHudInfo look) : base($"Add-on {addon.AddonName}")
    {
        (this.look, variables) = (look, addon.AddonSceneObject.Names());
        (Style, Spacing) = (Panels.NamePlate, 12);
        Children =
        [
            new Image(look.icon.Path) { Size = new(44), Tint = Palette.SaffronLight },
            new Column { Children = [new Label(look.title) { Style = Styles.NamePlate }, text] },
        ];
        variables?.Changed.Add(Tell);
        Tell("");
    }

    void Tell(string name)
    {
        text.Text = variables?.Aggregate(look.text, static (text, told) => text.Replace($"{{{told.Name}}}", $"{told.Value}", StringComparison.Ordinal)) ?? "";
        text.Active = text.Text.Length > 0;
    }
}
