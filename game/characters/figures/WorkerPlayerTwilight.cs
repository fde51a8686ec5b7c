namespace Tarnwick.Characters;

/// <summary>Darkens a sleeping character.</summary>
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

    /// <summary>Sets the present state without a fade.</summary>
    public void Begin(bool asleep)
    {
        inDark = asleep;
        Show(asleep ? 1 : 0);
    }

    /// <summary>Fades to the new state, starting from wherever the last fade has got to.</summary>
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
