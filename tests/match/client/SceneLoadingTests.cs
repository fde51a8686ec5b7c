namespace Tarnwick.Tests.Match.Client;

public class SceneLoadingTests
{
    readonly HandClock clock = new();
    readonly GameProcess phone = new("phone");
    readonly List<string> heard = [];

    public SceneLoadingTests()
    {
        phone.Scenes.Define("Room", static () => [new("Chair")]);
        phone.Scenes.Define("Ruin", static () => throw new InvalidDataException());
        phone.Run(() =>
        {
            MasterBroadcast.SubscripBroadcast(heard, (SceneLoadingEvent e) => heard.Add($"{phone.Time:0.0} {e.SceneName} {e.LoadingScreen}"));
            MasterBroadcast.SubscripBroadcast(heard, (SceneLoadedEvent e) =>
                heard.Add($"{phone.Time:0.0} {e.Success} in {string.Join(", ", phone.Scenes.Loaded)}, active {phone.Scenes.Active}"));
        });
        clock.Add(phone);
    }

    void Open(MasterWorkerSceneAdditiveLoader loader)
    {
        phone.Scenes.Define("Start", () => WorkerScene.Of([loader]));
        clock.Await(phone, () => phone.Scenes.Load("Start"));
        clock.Run(3);
    }

    [Theory]
    [InlineData(SceneLoadMode.Additive, "Room", "0.0 True in Start, Room, active Room")]
    [InlineData(SceneLoadMode.Single, "Room", "1.0 True in Room, active Room")]
    [InlineData(SceneLoadMode.Additive, "Ruin", "0.0 False in Start, active Start")]
    [InlineData(SceneLoadMode.Additive, "Nowhere", "0.0 False in Start, active Start")]
    public void TheResultOfALoadIsReported(SceneLoadMode mode, string scene, string outcome)
    {
        Open(new() { sceneName = scene, loadMode = mode, loadingScreen = true });
        Assert.Equal([$"0.0 {scene} True", outcome], heard);
    }

    [Fact]
    public void ASceneCanBeUnloaded()
    {
        var unloader = new MasterWorkerSceneUnloader { sceneName = "Room" };
        Open(new() { sceneName = "Room" });
        phone.Run(unloader.UnloadAsyncScene);
        clock.Run(0.1);
        Assert.Equal("Start", Assert.Single(phone.Scenes.Loaded).Name);
    }
}
