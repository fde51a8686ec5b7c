
namespace Tarnwick.Match.Client;

/// <summary>A ring around a player who can be picked. All of his seat can be touched.</summary>
public sealed class UiContentTarget : Button
{
    static readonly ButtonStyle seat = new() { Radius = 48 };

    static readonly PanelStyle ring = new() { Border = new(Palette.PomegranateLight, 9), Radius = 999 };

    static readonly PanelStyle badge = new() { Fill = Palette.PomegranateLight, Radius = 999 };

    public UiContentTarget(Player player, CustomDynamicData[] data, Action<UiContentCallbackTarget> callback)
    {
        Name = $"Target {player.ConnectionId}";
        (Anchor, Style) = (Anchor.Fill, seat);
        Across = Across.Start;
        Inset = new(0, -10, 0, 0);
        var mark = new Panel
        {
            Style = ring, Size = new(196),
            Children =
            [
                new Panel
                {
                    Style = badge, Size = new(58), Anchor = Anchor.TopRight, Offset = new(6, 16),
                    Children = [new Image("icons/plus") { Size = new(44), Tint = Palette.Indigo }],
                },
            ],
        };
        Add(mark);
        Pressed = () => callback(new(player.EntityId, player.ConnectionId, data));
        Components = [new Beat(mark)];
    }

    /// <summary>Draws the eye to those who can be picked.</summary>
    sealed class Beat(Widget mark) : Component
    {
        protected override void OnEnabled() => Run(async me =>
        {
            for (var large = true; ; large = !large)
            {
                mark.ScaleTo(large ? 1.07f : 1, .6, Ease.InOut);
                await me.Seconds(.6);
            }
        });
    }
}
