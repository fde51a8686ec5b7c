namespace Tarnwick.Tests.Engine.Scripting;

public class ScriptTests
{
    readonly HandClock clock = new();
    readonly GameProcess process = new("scripts");
    readonly List<string> told = [];
    readonly List<string> errors = [];

    public ScriptTests()
    {
        clock.Add(process);
        process.Log.Written.Add(entry => errors.Add($"{entry.Tag}: {entry.Text}"));
    }

    sealed class Tell(List<string> told, Getter<string> text) : Instruction
    {
        protected override void Run(ScriptArgs args) => told.Add(text.Get(args));
    }

    sealed class Do(Func<ScriptArgs, ScriptRun, Task> work) : Instruction
    {
        protected override Task Run(ScriptArgs args, ScriptRun run) => work(args, run);
    }

    sealed class NameOf(Getter<SceneObject?> thing) : Getter<string>
    {
        protected override string Read(ScriptArgs args) => thing.Get(args)?.Name ?? "nobody";
    }

    sealed class Ask(List<string> told, string name, bool answer) : Condition
    {
        protected override bool Run(ScriptArgs args)
        {
            told.Add(name);
            return answer;
        }
    }

    Tell Say(Getter<string> text) => new(told, text);

    T Put<T>(string name, T component) where T : Component
    {
        process.Do(() => process.Scenes.Kept.Add(new SceneObject(name) { Components = [component] }));
        return component;
    }

    [Fact]
    public void AnInstructionCanEndItsListButNotTheOuterOne()
    {
        var actions = Put("host", new Actions
        {
            Instructions =
            [
                new Do(async (args, run) =>
                {
                    InstructionList inner =
                    [
                        new Do(async (_, own) =>
                        {
                            own.EndList();
                            await own.Seconds(1);
                            told.Add("last of inner");
                        }),
                        Say("never"),
                    ];
                    await inner.Run(args, run);
                }),
                Say("outer"),
            ],
        });

        clock.Await(process, () => actions.Run(new()));
        clock.Await(process, () => actions.Run(new()));

        Assert.Equal(["last of inner", "outer", "last of inner", "outer"], told);
    }

