namespace Tarnwick.Engine;

/// <summary>
/// The objects on which a script acts. Passed by reference, so changing the target affects everything that runs with the same arguments. A destroyed object
/// reads as null.
/// </summary>
public sealed class ScriptArgs(SceneObject? self, SceneObject? target)
{
    public ScriptArgs() : this(null, null) { }

    /// <summary>Uses one object as self and target.</summary>
    public ScriptArgs(SceneObject? both) : this(both, both) { }

    public SceneObject? Self
    {
        get => field.IfAlive();
        set;
    } = self;

    public SceneObject? Target
    {
        get => field.IfAlive();
        set;
    } = target;
}
