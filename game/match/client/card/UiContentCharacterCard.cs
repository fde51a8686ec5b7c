namespace Tarnwick.Match.Client;

/// <summary>The player's role card at the foot of his screen. A touch turns it face up, and another one opens the description.</summary>
public sealed class UiContentCharacterCard : Button
{
    const float Width = 148;

    readonly RoleCard card = new(Width, hasName: false);
    readonly Label name = new()
    {
        Style = Styles.NamePlate with { Size = 30 }, Side = TextSide.Centre, MaxLines = 1, SmallestSize = 28, MaxSize = new(Width + 20, 44),
    };
    readonly Panel plate;

    public UiContentCharacterCard()
    {
        Name = "Role card";
        Style = new() { Radius = 20 };
        Active = false;
        plate = new()
        {
            Anchor = Anchor.BottomCentre, Offset = new(0, 2), Style = Panels.NamePlate with { Padding = new(10, 2) }, Children = [name],
        };
        Add(new Panel { Size = new(196, 222), Children = [card, plate] });
        Pressed = () =>
        {
            if (IsShown) DetailsAsked?.Invoke();
            else
            {
                ChangeRoleCardStatus(true);
                StatusChanged?.Invoke(true);
            }
        };
    }

    /// <summary>The player wants to see his role's description.</summary>
    public Action? DetailsAsked { get; set; }

    /// <summary>The player has turned the card; true for face up.</summary>
    public Action<bool>? StatusChanged { get; set; }

    public bool IsShown { get; private set; } = true;

    public void Setup(CharacterInformationObject role)
    {
        (card.Role, name.Text) = (role, role.displayName);
        card.Lay(IsShown);
        Active = true;
    }

    /// <summary>Turns the card without calling anybody.</summary>
    public void ChangeRoleCardStatus(bool status)
    {
        if (IsShown == status) return;
        IsShown = plate.Active = status;
        card.Turn(status).Detach(card);
    }
}
