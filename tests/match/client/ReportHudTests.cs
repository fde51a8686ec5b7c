using Tarnwick.Look;
using Tarnwick.Match.Client;

namespace Tarnwick.Tests.Match.Client;

public class ReportHudTests
{
    readonly Table table = new(4, plays: true);

    GameProcess Me => table.Phones[0].Process;
    string Head => Me.Scenes.Find<StatusBar>()!.statusMessage.Text;
    int Marks => Me.Scenes.All<UiContentTarget>().Count();

    void Touch(string button)
    {
        Me.Run(() => Me.Scenes.All<Button>().Single(one => one.Name == button).Press());
        table.Clock.Run(.2);
    }

    void Say(string text)
    {
        table.Server.Do(() => MasterJobManager.DoJob(new MasterJobChangeStatusMessage(text)).Detach("test"));
        table.Clock.Run(.2);
    }

    /// <summary>The question must neither stay for good nor hide what the match says meanwhile.</summary>
    [Fact]
    public void TheFlagAsksWhomToReportUntilThePlayerAnswers()
    {
        Me.Use(Controls.Theme);
        Me.Run(() => Me.The<Screen>().Resize(new(1280, 800)));
        Me.Run(() => PublicData.Instance.dataHandler.Add("MatchType", nameof(MatchType.Random)));
        table.JoinAll();
        Say("یکی");

        Touch("Report");
        Assert.Equal(("از چه کسی شکایت داری؟", 3), (Head, Marks));
        Touch("Report");
        Assert.Equal(("یکی", 0), (Head, Marks));

        Touch("Report");
        Say("دو");
        Touch($"Target {Table.Id(2)}");
        Assert.Equal(("دو", 0), (Head, Marks));
        Assert.Empty(table.Errors);
    }
}
