namespace Tarnwick.Tests.Framework;

public class WorkerTests
{
    readonly HandClock clock = new();
    readonly GameProcess process = new("phone");
    readonly List<string> told = [];

    public WorkerTests()
    {
        clock.Add(process);
        process.Log.Written.Add(entry => { if (entry.Kind == LogKind.Error) told.Add($"error: {entry.Text.Split('\n')[0]}"); });
        process.Run(MasterJobManager.Init);
    }

    readonly record struct MasterJobAsk(int Number) : IMasterJobArgs<MasterJobAskCallback>;
    readonly record struct MasterJobAskCallback(string Answer) : IMasterJobCallback;
    sealed record ToldEvent(string What) : IMasterWorkerArgs;

    sealed class Worker(string name, List<string> told) : MasterWorkerNetworkAsync, IMasterWorkerOwnerId
    {
        public string OwnerId { get; set; } = "";
        public bool Fails { get; init; }

        public override Task PreActivation() => Tell($"pre {name} {IsServer}");

        public override Task ActiveMasterWorker()
        {
            told.Add($"active {name}");
            MasterJobManager.SubscriptJob(this, (MasterJobAsk ask) => new MasterJobAskCallback($"{name} {ask.Number}"));
            MasterBroadcast.SubscripBroadcast(this, (ToldEvent e) => { told.Add($"{name} heard {e.What}"); });
            return Fails ? throw new InvalidOperationException($"{name} is broken") : Task.CompletedTask;
        }

        public override Task ServerActiveMasterWorker() => Tell($"server {name}");
        public override Task ClientActiveMasterWorker() => Tell($"client {name}");
        public override Task InactiveMasterWorker() => Tell($"inactive {name}");

        Task Tell(string what)
        {
            told.Add(what);
            return Task.CompletedTask;
        }
    }

    sealed class Link(List<string> told) : MasterWorkerLink<Worker>
    {
        protected override void OnSetup() => told.Add($"link {Worker.IsServer}");
    }

    sealed class BrokenLink : MasterWorkerLink<Worker>
    {
        protected override void OnSetup() => throw new InvalidOperationException("the link is broken");
    }

    static SceneObject[] Hub(params MasterWorkerAsync[] workers) => Hub(new AsyncMasterWorkerHandlerNetwork { masterWorkers = workers }, workers);

    static SceneObject[] Hub(AsyncMasterWorkerHandler hub, MasterWorkerAsync[] workers)
    {
        return
        [
            new("Blackboard") { Components = [new PublicData { dataHandler = new([new(PublicDataKeys.IsServer, true)]) }] },
            new("Workers") { Components = workers },
            new("Links") { Components = [.. workers.SelectMany(w => w.Links)] },
            new("Starter") { Components = [hub, new MasterWorkerHandlerStarterAuto { handler = hub }] },
        ];
    }

    void Load(string scene)
    {
        process.Run(() => process.Scenes.Load(scene).Detach("test"));
        clock.Run(0.1);
    }

    string Ask(int number) => clock.Await(process, () => MasterJobManager.DoJob(new MasterJobAsk(number))).Answer;

    [Fact]
    public void TheNetworkHandlerStartsItsWorkersInOrderDespiteErrors()
    {
        process.Scenes.Define("match", () =>
            Hub(new Worker("a", told) { Fails = true, Links = [new BrokenLink(), new Link(told)] }, new Worker("b", told)));
        Load("match");

        Assert.Equal([
            "pre a False", "error: System.InvalidOperationException: the link is broken", "link True", "pre b False",
            "active a", "error: System.InvalidOperationException: a is broken", "server a", "active b", "server b"], told);
    }

    [Fact]
    public void TheOfflineHandlerStartsItsWorkersInOrderDespiteErrors()
    {
        MasterWorkerAsync[] workers = [new Worker("a", told) { Fails = true }, new Worker("b", told)];
        process.Scenes.Define("lobby", () => Hub(new AsyncMasterWorkerHandler { masterWorkers = workers }, workers));
        Load("lobby");

        Assert.Equal(["pre a False", "pre b False", "active a", "error: System.InvalidOperationException: a is broken", "active b"], told);
    }

    [Fact]
    public void OnlyTheCurrentScenesWorkersAnswerJobs()
    {
        process.Scenes.Define("lobby", () => Hub(new Worker("lobby", told)));
        process.Scenes.Define("match", () => Hub(new Worker("match", told)));
        foreach (var scene in new[] { "lobby", "match", "lobby", "match" })
        {
            Load(scene);
            told.Clear();
            Assert.Equal($"{scene} 7", Ask(7));
            process.Run(() => MasterBroadcast.Broadcast(new ToldEvent("news")).Detach("test"));
            Assert.Equal([$"{scene} heard news"], told);
        }
    }

    [Fact]
    public void AWorkerThatEndsLateRemovesOnlyItsOwnHandlers()
    {
        object early = new(), late = new();
        process.Run(() =>
        {
            MasterJobManager.SubscriptJob(early, (MasterJobAsk ask) => new MasterJobAskCallback("early"));
            MasterJobManager.SubscriptJob(late, (MasterJobAsk ask) => new MasterJobAskCallback("late"));
        });
        Assert.Equal("early", Ask(1));
        process.Run(() => MasterJobManager.RemoveSubscriptJobs(early));
        Assert.Null(Ask(1));
        process.Run(() =>
        {
            MasterJobManager.SubscriptJob(late, (MasterJobAsk ask) => Task.FromResult(new MasterJobAskCallback("late")));
            MasterJobManager.RemoveSubscriptJobs(early);
            MasterJobManager.Clear(hard: false);
        });
        Assert.Equal("late", Ask(1));
    }

    [Fact]
    public void ABroadcastAwaitsItsListenersInOrderAndAllowsNewOnes()
    {
        process.Run(() =>
        {
            foreach (var name in new[] { "a", "b" })
                MasterBroadcast.SubscripBroadcast(this, async (ToldEvent e) =>
                {
                    await Wait.Seconds(1);
                    MasterBroadcast.SubscripBroadcast(this, (ToldEvent _) => { told.Add("latecomer"); });
                    told.Add($"{name} at {process.Time:0}");
                });
            MasterBroadcast.Broadcast(new ToldEvent("news")).Detach("test");
        });
        clock.Run(3);
        Assert.Equal(["a at 1", "b at 2"], told);
    }
}
