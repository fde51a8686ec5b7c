/*
 * Builds scene objects from a delegate and reuses finished copies. Making a copy stamps it with
 * its template, and the pool files returned copies under that stamp. Taking one pops a resting
 * copy if there is one, and otherwise has the template make another.
 */
using System.Numerics;

namespace Tarnwick.Engine;

/// <summary>Creates copies of an object, each with its own children, components and variables.</summary>
public class Template(string name, Func<SceneObject> make)
{
    public string Name { get; } = name;

    /// <summary>A new copy, not yet in a scene.</summary>
    public SceneObject Make()
    {
        var copy = make();
        copy.Template = this;
        return copy;
    }

    public SceneObject Copy(SceneObject? parent = null, Vector3 position = default, Quaternion? rotation = null)
    {
        var copy = Make();
        // Place and turn are set before the copy joins a parent, since joining can run OnCreated
        // and OnEnabled at once. A zero position counts as not given and keeps what the delegate
        // set.
        if (position != default) copy.Position = position;
        if (rotation is { } turn) copy.Rotation = turn;
        (parent ?? Home).Add(copy);
        return copy;
    }

    internal static SceneObject Home => GameProcess.Current.Scenes.Active ?? GameProcess.Current.Scenes.Kept;

    public override string ToString() => Name;
}

/// <summary>A template for objects with this component.</summary>
public sealed class Template<T>(string name, Func<SceneObject> make) : Template(name, make) where T : class
{
    public new T Copy(SceneObject? parent = null, Vector3 position = default, Quaternion? rotation = null)
    {
        var copy = base.Copy(parent, position, rotation);
        // T may be the copy's own class or a component on it; children aren't searched.
        return copy as T ?? copy.Get<T>() ?? throw new InvalidOperationException($"Template {Name} carries no {typeof(T).Name}.");
    }
}

/// <summary>Keeps unused copies for later.</summary>
public sealed class Pool
{
    readonly Dictionary<Template, Stack<SceneObject>> resting = [];

    public SceneObject Take(Template template, SceneObject? parent = null, Vector3 position = default, Quaternion? rotation = null)
    {
        while (resting.TryGetValue(template, out var stack) && stack.TryPop(out var known))
        {
            // A copy can be destroyed while it rests; it is dropped and the next one tried.
            if (known.IsDestroyed) continue;
            known.Position = position;
            known.Rotation = rotation ?? Quaternion.Identity;
            (parent ?? Template.Home).Add(known);
            // Switched on last, so that OnEnabled runs in the new place. Components already
            // created don't get OnCreated again.
            known.Active = true;
            return known;
        }
        return template.Copy(parent, position, rotation);
    }

    /// <summary>Takes back a copy, which leaves its parent at once. Objects without a template are destroyed.</summary>
    public void Return(SceneObject copy, double after = 0)
    {
        if (after > 0)
        {
            ReturnLater(copy, after).Detach(copy);
            return;
        }
        if (copy.IsDestroyed) return;
        if (copy.Template is not { } template)
        {
            copy.DestroyNow();
            return;
        }
        if (!resting.TryGetValue(template, out var stack)) resting[template] = stack = new();
        // A copy stacked twice would be handed to two takers.
        if (stack.Contains(copy)) return;
        copy.Active = false;
        // Kept outlasts scene changes, and so do the copies resting there.
        GameProcess.Current.Scenes.Kept.Add(copy);
        stack.Push(copy);
    }

    async Task ReturnLater(SceneObject copy, double after)
    {
        await Wait.Seconds(after);
        Return(copy);
    }
}
