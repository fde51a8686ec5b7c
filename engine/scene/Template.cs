using System.Numerics;

namespace Tarnwick.Engine;

/// <summary>How to make an object, so that each copy has its own children, components and variables.</summary>
public class Template(string name, Func<SceneObject> make)
{
    public string Name { get; } = name;

    /// <summary>A new copy that belongs to no scene yet.</summary>
    public SceneObject Make()
    {
        var copy = make();
        copy.Template = this;
        return copy;
    }

    public SceneObject Copy(SceneObject? parent = null, Vector3 position = default, Quaternion? rotation = null)
    {
        var copy = Make();
        if (position != default) copy.Position = position;
        if (rotation is { } turn) copy.Rotation = turn;
        (parent ?? Home).Add(copy);
        return copy;
    }

    internal static SceneObject Home => GameProcess.Current.Scenes.Active ?? GameProcess.Current.Scenes.Kept;

    public override string ToString() => Name;
}

/// <summary>A template whose copies are known by one component.</summary>
public sealed class Template<T>(string name, Func<SceneObject> make) : Template(name, make) where T : class
{
    public new T Copy(SceneObject? parent = null, Vector3 position = default, Quaternion? rotation = null)
    {
        var copy = base.Copy(parent, position, rotation);
        return copy as T ?? copy.Get<T>() ?? throw new InvalidOperationException($"Template {Name} carries no {typeof(T).Name}.");
    }
}

/// <summary>Keeps copies that are not in use. A copy may be destroyed instead of coming back.</summary>
public sealed class Pool
{
    readonly Dictionary<Template, Stack<SceneObject>> resting = [];

    public SceneObject Take(Template template, SceneObject? parent = null, Vector3 position = default, Quaternion? rotation = null)
    {
        while (resting.TryGetValue(template, out var stack) && stack.TryPop(out var known))
        {
            if (known.IsDestroyed) continue;
            known.Position = position;
            known.Rotation = rotation ?? Quaternion.Identity;
            (parent ?? Template.Home).Add(known);
            known.Active = true;
            return known;
        }
        return template.Copy(parent, position, rotation);
    }

    /// <summary>Takes a copy back: it leaves its parent at once. What came from no template is destroyed.</summary>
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
        if (stack.Contains(copy)) return;
        copy.Active = false;
        GameProcess.Current.Scenes.Kept.Add(copy);
        stack.Push(copy);
    }

    async Task ReturnLater(SceneObject copy, double after)
    {
        await Wait.Seconds(after);
        Return(copy);
    }
}
