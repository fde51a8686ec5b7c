namespace Tarnwick.Engine;

/// <summary>A condition in a script. Negate it with <c>!new ConditionIsNight()</c>.</summary>
public abstract class Condition
{
    public virtual string Summary => GetType().InWords();

    public bool Check(ScriptArgs args) => Run(args);

    protected abstract bool Run(ScriptArgs args);

    public sealed override string ToString() => Summary;

    public static Condition operator !(Condition condition) => new Opposite(condition);

    sealed class Opposite(Condition condition) : Condition
    {
        public override string Summary => $"Not {condition}";
        protected override bool Run(ScriptArgs args) => !condition.Check(args);
    }
}

/// <summary>Conditions that must all hold. They are checked in order up to the first that fails; an empty list holds.</summary>
public sealed class ConditionList : List<Condition>
{
    public bool Check(ScriptArgs args)
    {
        foreach (var condition in this)
            if (!condition.Check(args)) return false;
        return true;
    }
}
