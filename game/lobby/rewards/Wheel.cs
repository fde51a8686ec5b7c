using System.Numerics;

namespace Tarnwick.Lobby;

/// <summary>A wheel of fortune, with its prizes in the backend's order.</summary>
public sealed class Wheel : Panel
{
    const float Diameter = 960, Turns = 6;

    readonly Panel disc = new() { Size = new(Diameter) };
    int slots;
    float angle;

    public Wheel()
    {
        Size = new(Diameter, Diameter + 40);
        Children = [disc, new Image("wheel/hub"), new Image("wheel/pointer") { Anchor = Anchor.TopCentre, Offset = new(0, -44) }];
    }

    public void Setup(RouletteRewardInfoData[] rewards)
    {
        disc.DestroyChildrenNow();
        slots = rewards.Length;
        disc.Add(new Image("wheel/disc") { Anchor = Anchor.Fill });
        for (var at = 0; at < slots; at++)
            Lay(at - .5f, new Image("wheel/slice") { Anchor = Anchor.Fill, Tint = ColourOf(at), Fill = 1f / slots, FillWay = FillWay.Clockwise });
        disc.Add(new Image("wheel/shade") { Anchor = Anchor.Fill });
        foreach (var (at, reward) in rewards.Index())
        {
            Lay(at - .5f, new Image("wheel/spoke") { Anchor = Anchor.Fill });
            Lay(at, new Column
            {
                Anchor = Anchor.TopCentre, Offset = new(0, 96), Across = Across.Centre, Spacing = 0,
                Children = [new Image(Goods.Sign(reward.Group) ?? "icons/gift") { Size = new(104) },
                    new Label($"{reward.Value}") { Style = new(52, 900, Palette.Cream) }],
            });
        }
    }

    /// <summary>Places a widget on the wheel, rotated to its slot.</summary>
    void Lay(float slot, Widget what) =>
        disc.Add(new Panel { Size = new(Diameter), Rotation = Turn(360 * slot / slots), TouchPasses = true, Children = [what] });

    /// <summary>Neighbours have different colours, even if the number of slots is odd.</summary>
    Colour ColourOf(int slot) =>
        slot % 2 == 1 ? Colour.Of(0x20254A) : slot == slots - 1 ? Colour.Of(0x8A5A1C) : Colour.Of(slot % 4 == 0 ? 0x1B7C82u : 0x7A1F33u);

    internal static Quaternion Turn(float degrees) => Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -degrees * MathF.PI / 180);

    /// <summary>Turns the wheel until a slot is at the pointer.</summary>
    public Tween Spin(int slot, double seconds)
    {
        var to = 360 * Turns - 360f * slot / slots;
        return this.Animate(nameof(angle), angle % 360, to, seconds, now => disc.Rotation = Turn(angle = now), static time => 1 - MathF.Pow(1 - time, 4));
    }
}
