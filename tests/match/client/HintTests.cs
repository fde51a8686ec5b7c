using Tarnwick.Lobby;
using Tarnwick.Look;
using Tarnwick.Match.Client;

namespace Tarnwick.Tests.Match.Client;

/// <summary>Where explanations for new players appear.</summary>
public class HintTests
{
    readonly Table table = new(12);

    GameProcess Me => table.Phones[0].Process;

    Player Player(int number) =>
        table.Server.Scenes.Find<MasterWorkerPlayers>()!.GetAllPlayers(alive: false).First(player => player.ConnectionId == Table.Id(number));

    UiContentMiniPopup[] Bubbles => [.. Me.Scenes.All<UiContentMiniPopup>().Where(static bubble => !bubble.IsHidden)];

    static string TextOf(UiContentMiniPopup bubble) => string.Concat(bubble.Below<Label>().Select(static label => label.Text));

    void Sit(int width, int height)
    {
        Me.Use(Controls.Theme);
        Me.Run(() => Me.The<Screen>().Resize(new(width, height)));
        table.JoinAll();
        table.Deal([.. Enumerable.Repeat(TeamNames.Citizen, 12)]);
        Me.Do(() =>
        {
            MasterJobManager.RemoveSubscriptJob<VellGetProfileJob>();
            MasterJobManager.SubscriptJob(this, static (VellGetProfileJob _) =>
                new VellGetProfileJobCallback(new(new("me", "تازه‌وارد", 0, 0, 0, 1, 1, 0, "2026-01-01", "2026-01-01"))));
            MasterJobManager.RemoveSubscriptJob<VellSetCustomDataJob>();
            MasterJobManager.SubscriptJob(this, static (VellSetCustomDataJob _) => new VellSetCustomDataJobCallback());
            var canvas = Me.Scenes.All<Canvas>().Single(static canvas => canvas.Name == "Steps");
            foreach (var part in WorkerScene.Of([new TutorialManager(canvas) { steps = DataFile.Read<TutorialStep[]>("tutorials/Steps")! }]))
                Me.Scenes.Kept.Add(part);
        });
    }

    [Theory]
    [InlineData(450, 1000)]
    [InlineData(360, 640)]
    public void AHintCoversNoOtherButtonAndGivesWayToAnAnswer(int width, int height)
    {
        Sit(width, height);
        table.Server.Do(() => MasterJobManager.DoJob(new MasterJobTurnToPlayer(
            TurnTitle.Speaking, [Player(2)], 90, 1, "", ChallengePermision: true, true, true)).Detach(this));
        Assert.True(table.Clock.Until(() => Bubbles is not [], 60));
        table.Clock.Run(.5);
        var hint = TextOf(Assert.Single(Bubbles));
        Me.Do(() => Assert.DoesNotContain(Me.Scenes.All<Button>(), button =>
            button is { IsActive: true, Canvas.Name: "Hud", Name: not "Reactions" } && Meet(Bubbles[0].Children.OfType<Column>().First(), button)));

        for (var touches = 0; touches < 2; touches++)
        {
            Me.Run(() => MasterJobManager.DoJob(new MasterJobCreateNewMiniPopup("Action", "Ability Is Early", default, 3)).Detach(this));
            table.Clock.Run(.5);
        }
        Assert.NotEqual(hint, TextOf(Assert.Single(Bubbles)));
        // It wasn't there for long enough to be read.
        table.Clock.Run(6);
        Assert.Equal(hint, TextOf(Assert.Single(Bubbles)));
        Album.Keep(table.Clock, Me, $"hint {width}");
        Assert.Empty(table.Errors);
    }

    static bool Meet(Widget one, Widget other)
    {
        var (a, b) = (OnScreen(one), OnScreen(other));
        return a.X < b.Right && b.X < a.Right && a.Y < b.Bottom && b.Y < a.Bottom;
    }

    static Rect OnScreen(Widget widget)
    {
        var at = widget.Canvas!.ToScreen(widget.OnCanvas.At);
        return new(at, widget.Canvas.ToScreen(widget.OnCanvas.At + widget.OnCanvas.Size) - at);
    }
}
