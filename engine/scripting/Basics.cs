/*
 * Lets scripts be written as expressions: the extension methods wrap their operands in small
 * private objects, and nothing is read or written until such an object is run or asked for its
 * value. The ScriptArgs of that call are passed down through the operands, so one expression can
 * serve several runs. The public instructions add waiting, branching and repetition, and return a
 * task for work that may outlast the call.
 */
namespace Tarnwick.Engine;

/// <summary>Readable operators for scripts: <c>votes.Becomes(0)</c>, <c>votes.IsMoreThan(2)</c>.</summary>
public static class ScriptWords
{
    public static Instruction Becomes<T>(this Setter<T> place, Getter<T> value) => new Assignment<T>(place, value);
    public static Condition Is<T>(this Getter<T> value, Getter<T> other) => new Equality<T>(value, other);
    public static Condition IsMoreThan(this Getter<double> value, Getter<double> other) => new Excess(value, other);
    /// <summary>
    /// Calls nest from left to right, without operator precedence: with votes at 3,
    /// votes.Plus(1).Times(2) is (3 + 1) * 2 = 8.
    /// </summary>
    public static Getter<double> Plus(this Getter<double> value, Getter<double> other) => new Sum(value, other);
    public static Getter<double> Times(this Getter<double> value, Getter<double> other) => new Product(value, other);

    public static Getter<double> Count(this Getter<ListVariables?> list) => new Length(list);
    public static Instruction Clear(this Getter<ListVariables?> list) => new Emptying(list);

    /// <summary>The condition as a value.</summary>
    public static Getter<bool> AsValue(this Condition condition) => new Truth(condition);

    sealed class Length(Getter<ListVariables?> list) : Getter<double>
    {
        /// <summary>
        /// A missing list counts as empty.
        /// </summary>
        protected override double Read(ScriptArgs args) => list.Get(args)?.Count ?? 0;
        public override string ToString() => $"Count of {list}";
    }

    sealed class Emptying(Getter<ListVariables?> list) : Instruction
    {
        public override string Title => $"Clear {list}";
        protected override void Run(ScriptArgs args) => list.Get(args)?.Clear();
    }

    sealed class Truth(Condition condition) : Getter<bool>
    {
        protected override bool Read(ScriptArgs args) => condition.Check(args);
        public override string ToString() => $"{condition}";
    }

    sealed class Assignment<T>(Setter<T> place, Getter<T> value) : Instruction
    {
        public override string Title => $"Set {place} To {value}";
        /// <summary>
        /// The value is read before the place is set, so it may build on the place's old content: 2
        /// plus 1 stores 3.
        /// </summary>
        protected override void Run(ScriptArgs args) => place.Set(value.Get(args), args);
    }

    sealed class Equality<T>(Getter<T> value, Getter<T> other) : Condition
    {
        public override string Summary => $"{value} Is {other}";
        /// <summary>
        /// The static Equals accepts null on either side; two nulls are equal.
        /// </summary>
        protected override bool Run(ScriptArgs args) => Equals(value.Get(args), other.Get(args));
    }

    sealed class Excess(Getter<double> value, Getter<double> other) : Condition
    {
        public override string Summary => $"{value} Is More Than {other}";
        /// <summary>
        /// Strict: 2 is not more than 2. Negate it with ! for "at most 2".
        /// </summary>
        protected override bool Run(ScriptArgs args) => value.Get(args) > other.Get(args);
    }

    sealed class Sum(Getter<double> value, Getter<double> other) : Getter<double>
    {
        protected override double Read(ScriptArgs args) => value.Get(args) + other.Get(args);
        public override string ToString() => $"{value} + {other}";
    }

    sealed class Product(Getter<double> value, Getter<double> other) : Getter<double>
    {
        protected override double Read(ScriptArgs args) => value.Get(args) * other.Get(args);
        public override string ToString() => $"{value} * {other}";
    }
}

public sealed class WaitSeconds(Getter<double> seconds) : Instruction
{
    public override string Title => $"Wait {seconds} Seconds";
    /// <summary>
    /// The length is read once, when the wait begins.
    /// </summary>
    protected internal override Task Run(ScriptArgs args, ScriptRun run) => run.Seconds(seconds.Get(args));
}

public sealed class WaitUntil(Condition condition) : Instruction
{
    public override string Title => $"Wait Until {condition}";
    /// <summary>
    /// Passed as a delegate, so that each check reads the values afresh.
    /// </summary>
    protected internal override Task Run(ScriptArgs args, ScriptRun run) => run.Until(() => condition.Check(args));
}

/// <summary>Runs the first branch whose conditions hold.</summary>
public sealed class Choose(params BranchList branches) : Instruction
{
    /// <summary>
    /// A branch without conditions always holds, so put last it serves as the else. If none holds,
    /// nothing runs and the task is already complete.
    /// </summary>
    protected internal override Task Run(ScriptArgs args, ScriptRun run) => branches.Run(args, run);
}

/// <summary>Repeats its instructions while the condition holds.</summary>
public sealed class While(Condition condition, InstructionList instructions) : Instruction
{
    public override string Title => $"While {condition}";

    /// <summary>
    /// The condition is checked before each round, not during one. If a round completes without
    /// waiting, the next check follows in the same call, so a condition that only other code can
    /// change needs a wait among the instructions.
    /// </summary>
    protected internal override async Task Run(ScriptArgs args, ScriptRun run)
    {
        while (condition.Check(args)) await instructions.Run(args, run);
    }
}
