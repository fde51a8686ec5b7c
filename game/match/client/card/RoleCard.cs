using System.Numerics;

namespace Tarnwick.Match.Client;

/// <summary>A playing card that shows a role: the emblem of its team, its icon and its name.</summary>
public sealed class RoleCard : Panel
{
    const float Ratio = 520f / 360;

    readonly Image ground, emblem, sign;
    readonly Label name;
    readonly Panel face;
    readonly Image back = new("ui/card-back") { Anchor = Anchor.Fill };

    /// <param name="hasName">Small cards have a separate label, as their names would be unreadable.</param>
    public RoleCard(float width, bool hasName = true) : base("Card")
    {
        Size = new(width, width * Ratio);
        face = new("Face")
        {
            Anchor = Anchor.Fill, Active = false,
            Children =
            [
                ground = new Image("ui/card-face") { Anchor = Anchor.Fill },
                emblem = new Image { Size = new(width * .58f), Offset = new(0, -width * .16f) },
                new Image("ui/card-frame") { Anchor = Anchor.Fill },
                sign = new Image { Size = new(width * .13f), Offset = new(0, width * .22f), Tint = Palette.Cream },
                name = new Label
                {
                    Style = new(width * .105f, 900, Palette.SaffronLight), Side = TextSide.Centre, MaxLines = 1, SmallestSize = width * .06f,
                    Size = new(width * .66f, width * .18f), Offset = new(0, width * .52f), Active = hasName,
                },
            ],
        };
        Children = [face, back];
    }

    public bool IsFaceUp => face.Active;

    public CharacterInformationObject? Role
    {
        get;
        set
        {
            field = value;
            if (value is null) return;
            ground.Tint = Sides.ColourOf(value.team);
            emblem.Picture = Sides.EmblemOf(value.team);
            sign.Picture = value.icon;
            name.Text = value.displayName;
        }
    }

    /// <summary>Turns the card without an animation.</summary>
    public void Lay(bool faceUp) => (face.Active, back.Active) = (faceUp, !faceUp);

    /// <summary>Turns the card with an animation, to show its other side or another role.</summary>
    public async Task Turn(bool faceUp, CharacterInformationObject? role = null)
    {
        if (!await Narrow(0, Ease.In)) return;
        if (role is not null) Role = role;
        Lay(faceUp);
        await Narrow(1, Ease.Out);
    }

    Task<bool> Narrow(float to, Func<float, float> ease) =>
        this.Animate(nameof(Scale), Scale, new Vector3(to, 1, 1), .15, scale => Scale = scale, ease).End;
}
