namespace Tarnwick.Tests.Engine;

public class SceneTests
{
    readonly HandClock clock = new();
    readonly GameProcess process = new("scenes");
    readonly List<string> told = [];

    public SceneTests() => clock.Add(process);

    sealed class Witness(string name, List<string> told) : Component, IUpdated
    {
        protected override void OnCreated() => told.Add($"{name} created");
        protected override void OnEnabled() => told.Add($"{name} enabled");
        protected override void OnStart() => told.Add($"{name} started");
        protected override void OnDisabled() => told.Add($"{name} disabled");
        protected override void OnDestroyed() => told.Add($"{name} destroyed");
        public void Update() => told.Add($"{name} updated");
    }

    List<string> Told()
    {
        var copy = told.ToList();
        told.Clear();
        return copy;
    }

    void Frame() => clock.Run(1 / 60.0);

    SceneObject Thing(string name, params SceneObject[] children) =>
        new(name) { Components = [new Witness(name, told)], Children = children };

    [Fact]
    public void LifecycleMethodsAreCalledInOrder()
    {
        var child = Thing("child");
        var asleep = Thing("asleep");
        asleep.Active = false;
        process.Scenes.Define("first", () => [Thing("parent", child, asleep)]);
        process.Scenes.Define("second", () => [Thing("next")]);

        process.Run(() => process.Scenes.Load("first").Detach("test"));
        Frame();
        Assert.Equal([
            "parent created", "child created", "parent enabled", "child enabled",
            "parent started", "child started", "parent updated", "child updated"], Told());

        process.Run(() => child.Parent!.Active = false);
        process.Run(() => asleep.Active = true);
        Frame();
        Assert.Equal(["parent disabled", "child disabled"], Told());

        process.Run(() => process.Scenes.Active!.Children[0].Active = true);
        Frame();
        Assert.Equal(["asleep created", "parent enabled", "child enabled", "asleep enabled", "asleep started"], Told()[..5]);

        process.Run(() => { child.Destroy(); child.Destroy(); });
        Assert.False(child.IsDestroyed);
        Frame();
        Assert.True(child.IsDestroyed);
        Assert.Equal(["child disabled", "child destroyed"], Told()[^2..]);

        process.Run(() => process.Scenes.Load("second").Detach("test"));
        Frame();
        Assert.Equal(["parent disabled", "asleep disabled", "asleep destroyed", "parent destroyed", "next created"], Told()[..5]);
    }

    [Fact]
    public void KeptObjectsAndTheCallersWorkSurviveALoad()
    {
        process.Scenes.Define("first", () => [Thing("kept"), Thing("left")]);
        process.Scenes.Define("second", () => [Thing("next")]);
        var came = "";
        async Task Travel()
        {
            var first = await process.Scenes.Load("first");
            process.Scenes.Keep(first.Child("kept")!);
            came = (await process.Scenes.Load("second")).Name;
        }
        process.Run(() => Travel().Detach("test"));
        Frame();
        Frame();

        Assert.Equal("second", came);
        Assert.Equal(["next", "kept"], process.Scenes.All<Witness>().Select(w => w.Object.Name));
    }

    [Fact]
    public void RoutinesEndWithTheirComponent()
    {
        var steps = 0;
        process.Scenes.Define("first", () => [Thing("host")]);
        process.Run(() => process.Scenes.Load("first").Detach("test"));
        Frame();
        var host = process.Scenes.Find<Witness>()!;
        process.Run(() => host.Run(async me =>
        {
            for (; ; steps++) await me.Seconds(1);
        }));
        clock.Run(3.1);
        Assert.Equal(3, steps);
        process.Run(() => host.Object.Active = false);
        clock.Run(3);
        Assert.Equal(3, steps);
    }

    [Fact]
    public void APoolSkipsDestroyedCopies()
    {
        process.Scenes.Define("first", () => [Thing("host")]);
        process.Run(() => process.Scenes.Load("first").Detach("test"));
        Frame();
        var template = new Template("row", () => Thing("row"));
        process.Do(() =>
        {
            var pool = process.The<Pool>();
            var host = process.Scenes.Active!.Child("host")!;
            var (one, two) = (pool.Take(template, host), pool.Take(template, host));
            pool.Return(one);
            pool.Return(one);
            pool.Return(two);
            pool.Return(two);
            Assert.Empty(host.Children);
            two.DestroyNow();
            Assert.Same(one, pool.Take(template, host));
            Assert.NotSame(one, pool.Take(template, host));
        });
        Assert.DoesNotContain(told, t => t.Contains("Exception"));
    }
}
