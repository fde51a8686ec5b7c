namespace Tarnwick.Match.Systems;

/// <summary>Rules for several uses of the same ability in one night.</summary>
public enum DuplicateUses
{
    BothUse,

    /// <summary>Keeps one at random.</summary>
    RandomUse,
    NoneUse,
}

/// <summary>A table under content/matrices/ that says what blocks what. The row blocks the column where the cell is true.</summary>
public sealed partial class MatrixDatabase : Asset, IChecked
{
    public required string[] columns { get; init; }
    public required Dictionary<string, bool[]> rows { get; init; }

    /// <summary>Rules for several uses, by column. Columns that aren't named keep all of them.</summary>
    public Dictionary<string, DuplicateUses> type { get; init; } = [];

    public IEnumerable<Fault> Faults() =>
    [
        .. rows.Where(row => row.Value.Length != columns.Length)
            .Select(row => new Fault($"a row must have {columns.Length} cells, one for each column", "rows", row.Key)),
        .. type.Keys.Except(columns).Select(static name => new Fault("there is no such column", "type", name)),
    ];

    /// <summary>Whether the row blocks the column. Unknown names block nothing and are logged.</summary>
    public bool GetResult(string row, string column)
    {
        if (FindCell(row, column) is { } changed) return changed.boolValue;
        var at = Array.IndexOf(columns, column);
        if (at >= 0 && rows.TryGetValue(row, out var cells)) return cells[at];
        GameProcess.Current.Log.Error(ToString(), $"Row '{row}' or column '{column}' not found.");
        return false;
    }
}

/// <summary>The tables of a match, by name.</summary>
public sealed class Matrices
{
    readonly IReadOnlyDictionary<string, MatrixDatabase> all = DataFile.ReadFolder<MatrixDatabase>("matrices");

    public static MatrixDatabase? Find(string name) => GameProcess.Current.The<Matrices>().all.GetValueOrDefault(name);
}

/// <summary>A use of an ability, as the tables see it.</summary>
readonly record struct AbilityUse(SceneObject Trigger, NameVariables Names)
{
    public string AbilityId => Names.Get<string>("Ability-Id");
    public string TargetId => Names.Get<string>("Target-Id");

    public static AbilityUse? Of(SceneObject? trigger) => trigger.Names() is { } names ? new(trigger!, names) : null;

    public static AbilityUse[] In(Getter<ListVariables?> list, ScriptArgs args) =>
        [.. (list.Get(args) ?? []).Select(static item => Of(item as SceneObject)).OfType<AbilityUse>()];

    /// <summary>
    /// Runs the actions stored in the use under this name, with the use as self and, where given, another use as target. Their errors stop nothing else.
    /// </summary>
    public Task RunList(string name, SceneObject? about = null) =>
        Names.Get<SceneObject?>(name)?.Get<Actions>()?.Run(new(Trigger, about ?? Trigger)).IgnoreErrors() ?? Task.CompletedTask;

    public void StartList(string name) => Names.Get<SceneObject?>(name)?.Get<Actions>()?.Start(new(Trigger));
}

/// <summary>Settles several uses of the same ability, as the table says for it. Those that are dropped run their "Global-Failed".</summary>
public sealed class MatrixDuplicateAbilityFilter(string matrix, Getter<ListVariables?> list) : Instruction
{
    public override string Title => "Check Ability Duplicate";

    protected override void Run(ScriptArgs args)
    {
        if (Matrices.Find(matrix) is not { } rules || list.Get(args) is not { } uses) return;
        var kept = AbilityUse.In(list, args).GroupBy(static use => use.AbilityId).SelectMany(group =>
        {
            AbilityUse[] same = [.. group];
            switch (same.Length > 1 ? rules.type.GetValueOrDefault(group.Key) : DuplicateUses.BothUse)
            {
                case DuplicateUses.NoneUse: return [];
                case DuplicateUses.RandomUse:
                    var lucky = same[GameProcess.Current.Random.Next(same.Length)];
                    foreach (var other in same)
                        if (other != lucky) other.StartList("Global-Failed");
                    return [lucky];
                default: return same;
            }
        }).Select(static use => use.Trigger).ToArray();
        uses.Fill(kept);
    }
}

/// <summary>Cancels uses that are overridden by another use on the same target. Both run their own actions, with the cancelled use as target.</summary>
public sealed class MatrixInteractionAbilityFilter(string matrix, Getter<ListVariables?> list) : Instruction
{
    public override string Title => "Check Ability Interaction";

    protected override async Task Run(ScriptArgs args, ScriptRun run)
    {
        if (Matrices.Find(matrix) is not { } rules || list.Get(args) is not { } uses) return;
        var all = AbilityUse.In(list, args);
        var kept = new List<SceneObject>();
        foreach (var use in all)
        {
            var winner = Array.FindIndex(all, other => other.TargetId == use.TargetId && rules.GetResult(other.AbilityId, use.AbilityId));
            if (winner < 0)
            {
                kept.Add(use.Trigger);
                continue;
            }
            await all[winner].RunList("Interaction-Success", use.Trigger);
            await use.RunList("Interaction-Failed");
        }
        uses.Fill(kept);
    }
}

/// <summary>Whether the target, a use of an ability, gets past the buffs of the player at whom it is aimed.</summary>
public sealed class MatrixBuffFilter(string matrix) : Condition
{
    public override string Summary => "Check Ability Buff Interaction";

    protected override bool Run(ScriptArgs args) =>
        Matrices.Find(matrix) is not { } rules || AbilityUse.Of(args.Target) is not { } use
        || MatchSystem.Find<MasterWorkerPlayers>()?.GetPlayerByUniqId(use.TargetId)?.Entity.FindWorker<WorkerBuff>() is not { } buffs
        || !Array.Exists(buffs.GetAll(), buff => rules.GetResult(use.AbilityId, buff.Id));
}

/// <summary>Whether no other use blocks the target, which is a use too. It runs its "Global-Failed" for each that does, or else its "Global-Success".</summary>
public sealed class MatrixGlobalAbilityFilter(string matrix, Getter<ListVariables?> list) : Condition
{
    public override string Summary => "Check Global Ability Interaction";

    protected override bool Run(ScriptArgs args)
    {
        if (Matrices.Find(matrix) is not { } rules || AbilityUse.Of(args.Target) is not { } use) return false;
        var blocks = AbilityUse.In(list, args).Count(other => rules.GetResult(other.AbilityId, use.AbilityId));
        for (var i = 0; i < blocks; i++) use.StartList("Global-Failed");
        if (blocks == 0) use.StartList("Global-Success");
        return blocks == 0;
    }
}
