namespace Tarnwick.Lobby;

/// <summary>The group that a player shows beside his name; hidden if he has none.</summary>
public sealed class UiContentUserGroup : Button
{
    readonly UiContentSymbol symbol = new(64);
    readonly Label name = new() { Style = Styles.Small with { Colour = Palette.TurquoiseLight }, AsWritten = true, MaxLines = 1 };

    public UiContentUserGroup()
    {
        Name = "Shown group";
        Active = false;
        Spacing = 16;
        Style = Buttons.Bare with { Padding = new(20, 12) };
        Add(symbol);
        Add(name);
    }

    public void Show(ApiSocialGroup? group)
    {
        Active = group is not null;
        if (group is not null) (symbol.Json, name.Text) = (group.AvatarUrl, group.Name);
    }
}
