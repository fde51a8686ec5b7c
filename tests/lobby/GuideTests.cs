using Tarnwick.Lobby;
using Tarnwick.Look;
using Tarnwick.Tests.Backend;

namespace Tarnwick.Tests.Lobby;

/// <summary>What guides a player: badges on new things, and tips while he waits.</summary>
public sealed class GuideTests : IDisposable
{
    readonly BackendClient client = new();

    public GuideTests() => client.Process.Use(Controls.Theme);

    public void Dispose() => client.Dispose();

    void Start(MasterWorkerAsync worker) => client.Process.Do(() =>
    {
        foreach (var part in WorkerScene.Of([worker])) client.Process.Scenes.Kept.Add(part);
    });

    [Fact]
    public void BadgesLeadToNewThingsUntilTheyAreVisited()
    {
        var shown = new Dictionary<string, int>();
        var buttons = new Dictionary<string, Button>();
        Hint At(string tag, params Hint[] below)
        {
            var content = new UiContentHint(count => shown[tag] = count);
            buttons[tag] = new(tag) { Components = [content] };
            return new(tag, content, below);
        }
        MasterWorkerHintHud hud = null!;
        client.Process.Do(() => hud = new()
        {
            sceneName = "Lobby",
            hints = [new("all", null, At("menu", At("social", At("friends"), At("groups")))) { root = true }],
            hintsHud = [new("friends", "all/menu/social/friends"), new("groups", "all/menu/social/groups"), new("social", "all/menu/social")],
        });
        client.Process.The<Preferences>().Set("PublicHintVersion-social", "3");
        client.Reply = """
            {"error_code":0,"response":{"hints":{"player_hints":[{"id":1,"tag":"friends","scene":"Lobby"},{"id":4,"tag":"lost","scene":"Lobby"}],
            "public_hints":[{"id":2,"tag":"groups","scene":"Lobby","version":"4"},{"id":3,"tag":"social","scene":"Lobby","version":"3"}]}}}
            """;
        Start(hud);
        client.Clock.Run(1);
        Assert.Equal("menu 2, social 2, friends 1, groups 1", Badges());
        Assert.Contains("Hint hud is null: lost", $"{client.Log}");

        // Only the last screen of the way counts as visited, and only once.
        Assert.Equal("menu 2, social 2, friends 1, groups 1", Press("social"));
        Assert.Equal("menu 1, social 1, friends 0, groups 1", Press("friends"));
        Assert.Equal("menu 1, social 1, friends 0, groups 1", Press("friends"));
        Assert.Equal("menu 0, social 0, friends 0, groups 0", Press("groups"));
        Assert.Equal(2, client.Server.Requests.Count(static request => request.Path.Contains("ReachHint")));
        Assert.Equal("4", client.Process.The<Preferences>().Get("PublicHintVersion-groups"));

        string Press(string tag)
        {
            client.Process.Do(() => ((IClicked)buttons[tag].Get<UiContentHint>()!).OnClick(default!));
            client.Clock.Run(1);
            return Badges();
        }

        string Badges() => string.Join(", ", new[] { "menu", "social", "friends", "groups" }.Select(tag => $"{tag} {shown[tag]}"));
    }

    [Fact]
    public void NoTipIsRepeatedBeforeAllWereShown()
    {
        QueueView view = null!;
        MasterWorkerTipHud hud = null!;
        client.Process.Do(() => hud = new(view = new()));
        client.Reply = """
            {"error_code":0,"response":{"tips_data":{"show_period":10,"tips":[
            {"id":1,"title":"","description":"a"},{"id":2,"title":"","description":"b"},{"id":3,"title":"c","description":""}]}}}
            """;
        Start(hud);
        client.Clock.Run(1);
        var told = "";
        Wait(1, enters: true);
        Wait(5);
        Wait(10);
        // The tips continue after the player has left the queue and come back.
        Wait(0, enters: true);
        Assert.Equal("abc", string.Concat(told.Distinct().Order()));
        Assert.Equal(3, told[1..].Distinct().Count());

        void Wait(double seconds, bool enters = false)
        {
            if (enters) client.Process.Do(hud.RunMatchQueueTip);
            client.Clock.Run(seconds);
            told += view.tipText.Text;
        }
    }
}
