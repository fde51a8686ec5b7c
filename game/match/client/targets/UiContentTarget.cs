namespace Tarnwick.Match.Client;

/// <summary>A ring around a player who can be chosen. His whole seat can be touched.</summary>
public sealed class UiContentTarget : Button
{
    static readonly ButtonStyle seat = new() { Radius = 48 };

    public UiContentTarget(Player player, MasterJobCreateTargets job)
    {
        var colour = job.Colour ?? Palette.PomegranateLight;
        Name = $"Target {player.ConnectionId}";
        Anchor = Anchor.Fill;
        Style = seat;
        Across = Across.Start;
        Inset = new(0, -10, 0, 0);
        var mark = new Panel
        {
            Style = new() { Border = new(colour, 9), Radius = 999 }, Size = new(196),
            Children =
            [
                new Panel
                {
                    Style = new() { Fill = colour, Radius = 999 }, Size = new(66), Anchor = Anchor.TopRight, Offset = new(6, 16),
                    Children = [new Image(job.Icon?.Path ?? "icons/plus") { Size = new(46), Tint = Palette.Indigo }],
                },
            ],
        };
        Add(mark);
        Pressed = () => job.Callback(new(player.EntityId, player.ConnectionId, job.Data));
        Components = [new Beat(mark)];
    }

    /// <summary>Draws attention to the players who can be chosen.</summary>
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
