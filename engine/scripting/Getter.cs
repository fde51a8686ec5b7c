namespace Tarnwick.Engine;

/// <summary>A value in a script: a constant, which converts implicitly, or something looked up when it is needed.</summary>
public abstract class Getter<T>
{
    /// <summary>The current value. A missing one gives the type's empty value; a destroyed object gives null.</summary>
    public T Get(ScriptArgs args) => Read(args) is var value && value is SceneObject { IsDestroyed: true } ? default! : value;

    protected abstract T Read(ScriptArgs args);

    /// <summary>Used in the titles of instructions.</summary>
    public override string ToString() => GetType().InWords();

    public static implicit operator Getter<T>(T value) => new Constant(value);

    sealed class Constant(T value) : Getter<T>
    {
        protected override T Read(ScriptArgs args) => value;
        public override string ToString() => ScriptValue.Describe(value);
    }
}

/// <summary>A value that scripts can also set, such as a variable.</summary>
public abstract class Setter<T> : Getter<T>
{
    public abstract void Set(T value, ScriptArgs args);
}

public static class GetterExtensions
{
    /// <summary>The number without its fraction.</summary>
    public static int GetInt(this Getter<double> number, ScriptArgs args) => (int)number.Get(args);

    /// <summary>The object's component of this type, or the object itself if it has the type.</summary>
    public static T? Get<T>(this Getter<SceneObject?> thing, ScriptArgs args) where T : class =>
        thing.Get(args) is { } found ? found as T ?? found.Get<T>() : null;
}
