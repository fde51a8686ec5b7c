using System.Text.RegularExpressions;
using Tarnwick.Look;
using Tarnwick.Regulars;
using Tarnwick.Scenes;

namespace Tarnwick.Tests.Match.Client;

/// <summary>The texts that a player reads in a match.</summary>
public partial class WordsTests
{
    static IEnumerable<string> Read(GameProcess phone) =>
        phone.Scenes.All<Label>().Select(static label => label.Text.Replace("\u2060", "")).Where(static text => text.Length > 0);

    /// <summary>Broken words, second spellings, letters of other languages, and terms that only a program would use.</summary>
    [GeneratedRegex("""(^| )ن?می |(^| )رای|گفتگو|خودرا|["كيىۀ\u0654]|  |بازیکن [^0-9]""")]
    private static partial Regex Clumsy();

    /// <summary>Everything that appears on the screen, from the first seat to the next table.</summary>
    [Theory]
    [InlineData("Classic", 21)]
    [InlineData("GunSlinger", 22)]
    public void AllTextsOfAMatchReadWellUpToTheNextOne(string setup, int seed)
    {
        var table = new Table(7, seed, match => match with { SetupName = setup }, plays: true);
        foreach (var phone in table.Phones)
        {
            phone.Process.FramesASecond = 15;
            phone.Process.Run(() => phone.Process.Scenes.Kept.Add(new SceneObject("Guest") { Components = [new RegularPlayer { Patience = (1, 6) }] }));
        }
        var me = table.Phones[0].Process;
        me.Use(Controls.Theme);
        me.Run(() => me.The<Screen>());
        me.Scenes.Define(LobbyScene.Name, LobbyScene.Compose);
        table.JoinAll();
        var read = new HashSet<string>();
        Button? Again() => me.Scenes.All<Button>().FirstOrDefault(static button => button.Name == "Again");
        for (var second = 0; second < 4 * 3600 && Again() is null; second++)
        {
            table.Clock.Run(1);
            read.UnionWith(Read(me));
        }

        string[] clumsy = [.. read.Where(static text => Clumsy().IsMatch(text))];
        Assert.Empty(clumsy);
        Assert.Superset(new HashSet<string> { "معارفه", "شب شد", "گفت‌وگو", "رأی‌گیری", "همه به تو گوش می‌دهند." }, read);
        Assert.Single(Read(me), static text => text is "بردی!" or "باختی");
        Assert.Empty(table.Errors);
        me.Use(new OriginAddress("127.0.0.1", 7001));
        me.Run(Again()!.Press);
        table.Clock.Run(1);
        Assert.Contains("کمی صبر کن…", Read(me));
    }

    [Theory]
    [InlineData(VotingTag.First, "1", "تو باید از خودت دفاع کنی.")]
    [InlineData(VotingTag.First, "3", "بازیکن 3 باید از خودش دفاع کند.")]
    [InlineData(VotingTag.First, "2 3", "بازیکن 2 و بازیکن 3 باید از خودشان دفاع کنند.")]
    [InlineData(VotingTag.First, "2 1 3", "تو، بازیکن 2 و بازیکن 3 باید از خودتان دفاع کنید.")]
    [InlineData(VotingTag.First, "", "هیچ‌کس آن‌قدر رأی نیاورد.")]
    [InlineData(VotingTag.Second, "", "شهر روی یک نفر به توافق نرسید.")]
    public void TheResultOfAVoteIsToldInWords(VotingTag vote, string defendants, string said)
    {
        var table = new Table(3);
        var me = table.Phones[0].Process;
        me.Run(() => me.The<Screen>());
        table.JoinAll();
        string[] ids = [.. defendants.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static number => $"player-{number}")];

        me.Run(() =>
        {
            MasterBroadcast.Broadcast(new StartVotingEvent([.. table.Phones.Select(static phone => phone.Id)], vote, 2)).Detach(this);
            MasterBroadcast.Broadcast(new EndVotingEvent(ids)).Detach(this);
            var next = vote == VotingTag.Second ? "EndDefenseProcess" : "EndDay";
            if (ids.Length == 0) MasterBroadcast.Broadcast(new StateMachineChangeStateEvent("", "", "", next)).Detach(this);
            else MasterBroadcast.Broadcast(new GameStatusChangedEvent(GameStatusTag.Defense, "نوبت دفاعیه")).Detach(this);
        });
        table.Clock.Run(1);

        Assert.Contains(said, Read(me));
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void NobodyIsSaidToStayWhoHasSaidHisLastWords()
    {
        var table = new Table(3);
        var me = table.Phones[0].Process;
        me.Run(() => me.The<Screen>());
        table.JoinAll();
        me.Run(() =>
        {
            MasterBroadcast.Broadcast(new StartVotingEvent([Table.Id(2)], VotingTag.Second, 2)).Detach(this);
            MasterBroadcast.Broadcast(new StartTurningEvent(TurnTag.Speaking, TurnTitle.LastWord, Table.Id(2), "", false, [])).Detach(this);
            MasterBroadcast.Broadcast(new StateMachineChangeStateEvent("", "KillSomeBody", "", "EndDefenseProcess")).Detach(this);
        });
        table.Clock.Run(1);
        Assert.DoesNotContain("کسی بیرون نمی‌رود", Read(me));
    }

    /// <summary>The phone has heard neither the start of the countdown nor the player's old name.</summary>
    [Fact]
    public void AReturningPlayerSeesTheCountdownAndOthersSeeHisNewName()
    {
        var table = new Table(3, change: static match => match with { DisplayNames = [] });
        foreach (var phone in table.Phones) phone.Process.Run(() => phone.Process.The<Screen>());
        table.JoinAll();
        table.Ask(new MasterJobChangeStatus(GameStatusTag.Voting, "رأی‌گیری برای دفاعیه"));
        table.Ask(new MasterJobStartTimer(30, TimerTag.Turn));
        table.Clock.Run(3);

        var back = table.Restart(1);
        back.Process.Run(() =>
        {
            back.Process.The<Screen>();
            PublicData.Instance.dataHandler.Add(PublicDataKeys.DisplayName, "نگار");
        });
        back.Join();
        table.Clock.Run(4);

        Assert.Contains("تا پایان این رأی‌گیری", Read(back.Process));
        Assert.Contains("نگار", Read(table.Phones[0].Process));
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void WhoeverReturnsAfterTheEndReadsTheResultAndNoCallToVote()
    {
        var table = new Table(3);
        table.JoinAll();
        table.Ask(new MasterJobGoNight(30));
        table.Ask(new MasterJobGoDay());
        table.Ask(new MasterJobChangeStatus(GameStatusTag.SecondVoting, "رأی‌گیری برای خروج از بازی"));
        table.Ask(new MasterJobGameOver(TeamNames.Mafia, true));

        var back = table.Restart(1);
        back.Process.Run(() => back.Process.The<Screen>());
        back.Join();
        table.Clock.Run(4);

        Assert.Contains("1 شب، کمتر از یک دقیقه", Read(back.Process));
        Assert.DoesNotContain(back.Process.Scenes.All<PopupGroup>(), static popup => popup.View.IsVisible);
        Assert.Empty(table.Errors);
    }
}
