using System.Numerics;
using Tarnwick.Look;
using Tarnwick.Match.Client;

namespace Tarnwick.Tests.Match.Client;

public class PlayerTableTests
{
    readonly Table table = new(5, plays: true);
    readonly Phone me;

    public PlayerTableTests()
    {
        me = table.Phones[0];
        me.Process.Use(Controls.Theme);
        me.Process.Run(() => me.Process.The<Screen>().Resize(new(450, 1000)));
        table.JoinAll();
    }

    [Fact]
    public void ANewRoleIsShownBrieflyAndAHiddenCardStaysHidden()
    {
        Assert.True(table.Clock.Until(() => me.Process.Scenes.Find<RolesView>() is { State: ViewState.Visible }, 60));
        var view = me.Process.Scenes.Find<RolesView>()!;
        Assert.Null(me.Process.Scenes.Find<UiContentCharacterCard>());
        table.Clock.Run(2);
        Assert.True(view.card.IsFaceUp);
        table.Clock.Run(10);
        Assert.Equal(ViewState.Hidden, view.State);

        var card = me.Process.Scenes.Find<UiContentCharacterCard>()!;
        me.Process.Run(card.Press);
        table.Clock.Run(1);
        me.Process.Run(view.buttonHide.Press);
        table.Clock.Run(1);

        Assert.False(card.IsShown);
        var role = table.Server.Scenes.Find<MasterWorkerCharacters>()!.GetCharacterByUniqueId(me.Id)!;
        Assert.Equal(ShowStatus.Hide, role.FindWorker<WorkerPlayerCharacterStatus>()!.RoleCardStatus);
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void WhoOpensHisRoleAgainReadsItWhileOthersIntroduceThemselves()
    {
        var speaker = "";
        me.Process.Run(() => MasterBroadcast.SubscripBroadcast(this, (TurnSpeakPlayerStartEvent turn) => speaker = turn.ControllerId));
        Assert.True(table.Clock.Until(() => me.Process.Scenes.Find<RolesView>() is { State: ViewState.Visible }, 60));
        var view = me.Process.Scenes.Find<RolesView>()!;
        Assert.True(table.Clock.Until(() => view.State == ViewState.Hidden, 20));
        me.Process.Run(me.Process.Scenes.Find<UiContentCharacterCard>()!.Press);

        Assert.True(table.Clock.Until(() => speaker != "", 30));
        table.Clock.Run(1);
        Assert.Equal((true, ViewState.Visible), (speaker != me.Id, view.State));
        Assert.True(table.Clock.Until(() => speaker == me.Id, 60));
        table.Clock.Run(1);
        Assert.Equal(ViewState.Hidden, view.State);
    }

    /// <summary>Returning from here would close the other window, which could return again, and so on.</summary>
    [Fact]
    public void WhoSitsDownInAnotherWindowIsOnlySentHomeFromThisOne()
    {
        var other = new Phone(table, me.Id, "بازیکن 1", 99);
        other.Join();
        table.Clock.Run(8);
        bool Reads(string text) => me.Process.Scenes.All<Label>().Any(label => label.IsActive && label.Canvas is not null && label.Text.Contains(text));
        Assert.Equal((true, false), (Reads("از پنجره‌ی دیگری آمدی"), Reads("ارتباطت قطع شد")));
        me.Process.Do(() => me.Process.The<Input>().TapOn(me.Process.Scenes.All<Button>().First(static button => button.Text == "برگردیم به قهوه‌خانه")));
        table.Clock.Run(2);
        Assert.False(Reads("ارتباطت قطع شد"));
    }

    [Fact]
    public void OnlyAPlayerWithoutANamesakeIsAddressedAsYou()
    {
        var evening = new Table(4, change: static match => match with { DisplayNames = ["مهسا", "مهسا", "بابک", "نگار"] });
        foreach (var phone in evening.Phones) phone.Process.Run(() => phone.Process.The<Screen>());
        evening.JoinAll();
        string? Read(int seat, string name)
        {
            string? text = null;
            evening.Phones[seat].Process.Do(() => text = evening.Phones[seat].Process.The<LanguageSource>().Find($"بازیکن {name} از بازی خارج شد"));
            return text;
        }
        Assert.StartsWith("تو از بازی", Read(2, "بابک"));
        Assert.DoesNotContain("تو از بازی", Read(0, "مهسا"));
    }

    [Fact]
    public void APlayerMovedToTheCentreGlidesThereAndBack()
    {
        var player = table.Server.Scenes.Find<MasterWorkerPlayers>()!.GetPlayerByUniqId(table.Phones[2].Id)!.Entity;
        var seat = me.Process.Scenes.All<SeatView>().Single(seat => seat.Player.ConnectionId == player.ControllerId);
        var home = seat.Offset;
        var there = Go(new GetVector3GetSpawnPointPosition("Center", 0));
        Assert.NotEqual(home, there);
        Assert.Equal(home, Go(new GetVector3GetPlayerSpawnPoint(player.TargetObject)));
        Assert.Empty(table.Errors);

        Vector2 Go(Getter<Vector3> place)
        {
            table.Server.Run(() => new InstructionList { new InstructionEntityChangeMovement { m_Entity = player.TargetObject, m_Position = place } }
                .Start(new(), table.Server.Scenes.Find<MasterWorkerMovement>()!));
            var way = new List<Vector2> { seat.Offset };
            for (var i = 0; i < 14; i++)
            {
                table.Clock.Run(.1);
                way.Add(seat.Offset);
            }
            Assert.All(way.Zip(way[1..]), step => Assert.InRange(Vector2.Distance(step.First, step.Second), 0, Vector2.Distance(way[0], way[^1]) * .2f));
            var figure = seat.Player.Entity.TargetObject.WorldPosition;
            Assert.Equal(new(figure.X * 100, -figure.Y * 100), seat.Offset);
            return seat.Offset;
        }
    }

    [Fact]
    public void OnlyTheNewestRequestShowsTargetsAndNotToDeadPlayers()
    {
        var dead = table.Phones[1].Id;
        table.Clock.Await(table.Server, async () => await MasterJobManager.DoJob(new MasterJobRemovePlayer(dead)));
        table.Clock.Run(1);
        var touched = new List<string>();
        me.Process.Run(() =>
        {
            Ask("first");
            Ask("second");
        });
        Assert.Equal(["first dropped"], touched);
        touched.Clear();
        table.Clock.Run(1);

        var targets = me.Process.Scenes.All<UiContentTarget>().ToArray();
        Assert.Equal(table.Phones.Skip(2).Select(static phone => $"Target {phone.Id}"), targets.Select(static target => target.Name).Order());
        me.Process.Run(targets[0].Press);
        Assert.Equal(["second"], touched);

        // Whoever asked for the marks is told, so that his button doesn't stay lit.
        touched.Clear();
        me.Process.Run(() => MasterBroadcast.Broadcast(new TurnSpeakPlayerEndEvent(me.Id, 0, false, false, false, TurnTitle.Speaking, 1)).Detach("test"));
        table.Clock.Run(1);
        Assert.Empty(me.Process.Scenes.All<UiContentTarget>());
        Assert.Equal(["second dropped"], touched);

        void Ask(string who) => MasterJobManager.DoJob(new MasterJobCreateTargets([me.Id], _ => touched.Add(who))
        {
            Dropped = () => touched.Add($"{who} dropped"),
        }).Detach("test");
    }
}
