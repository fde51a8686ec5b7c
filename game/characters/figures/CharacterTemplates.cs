using System.Numerics;

namespace Tarnwick.Characters;

/// <summary>Templates for characters that aren't dressed yet.</summary>
public static class CharacterTemplates
{
    /// <summary>Height of a character at the table, with his hat.</summary>
    const float Height = 2.7f;

    /// <summary>Slightly above the seat's middle, because the name covers the figure's lower edge.</summary>
    static readonly Vector3 aboveSeat = new(0, .4f, 0);

    /// <summary>For the table.</summary>
    public static Template Seated() => new("Customizations/Character", static () =>
    {
        var figure = new Figure();
        var model = new SceneObject("Model") { Children = [new FigureSprite(figure) { Height = Height, Position = aboveSeat }] };
        return new("Character") { Children = [model], Components = [new EntityLobbyCharacter { figure = figure, modelParent = model }] };
    });

    /// <summary>For cards and lists, as large as the surrounding widget.</summary>
    public static Template Portrait() => new("Customizations/Portrait", static () =>
    {
        var image = new FigureImage(new Figure()) { Anchor = Anchor.Fill };
        return new Widget("Character")
        {
            Anchor = Anchor.Fill, Children = [image], Components = [new EntityLobbyCharacter { figure = image.Figure, modelParent = image }],
        };
    });

    /// <summary>The picture that stays at a dead player's seat.</summary>
    public static SceneObject Memorial(EntityLobbyCharacter character) =>
        new FigureSprite(character.figure) { IsMemorial = true, Height = Height * .8f, Position = aboveSeat };
}
