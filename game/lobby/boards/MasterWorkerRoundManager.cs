using System.Globalization;

namespace Tarnwick.Lobby;

/// <summary>Tells the player at the start of a season how his medal has changed.</summary>
public sealed class MasterWorkerRoundManager(RoundStartView viewRoundStart) : MasterWorkerAsync
{
    const string LastRoundHintSeen = nameof(LastRoundHintSeen);

    public override Task ActiveMasterWorker()
    {
        viewRoundStart.buttonPrizes.Pressed = OnShowRoundPriceClicked;
        CheckRoundHint().Detach(this);
        return Task.CompletedTask;
    }

    void OnShowRoundPriceClicked()
    {
        viewRoundStart.Hide();
        MasterJobManager.DoJob(new MasterJobOpenLeaderBoard(1)).Detach(this);
    }

    /// <summary>Shows the new season, if it has changed the player's medal.</summary>
    async Task CheckRoundHint()
    {
        if (VellApi.UniqueId.Length == 0) return;
        await Later.WhenDrawn();
        if (await VellApi.GetRoundData(0) is not { Success: true, RoundChangeInfo: { IsNewPlayer: false } round } || round.BeforeScore == round.AfterScore)
            return;
        var season = string.Create(CultureInfo.InvariantCulture, $"{round.EndAt.Year}{round.EndAt.Month:00}{round.EndAt.Day:00}").ToInt();
        var (preferences, own) = (Process.The<Preferences>(), $"{LastRoundHintSeen} {VellApi.UniqueId}");
        // Phones used to remember it for all their players together.
        if (preferences.Get(own, preferences.Get(LastRoundHintSeen, 0)) == season) return;
        await viewRoundStart.SetRoundStart(round);
        // Waits until other popups are closed.
        await Wait.Seconds(1);
        await Later.WhenFree(this);
        if (IsDestroyed) return;
        preferences.Set(own, season);
        viewRoundStart.Show();
    }
}

/// <summary>The medal before and after the start of a season, and the season's length.</summary>
public sealed class RoundStartView : LobbySheet
{
    readonly Image imageBeforeMedal = new() { Size = new(200) }, imageAfterMedal = new() { Size = new(240) };
    readonly Label textBeforeScore = Text(Styles.Small), textAfterScore = Text(Styles.Caption), textRemainingTime = Text();

    public RoundStartView() : base("Season")
    {
        Things =
        [
            Title("فصل تازه شروع شد"), Text("همه یک نشان پایین می‌آیند تا دوباره بالا برویم."),
            new Row
            {
                Along = Along.Centre, Spacing = 36,
                Children =
                [
                    new Column { Across = Across.Centre, Children = [imageBeforeMedal, textBeforeScore] },
                        new Image("icons/next") { Size = new(60), Tint = Palette.CreamMuted },
                    new Column { Across = Across.Centre, Children = [imageAfterMedal, textAfterScore] },
                ],
            },
            textRemainingTime,
            new Row { Spacing = 20, Across = Across.Stretch, Children = [Close("Close season", "شروع کنیم", Buttons.Primary, grow: 1), buttonPrizes] },
        ];
    }

    public Button buttonPrizes { get; } = new("رندها را ببینم") { Name = "Season prizes", Style = Buttons.Quiet, Grow = 1 };

    public async Task SetRoundStart(RoundChangeInfo round)
    {
        imageBeforeMedal.RuntimePicture = (await MasterJobManager.DoJob(new MasterJobGetMedalHud(round.BeforeMedal, round.BeforeMedalDegree))).Medal;
        imageAfterMedal.RuntimePicture = (await MasterJobManager.DoJob(new MasterJobGetMedalHud(round.AfterMedal, round.AfterMedalDegree))).Medal;
        (textBeforeScore.Text, textAfterScore.Text) = ($"{round.BeforeScore} امتیاز", $"{round.AfterScore} امتیاز");
        textRemainingTime.Text = $"{TimeLeft.Text(round.Remaining.CurrentRemaining())} وقت داری.";
    }
}
