using Tarnwick.Look;
using Tarnwick.Match.Client;

namespace Tarnwick.Tests.Match.Client;

public class GestureTests
{
    readonly Table table = new(3);

    GameProcess Me => table.Phones[0].Process;

    Player Player(int number) => table.Clock.Ask(Me, new MasterJobGetPlayer(Table.Id(number))).Player!;

    /// <summary>What is written on the marks of a seat.</summary>
    string[] MarksOf(int number) =>
    [
        .. Me.Scenes.All<SeatView>().Single(seat => seat.Player.ConnectionId == Table.Id(number)).Below<UiContentStatusEffect>()
            .Select(static mark => string.Concat(mark.Below<Label>().Select(static label => label.Text))),
    ];

    void Sit(string bag = "")
    {
        Me.Use(Controls.Theme);
        Me.Run(() => Me.The<Screen>().Resize(new(450, 1000)));
        Me.Run(() => PublicData.Instance.dataHandler.Add(PublicDataKeys.EmojiCustomJson, bag));
        table.JoinAll();
    }

    /// <summary>Whoever asked in the last second must still be able to read the answer.</summary>
    [Fact]
    public void AnAnswerStaysUntilItIsRead_AndEachMarkCountsForItsOwnSeat()
    {
        Sit();
        var (first, second) = (Player(2).Entity.FindWorker<WorkerStatusEffect>()!, Player(3).Entity.FindWorker<WorkerStatusEffect>()!);
        Me.Run(() =>
        {
            first.AddStatusEffect(new("me", StatusEffectsData.INQUIRY_SUCCESS, ""), SyncInfo.Everybody);
            first.AddStatusEffect(new("me", "No such thing", ""), SyncInfo.Everybody);
            foreach (var marked in new[] { first, second, second })
                marked.AddStackableStatusEffect(new("me", StatusEffectsData.SHOT_TARGET, ""), SyncInfo.Everybody);
        });
        Assert.Equal(["مافیاست!", ""], MarksOf(2));
        Assert.Equal(["2"], MarksOf(3));

        Me.Run(() => first.RemoveAllStatusEffects());
        table.Clock.Run(2);
        Assert.Equal(["مافیاست!"], MarksOf(2));
        table.Clock.Run(4);
        Assert.Empty(MarksOf(2));
        Assert.Empty(table.Errors);
    }

    [Theory]
    [InlineData("", 6, 0)]
    [InlineData("""{"Items":[{"bagIndex":1,"outfitId":"2-1-0-3"},{"bagIndex":9,"outfitId":"2-1-0-1"},{"bagIndex":0,"outfitId":""}]}""", 1, 0)]
    [InlineData("{broken", 6, 1)]
    public void ABagThatCantBeReadIsFilledAnew(string stored, int emojis, int errors)
    {
        Sit(stored);

        Me.Run(() => MasterBroadcast.Broadcast(new StateMachineChangeStateEvent("", "", "", "LastDay")).Detach("test"));
        Me.Run(Me.Scenes.Find<UiContentButtonStatusEffect>()!.Press);
        Assert.Equal(2 + emojis, Me.Scenes.All<Button>().Count(static button => button.Name.StartsWith("Say ", StringComparison.Ordinal)));
        Assert.Equal(errors, table.Errors.Count);
    }
}
