namespace Tarnwick.Engine;

/// <summary>A value of a script: a constant, which converts by itself, or something to look up at the moment it is needed.</summary>
public abstract class Getter<T>
{
    /// <summary>The value now. What is missing gives the type's empty value, a destroyed object none.</summary>
    public T Get(ScriptArgs args) => Read(args) is var value && value is SceneObject { IsDestroyed: true } ? default! : value;

    protected abstract T Read(ScriptArgs args);

    /// <summary>How titles name this value.</summary>
    public override string ToString() => GetType().InWords();

    public static implicit operator Getter<T>(T value) => new Constant(value);

    sealed class Constant(T value) : Getter<T>
    {
        protected override T Read(ScriptArgs args) => value;
        public override string ToString() => ScriptValue.Describe(value);
    }
}

/// <summary>A place where a script keeps a value, such as a variable; it can be read wherever a value is asked for.</summary>
public abstract class Setter<T> : Getter<T>
{
    public abstract void Set(T value, ScriptArgs args);
}

public static class GetterExtensions
{
    /// <summary>The number without its fraction.</summary>
    public static int GetInt(this Getter<double> number, ScriptArgs args) => (int)number.Get(args);

    /// <summary>The component of a kind on the object, or the object itself when it is of that kind.</summary>
    public static T? Get<T>(this Getter<SceneObject?> thing, ScriptArgs args) where T : class =>
        thing.Get(args) is { } found ? found as T ?? found.Get<T>() : null;
}
