using System.Numerics;

namespace Tarnwick.Lobby;

/// <summary>A wheel of luck: what can be won lies around its hub, in the order in which the backend counts.</summary>
public sealed class Wheel : Panel
{
    const float Diameter = 960, Turns = 6;

    readonly Panel disc = new() { Size = new(Diameter) };
    int slots;
    float angle;

    public Wheel()
    {
        Size = new(Diameter, Diameter + 40);
        Children = [disc, new Image("wheel/hub"), new Image("wheel/pointer") { Anchor = Anchor.TopCentre, Offset = new(0, -10) }];
    }

    public void Setup(RouletteRewardInfoData[] rewards)
    {
        disc.DestroyChildrenNow();
        disc.Add(new Image("wheel/disc") { Anchor = Anchor.Fill });
        slots = rewards.Length;
        foreach (var (at, reward) in rewards.Index())
        {
            var (icon, tint) = reward.Group switch
            {
                "gold" => ("icons/coin", Palette.SaffronLight),
                "gem" => ("icons/gem", Palette.TurquoiseLight),
                _ => ("room/tea-glass", Colour.White),
            };
            disc.Add(new Panel
            {
                Size = new(Diameter), Rotation = Turn(360f * at / slots), TouchPasses = true,
                Children =
                [
                    new Column
                    {
                        Anchor = Anchor.TopCentre, Offset = new(0, 74), Across = Across.Centre, Spacing = 0,
                        Children = [new Image(icon) { Size = new(96), Tint = tint }, new Label($"{reward.Value}") { Style = new(52, 900, Palette.Cream) }],
                    },
                ],
            });
        }
    }

    static Quaternion Turn(float degrees) => Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -degrees * MathF.PI / 180);

    /// <summary>Turns until a slot lies below the pointer.</summary>
    public Tween Spin(int slot, double seconds)
    {
        var to = 360 * Turns - 360f * slot / slots;
        return this.Animate(nameof(angle), angle % 360, to, seconds, now => disc.Rotation = Turn(angle = now), static time => 1 - MathF.Pow(1 - time, 4));
    }
}
