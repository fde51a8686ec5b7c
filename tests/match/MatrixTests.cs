namespace Tarnwick.Tests.Match;

/// <summary>How the uses of one night are weighed against each other.</summary>
public class MatrixTests
{
    readonly GameProcess process = new("server", new DateTime(2026, 1, 1), 1);
    readonly HandClock clock = new();
    readonly ListVariables uses = [];
    readonly List<string> ran = [];

    sealed class Note(List<string> ran, string what) : Instruction
    {
        protected override void Run(ScriptArgs args) => ran.Add($"{what} {args.Self!.Name} {args.Target!.Name}");
    }

    SceneObject Use(string use)
    {
        var (ability, target) = (use.Split('>')[0], use.Split('>')[1]);
        var names = new NameVariables { ["Ability-Id"] = $"Ability-{ability}", ["Target-Id"] = target };
        foreach (var list in new[] { "Global-Failed", "Interaction-Success", "Interaction-Failed" })
            names[list] = new SceneObject(list) { Components = [new Actions { Instructions = [new Note(ran, list)] }] };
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
    public void OfSeveralShotsOneCounts()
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
    public void SmokeHidesFromEveryInquiry(string night, bool passes)
    {
        Run(night, new WaitSeconds(0));
        var holds = clock.Await(process, () => Task.FromResult(
            new MatrixGlobalAbilityFilter("Nights", uses).Check(new(uses[0] as SceneObject))));
        Assert.Equal((passes, passes ? 0 : 1), (holds, ran.Count));
    }
}
