/*
 * Builds chains of getters and setters that look nothing up until a script reads or sets them.
 * Each extension method wraps the getter before it in a private class, and a read passes the same
 * ScriptArgs back through the chain to its start. A missing object, set or list comes through as
 * null, so a read ends in the type's empty value and a set does nothing. The titles join up the
 * same way, as in Self/Door[Open].
 */
namespace Tarnwick.Engine;

/// <summary>
/// How scripts name objects and variables, as in <c>Script.Self.Variable&lt;double&gt;("Votes")</c>. The result can be used wherever the variable is read or
/// set.
/// </summary>
public static class Script
{
    public static Getter<SceneObject?> Self { get; } = new SelfObject();
    public static Getter<SceneObject?> Target { get; } = new TargetObject();

    /// <summary>A text with values that are read when the text is: <c>Script.Text($"Night {count}")</c>.</summary>
    public static Getter<string> Text(ScriptText text) => text;

    /// <summary>The object's child at a path of names.</summary>
    public static Getter<SceneObject?> Child(this Getter<SceneObject?> thing, string path) => new ChildOf(thing, path);

    /// <summary>The name variables that the object carries.</summary>
    public static Getter<NameVariables?> Names(this Getter<SceneObject?> thing) => new NamesOf(thing);

    /// <summary>The list variables that the object carries.</summary>
    public static Getter<ListVariables?> List(this Getter<SceneObject?> thing) => new ListOf(thing);

    public static Setter<T> Variable<T>(this Getter<SceneObject?> thing, Getter<string> name) => thing.Names().Variable<T>(name);
    /// <summary>
    /// The set becomes a constant getter through the implicit conversion, so the variable stays
    /// bound to this one set whatever the arguments are.
    /// </summary>
    public static Setter<T> Variable<T>(this NameVariables names, Getter<string> name) => new Named<T>(names, name);
    public static Setter<T> Variable<T>(this Getter<NameVariables?> names, Getter<string> name) => new Named<T>(names, name);

    public static Setter<T> First<T>(this Getter<ListVariables?> list) => new Element<T>(list, "First", static (_, _) => 0);
    /// <summary>
    /// An empty list gives -1, which Element treats as out of range.
    /// </summary>
    public static Setter<T> Last<T>(this Getter<ListVariables?> list) => new Element<T>(list, "Last", static (items, _) => items.Count - 1);
    /// <summary>
    /// The index is read again at each use and loses its fraction, so 1.9 means the second value.
    /// </summary>
    public static Setter<T> At<T>(this Getter<ListVariables?> list, Getter<double> index) =>
        new Element<T>(list, index.ToString(), (_, args) => index.GetInt(args));

    sealed class SelfObject : Getter<SceneObject?>
    {
        protected override SceneObject? Read(ScriptArgs args) => args.Self;
        public override string ToString() => "Self";
    }

    sealed class TargetObject : Getter<SceneObject?>
    {
        protected override SceneObject? Read(ScriptArgs args) => args.Target;
        public override string ToString() => "Target";
    }

    sealed class ChildOf(Getter<SceneObject?> thing, string path) : Getter<SceneObject?>
    {
        protected override SceneObject? Read(ScriptArgs args) => thing.Get(args)?.Child(path);
        public override string ToString() => $"{thing}/{path}";
    }

    sealed class NamesOf(Getter<SceneObject?> thing) : Getter<NameVariables?>
    {
        protected override NameVariables? Read(ScriptArgs args) => thing.Get(args).Names();
        public override string ToString() => thing.ToString();
    }

    sealed class ListOf(Getter<SceneObject?> thing) : Getter<ListVariables?>
    {
        protected override ListVariables? Read(ScriptArgs args) => thing.Get(args).List();
        public override string ToString() => thing.ToString();
    }

    sealed class Named<T>(Getter<NameVariables?> names, Getter<string> name) : Setter<T>
    {
        /// <summary>
        /// A stored double of 2.7 read as an int gives 2; an unknown name gives the empty value.
        /// </summary>
        protected override T Read(ScriptArgs args) => ScriptValue.As<T>(names.Get(args)?[name.Get(args)]);
        /// <summary>
        /// Adds the name if the set lacks it, and throws for a type that variables can't hold.
        /// </summary>
        public override void Set(T value, ScriptArgs args) => names.Get(args)?.Set(name.Get(args), value);
        public override string ToString() => $"{names}[{name}]";
    }

    sealed class Element<T>(Getter<ListVariables?> list, string which, Func<ListVariables, ScriptArgs, int> index) : Setter<T>
    {
        /// <summary>
        /// ElementAtOrDefault turns an index outside the list, even a negative one, into null.
        /// </summary>
        protected override T Read(ScriptArgs args) =>
            ScriptValue.As<T>(list.Get(args) is { } items ? items.ElementAtOrDefault(index(items, args)) : null);

        public override void Set(T value, ScriptArgs args)
        {
            // With three values, 0 to 2 are replaced while -1 and 3 are ignored, so setting never
            // lengthens the list.
            if (list.Get(args) is { } items && index(items, args) is var at && at >= 0 && at < items.Count) items[at] = value;
        }

        public override string ToString() => $"{list}[{which}]";
    }
}