    [Fact]
    public void ANewTargetAppliesToTheRestOfTheList()
    {
        var (ava, bo) = (new SceneObject("Ava"), new SceneObject("Bo"));
        var args = new ScriptArgs(ava);
        var actions = Put("host", new Actions
        {
            Instructions = [Say(new NameOf(Script.Target)), new WaitSeconds(1), Say(new NameOf(Script.Target)), Say(new NameOf(Script.Self))],
        });
        process.Do(() => actions.Start(args));
        args.Target = bo;
        clock.Run(2);
        process.Do(ava.DestroyNow);
        clock.Await(process, () => actions.Run(args));

        Assert.Equal(["Ava", "Bo", "Ava", "Bo", "Bo", "nobody"], told);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AScriptEndsWithItsObjectEvenWhileItWaits(bool byItself)
    {
        var trigger = Put("host", new Trigger
        {
            MayOverlap = true,
            Instructions =
            [
                new Do((_, run) => byItself ? run.Until(() => false) : new TaskCompletionSource().Task),
                Say("never"),
            ],
        });
        // A script that is destroyed while it awaits another must not go on.
        var dying = Put("dying", new Actions { Instructions = [new Do((args, _) => trigger.Run(args)), Say("never")] });
        var living = Put("living", new Actions { Instructions = [new Do((args, _) => trigger.Run(args)), Say("went on")] });
        process.Do(() =>
        {
            dying.Object.Add(trigger.Object);
            dying.Start(new());
            living.Start(new());
        });
        clock.Run(1);

        process.Do(() => trigger.Object.Active = false);
        clock.Run(1);
        Assert.Empty(told);

        process.Do(() => dying.Object.Destroy());
        clock.Run(1);
        Assert.Equal(["went on"], told);
        Assert.Empty(errors);
    }

    sealed class Worker : Component
    {
        public Task Turn()
        {
            var turn = Task.CompletedTask;
            Run(me => turn = me.Seconds(10));
            return turn;
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WaitingForADestroyedObjectEndsWithoutAnError(bool withTheWholeScene)
    {
        var worker = new Worker();
        var trigger = new Trigger { Event = new EventOnStart(), Instructions = [new Do((_, _) => worker.Turn()), Say("went on")] };
        process.Scenes.Define("match", () => [new("worker") { Components = [worker] }, new("script") { Components = [trigger] }]);
        process.Scenes.Define("lobby", () => []);
        clock.Await(process, () => process.Scenes.Load("match"));
        clock.Run(1);

        if (withTheWholeScene) clock.Await(process, () => process.Scenes.Load("lobby"));
        else process.Do(worker.Object.DestroyNow);
        clock.Run(1);

        Assert.Equal(withTheWholeScene ? [] : ["went on"], told);
        Assert.Empty(errors);
    }

    [Theory]
    [InlineData(false, "begins", "ends", "begins", "ends")]
    [InlineData(true, "begins", "begins", "ends", "ends", "begins", "ends")]
    public void ATriggerRunsOnceAtATimeUnlessItMayOverlap(bool mayOverlap, params string[] expected)
    {
        var trigger = Put("host", new Trigger { MayOverlap = mayOverlap, Instructions = [Say("begins"), new WaitSeconds(1), Say("ends")] });
        process.Do(() =>
        {
            trigger.Execute(new());
            trigger.Execute(new());
        });
        clock.Run(2);
        clock.Await(process, () => trigger.Run(new()));

        Assert.Equal(expected, told);
    }

    [Fact]
    public void AnErrorEndsAllListsIsLoggedOnceAndReachesTheCaller()
    {
        var actions = Put("host", new Actions
        {
            Instructions =
            [
                new Choose(new Branch { Then = [new Do((_, _) => throw new FormatException("Bad seat")), Say("never")] }),
                Say("never"),
            ],
        });

        var error = Assert.Throws<ScriptException>(() => clock.Await(process, () => actions.Run(new())));
        Assert.IsType<FormatException>(error.InnerException);
        process.Do(() => actions.Start(new()));

        Assert.Empty(told);
        Assert.Equal(2, errors.Count);
        Assert.All(errors, text => Assert.StartsWith("Actions on host: \"Choose > Do\" failed: System.FormatException: Bad seat", text));
    }

    [Fact]
    public void OnlyTheFirstTrueBranchRunsAndLaterOnesAreNotChecked()
    {
        BranchList branches =
        [
            new() { If = [new Ask(told, "a", true), !new Ask(told, "b", true), new Ask(told, "c", true)], Then = [Say("first")] },
            new() { If = [!new Ask(told, "d", false)], Then = [new WaitSeconds(1), Say("second")] },
            new() { If = [new Ask(told, "e", true)], Then = [Say("third")] },
        ];
        var owner = Put("host", new Actions());

        clock.Await(process, () => branches.Run(new(), owner));

        Assert.Equal(["a", "b", "d", "second"], told);
    }

    [Fact]
    public void ScriptsCountLoopAndFormatTexts()
    {
        var secrets = new SceneObject("Secrets") { Components = [new LocalNameVariables()] };
        var count = Script.Self.Child("Secrets").Variable<double>("Count");
        var actions = Put("host", new Actions
        {
            Instructions = [new While(!count.IsMoreThan(2),
                [count.Becomes(count.Plus(1)), new WaitSeconds(1), Say(Script.Text($"{count} of {count.Times(1.5)}"))])],
        });
        process.Do(() => actions.Object.Add(secrets));

        clock.Await(process, () => actions.Run());

        Assert.Equal(["1 of 1.5", "2 of 3", "3 of 4.5"], told);
        Assert.Equal("Self/Secrets[Count] = {Self/Secrets[Count]}", Script.Text($"{"Self/Secrets[Count]"} = {count}").ToString());
    }

    [Fact]
    public void InstructionsRunInTheSameFrameUnlessTheyWait()
    {
        var actions = Put("host", new Actions { Instructions = [Say("one"), new WaitSeconds(1), Say("two"), Say("three")] });
        process.Do(() =>
        {
            actions.Start(new());
            TellInTime().Detach("test");
            Assert.Equal(["one"], told);
        });
        clock.Run(2);
        // Scripts don't wait for another frame, so their messages keep their order.
        Assert.Equal(["one", "two", "three", "in time"], told);

        async Task TellInTime()
        {
            await Wait.Seconds(1);
            told.Add("in time");
        }
    }

    [Fact]
    public void ATagStaysWithItsFirstOwner()
    {
        var first = Put("first", new TagGameObject { Tag = "Players", removeOnDisable = true });
        var second = Put("second", new TagGameObject { Tag = "Players", removeOnDisable = true });
        string Found() => new NameOf(new GetGameObjectFindWithTagComponent("Players")).Get(new());

        process.Do(() =>
        {
            second.Object.DestroyNow();
            Assert.Equal("first", Found());
            first.Enabled = false;
            first.Enabled = true;
            Assert.Equal("nobody", Found());
        });
        Put("third", new TagGameObject { Tag = "Players" });
        process.Do(() => Assert.Equal("third", Found()));
        new GameProcess("other").Do(() => Assert.Equal("nobody", Found()));
    }

    sealed class InstructionSetAFKTimer : Instruction;

    sealed class Generic<T> : Instruction;

    [Fact]
    public void TitlesAreClassNamesInWords() =>
        Assert.Equal(("Instruction Set AFK Timer", "Generic"), (new InstructionSetAFKTimer().Title, new Generic<int>().Title));
}
