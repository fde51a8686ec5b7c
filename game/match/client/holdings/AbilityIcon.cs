namespace Tarnwick.Match.Client;

/// <summary>Whether an ability can be used now, and otherwise why not.</summary>
public enum AbilityState { Ready, Cooling, Spent, Early, Forbidden }

/// <summary>
/// An ability as a large icon with its name, or by day as a small button. If it can't be used it is dark with a mark that says why, and can still be touched.
/// </summary>
public sealed class AbilityIcon : Button
{
    static readonly ButtonStyle plain = Buttons.Quiet with { Padding = new(16, 12) };

    readonly Image icon;
    readonly Label name = new() { Anchor = Anchor.BottomCentre, Side = TextSide.Centre, MaxLines = 1, SmallestSize = 28, MaxSize = new(240, 50) };
    readonly Image sign = new() { Size = new(38), Tint = Palette.Indigo };
    readonly Label number = new() { Style = Styles.Caption with { Colour = Palette.Indigo } };
    readonly Panel badge, face;

    public AbilityIcon(IEntity role, RuntimeAbility runtime, AbilityHudInfo info)
    {
        Role = role;
        Runtime = runtime;
        Info = info;
        Name = $"Ability {runtime.Id}";
        name.Text = Ability.displayName.Get(new(role.TargetObject, Ability.Object));
        icon = new(Ability.icon.Length > 0 ? Ability.icon : "icons/star") { Size = new(96), Anchor = Anchor.TopCentre };
        badge = new() { Size = new(54), Anchor = Anchor.TopRight, Children = [sign, number] };
        Add(face = new Panel { Size = new(0, 148), Grow = 1, Children = [icon, name, badge] });
        Restate();
    }

    public IEntity Role { get; }
    public RuntimeAbility Runtime { get; }
    public Ability Ability => Runtime.Ability;
    public AbilityHudInfo Info { get; }

    /// <summary>The chosen player; an empty text for an ability without target, null if it wasn't used.</summary>
    public string? Target { get; set { field = value; Restate(); } }

    /// <summary>Whether the player is choosing a target.</summary>
    public bool IsSelected { get; set { field = value; Restate(); } }

    /// <summary>Whether it is shown small, among other buttons.</summary>
    public bool IsAtHand { get; set { field = value; Restate(); } }

    public AbilityState State { get; private set; } = AbilityState.Early;

    /// <summary>Seconds until the ability can be used, or how often it still can.</summary>
    int count;

    public void ShowState(AbilityState state, int count)
    {
        if ((State, this.count) == (state, count)) return;
        (State, this.count) = (state, count);
        Restate();
    }

    void Restate()
    {
        var isReady = State == AbilityState.Ready;
        var colour =
            IsSelected ? Palette.Indigo
            : isReady ? Info.color
            : Target is not null ? Info.color.Fade(.7f)
            : Palette.OnDisabled;
        Style =
            IsSelected ? plain with { Fill = Info.color }
            : isReady ? plain with { Border = new(Info.color, 4) }
            : plain with { Fill = Palette.Disabled };
        face.Active = !IsAtHand;
        Grow = IsAtHand ? 0 : 1;
        (Icon, Text) = IsAtHand ? (Ability.icon, name.Text) : ((string?)null, "");
        if (IsAtHand)
        {
            var small = ActionsPanel.Small with { Icon = colour, Border = new(Info.color.Fade(.7f), 3) };
            Style = IsSelected ? small with { Fill = Info.color, Text = small.Text with { Colour = colour } } : small;
            return;
        }
        icon.Tint = colour;
        name.Style = Styles.Button with { Size = 38, Colour = isReady && !IsSelected ? Palette.Cream : colour };
        sign.Picture = Target is not null ? "icons/check" : State switch
        {
            AbilityState.Spent or AbilityState.Forbidden => "icons/lock",
            AbilityState.Early => "icons/hourglass",
            _ => null,
        };
        number.Text = sign.Picture is null && (State == AbilityState.Cooling || count > 1) ? $"{count}" : "";
        badge.Active = sign.Picture is not null || number.Text.Length > 0;
        badge.Style = new() { Fill = isReady || Target is not null ? Info.color : Palette.OnDisabled, Radius = 99 };
    }
}
