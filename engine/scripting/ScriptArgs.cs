namespace Tarnwick.Engine;

/// <summary>
/// On whom a script acts. Shared by reference: who changes the target changes it for all that runs with these arguments.
/// A destroyed object reads as none.
/// </summary>
public sealed class ScriptArgs(SceneObject? self, SceneObject? target)
{
    public ScriptArgs() : this(null, null) { }

    /// <summary>One object that is both.</summary>
    public ScriptArgs(SceneObject? both) : this(both, both) { }

    public SceneObject? Self
    {
        get => field.OrNone();
        set;
    } = self;

    public SceneObject? Target
    {
        get => field.OrNone();
        set;
    } = target;
}
