namespace Tarnwick.Characters;

/// <summary>Darkens a character that sleeps, and lights it up again.</summary>
public sealed class WorkerPlayerTwilight(IEntity entity, SceneObject modelParent) : BaseEntityWorker(entity)
{
    const double Fade = .5;

    static readonly Colour dark = new(128, 128, 128);

    readonly (Sprite Sprite, Colour Light)[] renderers =
        [.. modelParent.Below<Sprite>(alsoInactive: true).Select(static sprite => (sprite, sprite.Tint))];
    float darkness;
    bool inDark;

    public void GoDark() => Go(true);
    public void GoLight() => Go(false);

    /// <summary>Shows him as he is when he comes into sight.</summary>
    public void Begin(bool asleep)
    {
        inDark = asleep;
        Show(asleep ? 1 : 0);
    }

    /// <summary>The last word counts: a fade that is under way turns round where it is.</summary>
    void Go(bool asleep)
    {
        if (inDark == asleep) return;
        inDark = asleep;
        modelParent.Animate("Twilight", darkness, asleep ? 1 : 0, Fade, Show, Ease.Linear);
    }

    void Show(float darkness)
    {
        this.darkness = darkness;
        foreach (var (sprite, light) in renderers) sprite.Tint = Colour.Mix(light, dark, darkness);
    }
}
