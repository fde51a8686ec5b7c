namespace Tarnwick.Match.Client;

/// <summary>Shows a player's complete name for a moment.</summary>
public sealed class FullName : View
{
    const double Time = 3;

    readonly Label number = new() { Style = Styles.Body with { Weight = 700, Colour = Palette.SaffronLight } };
    readonly Label name = new() { Style = Styles.Body, AsWritten = true, Side = TextSide.Centre };

    public FullName() : base("Full name")
    {
        Style = Panels.Toast;
        Transition = Transition.Pop;
        TouchPasses = true;
        Children = [new Row { Spacing = 16, MaxSize = new(760, float.PositiveInfinity), Children = [number, name] }];
        Components = [new Timeout()];
    }

    public void ShowPlayer(SeatView seat)
    {
        number.Text = $"{seat.Number}";
        name.Text = seat.Player.DisplayName;
        name.Style = name.Style with { Colour = seat.NameColour };
        // Covers the shortened name.
        seat.ShowHere(this, 100);
    }

    sealed class Timeout : Component
    {
        protected override void OnEnabled() => Run(async me =>
        {
            await me.Seconds(Time);
            ((View)Object).Hide();
        });
    }
}
