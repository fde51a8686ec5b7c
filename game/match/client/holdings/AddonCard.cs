namespace Tarnwick.Match.Client;

/// <summary>An add-on, with the present values of its variables.</summary>
public sealed class AddonCard : Button
{
    static readonly ButtonStyle plate = new()
    {
        Fill = Panels.NamePlate.Fill, Border = Panels.NamePlate.Border, Radius = Panels.NamePlate.Radius, Padding = new(24, 10),
    };

    readonly NameVariables? variables;
    readonly AddonHudInfo look;
    readonly Label text = new() { Style = Styles.Small with { Size = 30 } };

    public AddonCard(RuntimeAddon addon, AddonHudInfo look)
    {
        this.look = look;
        variables = addon.AddonSceneObject.Names();
        Name = $"Add-on {addon.AddonName}";
        Style = plate;
        Spacing = 12;
        Size = new(0, 88);
        Add(new Image(look.icon.Path) { Size = new(44), Tint = Palette.SaffronLight });
        Add(new Column { Children = [new Label(look.title) { Style = Styles.NamePlate }, text] });
        variables?.Changed.Add(Tell);
        Tell("");
    }

    void Tell(string name)
    {
        text.Text = variables?.Aggregate(look.text, static (text, told) => text.Replace($"{{{told.Name}}}", $"{told.Value}", StringComparison.Ordinal)) ?? "";
        text.Active = text.Text.Length > 0;
    }
}
