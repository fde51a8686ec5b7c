namespace Tarnwick.Tests.Engine.Scripting;

/// <summary>A whole small script as a game would have it: a vote that opens, waits, counts and announces its result.</summary>
public class VoteScriptTests
{
    static readonly Getter<SceneObject?> core = new GetGameObjectFindWithTagComponent("Variables-Core");
    static readonly Setter<bool> open = core.Variable<bool>("Vote-Open");
    static readonly Setter<double> votes = core.Variable<double>("Vote-Count");
    static readonly Setter<string> verdict = core.Variable<string>("Verdict");

    static SceneObject Core() => new("Core")
    {
        Components =
        [
            new TagGameObject { Tag = "Variables-Core" },
            new LocalNameVariables { Values = { ["Vote-Open"] = false, ["Vote-Count"] = 0.0, ["Verdict"] = "" } },
        ],
    };

    static SceneObject Vote() => new("Vote")
    {
        Components =
        [
            new LocalListVariables(),
            new Trigger
            {
                Event = new EventOnStart(),
                Instructions =
                [
                    open.Becomes(true),
                    new WaitSeconds(30),
                    open.Becomes(false),
                    new InstructionCountVotes { m_Voters = Script.Self.List(), m_Set = votes },
                    new Choose(
                        new() { If = [votes.Is(0)], Then = [verdict.Becomes("Nobody cares")] },
                        new() { If = [!votes.IsMoreThan(2)], Then = [verdict.Becomes("Stays")] },
                        new() { Then = [verdict.Becomes("Leaves")] }),
                ],
            },
        ],
    };

    sealed class InstructionCountVotes : Instruction
    {
        public Getter<ListVariables?> m_Voters = new ListVariables();
        public required Setter<double> m_Set;

        protected override void Run(ScriptArgs args) => m_Set.Set(m_Voters.Get(args)?.Distinct().Count() ?? 0, args);
    }

    [Theory]
    [InlineData("Nobody cares")]
    [InlineData("Stays", "Ava", "Bo", "Bo")]
    [InlineData("Leaves", "Ava", "Bo", "Cy")]
    public void AScriptedVoteOpensWaitsAndCounts(string expected, params string[] voters)
    {
        var clock = new HandClock();
        var process = new GameProcess("vote");
        clock.Add(process);
        process.Scenes.Define("match", () => [Core(), Vote()]);
        clock.Await(process, () => process.Scenes.Load("match"));
        var args = new ScriptArgs();

        clock.Run(29);
        process.Do(() =>
        {
            Assert.True(open.Get(args));
            foreach (var voter in voters) process.Scenes.Active!.Child("Vote").List()!.Add(voter);
        });
        clock.Run(2);
        process.Do(() => Assert.Equal((false, expected), (open.Get(args), verdict.Get(args))));
    }
}
