namespace Tarnwick.Tests.Match;

/// <summary>How the ability uses of one night affect each other.</summary>
public class MatrixTests
{
    readonly GameProcess process = new("server", new DateTime(2026, 1, 1), 1);
    readonly HandClock clock = new();
    readonly ListVariables uses = [];
    readonly List<string> ran = [];

    sealed class Note(List<string> ran, string what) : Instruction
    {
        protected override void Run(ScriptArgs args) => ran.Add($"{what} {args.Self?.Name} {args.Target?.Name}");
    }

    sealed class FailFor(string? target) : Instruction
    {
        protected override void Run(ScriptArgs args)
        {
            if (args.Target?.Name == target) throw new FormatException("Bad seat");
        }
    }

    sealed class Destroy(SceneObject thing) : Instruction
    {
        protected override void Run(ScriptArgs args) => thing.DestroyNow();
    }

    SceneObject Use(string use) => Use(use, fails: null);

    SceneObject Use(string use, string? fails)
    {
        var (ability, target) = (use.Split('>')[0], use.Split('>')[1]);
        var names = new NameVariables { ["Ability-Id"] = $"Ability-{ability}", ["Target-Id"] = target };
        foreach (var list in new[] { "Global-Failed", "Interaction-Success", "Interaction-Failed" })
            names[list] = new SceneObject(list) { Components = [new Actions { Instructions = [new FailFor(fails), new Note(ran, list)] }] };
        return new(use) { Components = [new LocalNameVariables { Values = names }] };
    }

    string Run(string night, Instruction filter)
    {
        clock.Await(process, async () =>
        {
            uses.Fill(night.Split(' ').Select(Use));
            await new InstructionList { filter }.Run(new(), new Actions());
            return 0;
        });
        return string.Join(' ', uses.Select(static use => (use as SceneObject)!.Name));
    }

    [Theory]
    [InlineData("Shot>a Heal>b Silence>a", "Shot>a Heal>b Silence>a")]
    [InlineData("Shot>a Heal>a", "Heal>a", "Interaction-Success Heal>a Shot>a", "Interaction-Failed Shot>a Shot>a")]
    [InlineData("Heal>a Shot>a Shot>b", "Heal>a Shot>b", "Interaction-Success Heal>a Shot>a", "Interaction-Failed Shot>a Shot>a")]
    public void AHealUndoesAShotAtTheSamePlayer(string night, string left, params string[] ran)
    {
        Assert.Equal(left, Run(night, new MatrixInteractionAbilityFilter("Abilities", uses)));
        Assert.Equal(ran, this.ran);
    }

    [Fact]
    public void AFailingAbilityScriptStopsNoOther()
    {
        var errors = new List<string>();
        process.Log.Written.Add(entry => errors.Add($"{entry.Tag}: {entry.Text.Split('\n')[0]}"));
        clock.Await(process, async () =>
        {
            var gone = Use("Shot>d");
            uses.Fill([Use("Shot>a", fails: "Shot>a"), Use("Heal>a"), Use("Shot>b"), Use("Heal>b"), gone, Use("Shot>c")]);
            await new InstructionList
            {
                new MatrixInteractionAbilityFilter("Abilities", uses),
                new Destroy(gone),
                new InstructionLoopListSelfAction(uses, [new Choose(new Branch { Then = [new FailFor("Heal>a"), new Note(ran, "Execute")] })]),
                new Note(ran, "After"),
            }.Run(new(new("Dawn"), null), new Actions());
            return 0;
        });

        Assert.Equal(
        [
            "Interaction-Success Heal>a Shot>a", "Interaction-Success Heal>b Shot>b", "Interaction-Failed Shot>b Shot>b",
            "Execute Dawn Heal>b", "Execute Dawn ", "Execute Dawn Shot>c", "After Dawn ",
        ], ran);
        Assert.Equal(2, errors.Count);
        Assert.StartsWith("Actions on Interaction-Failed: \"Fail For\" failed for Shot>a: System.FormatException: Bad seat", errors[0]);
        Assert.Contains("> Choose > Fail For\" failed for Heal>a: System.FormatException: Bad seat", errors[1]);
    }

    [Fact]
    public void OnlyOneOfSeveralShotsCounts()
    {
        var left = Run("Shot>a Heal>a Shot>b Heal>b Shot>c", new MatrixDuplicateAbilityFilter("Abilities", uses)).Split(' ');
        Assert.Equal(["Heal>a", "Heal>b"], left.Where(static use => use.StartsWith("Heal", StringComparison.Ordinal)));
        Assert.Equal(3, left.Length);
        Assert.Equal(2, ran.Count);
        Assert.DoesNotContain(ran, lost => left.Contains(lost.Split(' ')[1]));
    }

    [Theory]
    [InlineData("Inquiry>a Smoke>b", false)]
    [InlineData("Inquiry>a Shot>a", true)]
    public void SmokeBlocksEveryInquiry(string night, bool passes)
    {
        Run(night, new WaitSeconds(0));
        var holds = clock.Await(process, () => Task.FromResult(
            new MatrixGlobalAbilityFilter("Nights", uses).Check(new(uses[0] as SceneObject))));
        Assert.Equal((passes, passes ? 0 : 1), (holds, ran.Count));
    }
}
