using Tarnwick.Scenes;

namespace Tarnwick.Tests.Framework;

public class RestartTests
{
    readonly HandClock clock = new();
    readonly GameProcess process = new("phone");
    readonly List<string> told = [];

    public RestartTests()
    {
        clock.Add(process);
        process.Log.Written.Add(entry =>
        {
            if (entry.Kind != LogKind.Info) told.Add($"{entry.Tag}: {entry.Text.Split('\n')[0]}");
        });
    }

    sealed record NewsEvent : IMasterWorkerArgs;

    static SceneObject Hub(MasterWorkerAsync worker)
    {
        var hub = new AsyncMasterWorkerHandler { masterWorkers = [new MasterWorkerStaticsInitiator(), worker] };
        return new("Workers") { Components = [hub, worker, new MasterWorkerHandlerStarterAuto { handler = hub }] };
    }

    void Load(string scene)
    {
        process.Run(() => process.Scenes.Load(scene).Detach("test"));
        clock.Run(1);
    }

    [Fact]
    public void ARestartClearsEverythingAndReachesTheStartDespiteErrors()
    {
        var veteran = new SceneObject("Veteran");
        process.Scenes.Define("Starter", () =>
        [
            new("Blackboard") { Components = [new PublicData { dataHandler = new([new("ReleaseStore", "shop")]) }] },
        ]);
        process.Scenes.Define("Restarter", () =>
        [
            Hub(new MasterWorkerDestroyer
            {
                closeBackend = () =>
                {
                    told.Add($"veteran is gone: {veteran.IsDestroyed}");
                    throw new InvalidOperationException("backend is broken");
                },
            }),
        ]);
        Load("Starter");
        process.Run(() =>
        {
            process.Scenes.Keep(veteran);
            PublicData.Instance.dataHandler.Add(PublicDataKeys.UniqId, "u1");
            MasterJobManager.Init();
            MasterJobManager.SubscriptJob(this, (MasterJobSocialDisconnect _) => Task.FromException(
                new InvalidOperationException("social is broken")));
            MasterBroadcast.SubscripBroadcast(this, (NewsEvent _) => { told.Add("heard"); });
        });
        Load("Restarter");

        Assert.Equal("Starter", process.Scenes.Active!.Name);
        Assert.Equal([
            "Restart: Social client: System.InvalidOperationException: social is broken",
            "veteran is gone: True",
            "Restart: Backend client: System.InvalidOperationException: backend is broken"], told);
        process.Run(() =>
        {
            Assert.Equal(["ReleaseStore"], PublicData.Instance.dataHandler.data.Select(entry => entry.key));
            MasterBroadcast.Broadcast(new NewsEvent()).Detach("test");
        });
        Assert.Equal(3, told.Count);
    }

    sealed class Listener(List<string> told) : Component
    {
        protected override void OnStart() =>
            MasterBroadcast.SubscripBroadcast(this, (NewsEvent _) => { told.Add(Object.Name); });
    }

    [Fact]
    public void LeavingAMatchRemovesOnlyTheListenersOfItsScene()
    {
        process.Scenes.Define("Match", () => [new("in the match") { Components = [new Listener(told)] }]);
        process.Run(() => process.Scenes.Kept.Add(new SceneObject("kept") { Components = [new Listener(told)] }));
        Load("Match");
        process.Run(() =>
        {
            MasterBroadcast.Broadcast(new NewsEvent()).Detach("test");
            MasterWorkerStaticsInitiator.UnInit();
            MasterBroadcast.Broadcast(new NewsEvent()).Detach("test");
        });
        Assert.Equal(["kept", "in the match", "kept"], told);
    }

    [Fact]
    public void ARestartedPhoneEqualsANewOne()
    {
        Phone.Begin(process, LobbyScene.Name);
        clock.Run(1);
        var before = Board();
        process.Run(() => PublicData.Instance.dataHandler.Add(PublicDataKeys.MatchId, "m1"));
        Load(RestarterScene.Name);
        Assert.Equal(LobbyScene.Name, process.Scenes.Active!.Name);
        Assert.Equal(before, Board());
        Assert.Single(process.Scenes.All<MasterWorkerPopupMaster>());
        process.Run(() => MasterJobManager.DoJob(new MasterJobRemovePopupMaster(new Dictionary<string, string>())).Detach("test"));
        Assert.Empty(told);

        string[] Board() => clock.Await(process, () => Task.FromResult(PublicData.Instance.dataHandler.data.Select(static entry => entry.key).ToArray()));
    }
}
