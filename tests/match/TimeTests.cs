/*
 * Checks countdowns, pauses and the change of day and night by what the first phone hears and what
 * the server answers. Jobs go to the server through the table, and the clock is moved by hand
 * between them. The shared list heard collects events as text in order of arrival; listening
 * starts after joining, so the events of joining stay out of it.
 */
namespace Tarnwick.Tests.Match;

public class TimeTests
{
    readonly Table table = new(2);
    readonly List<string> heard = [];

    public TimeTests()
    {
        table.JoinAll();
        Listen(table.Phones[0].Process);
    }

    void Listen(GameProcess process) => process.Run(() =>
    {
        MasterBroadcast.SubscripBroadcast(heard, (TimerStartEvent e) => heard.Add($"{e.TimerTag} {e.Time} {e.Text}".Trim()));
        MasterBroadcast.SubscripBroadcast(heard, (TimerChangedEvent e) => heard.Add($"{e.Timer} of {e.FullTime}"));
        MasterBroadcast.SubscripBroadcast(heard, (TimerEndsEvent e) => heard.Add($"{e.TimerTag} ends"));
        MasterBroadcast.SubscripBroadcast(heard, (GoNightSuccessEvent e) => heard.Add($"night {e.NightCount} {e.ActiveActions}"));
        MasterBroadcast.SubscripBroadcast(heard, (GoDaySuccessEvent e) => heard.Add($"day {e.NightCount}"));
        process.Scenes.Find<MasterWorkerDayNight>()!.onNightTimerChangesSuccessEvent.Add(e => heard.Add($"{e.Timer}"));
    });

    MasterJobGetTimerDetailCallback Detail => table.Ask(new MasterJobGetTimerDetail());

    [Fact]
    public void PhonesFollowTheCountdown()
    {
        table.Ask(new MasterJobStartTimer(3, TimerTag.PreGame, "تا شروع"));
        table.Clock.Run(0.5);
        table.Ask(new MasterJobStartTimer(4, TimerTag.Turn));
        table.Clock.Run(1.5);
        // A countdown reports its first step at once, so 4 seconds have given 3 and 2 by now.
        // Adding 20 makes 22 left of 24, and the next reports run from 21 down to 0.
        table.Ask(new MasterJobAddTimeToTimer(20));
        table.Clock.Run(60);

        Assert.Equal(
        [
            "2 of 3", "PreGame 3 تا شروع",
            // A countdown that is replaced by another one never announces its end.
            "3 of 4", "Turn 4", "2 of 4",
            .. Enumerable.Range(0, 22).Reverse().Select(static left => $"{left} of 24"), "Turn ends",
        ], heard);
        Assert.Equal(new(TimerTag.Turn, 0, 361), Detail);
    }

    [Fact]
    public void ALongCountdownIsExact()
    {
        var (began, ended) = (table.Server.Time, 0d);
        // Both times come from the server's clock. The tolerance of 0.1 over 600 seconds catches
        // small delays that add up with each step; a lost end leaves 0 and fails too.
        table.Ask(new MasterJobStartTimer(600, TimerTag.Turn)).TimerEndEvent.Add(_ => ended = table.Server.Time);
        table.Clock.Run(700);
        Assert.Equal(600, ended - began, 0.1);
    }

    [Fact]
    public void APauseStartsWithTheNextBreathAndUsesTheDaysBudget()
    {
        var (popups, muted) = (0, 0);
        table.Server.Do(() =>
        {
            // Counters take the place of the server's own handlers for these two jobs, so the test
            // sees how often each is called.
            MasterJobManager.RemoveSubscriptJob<MasterJobCreateCustomPopup>();
            MasterJobManager.RemoveSubscriptJob<MasterJobMuteAllPlayers>();
            MasterJobManager.SubscriptJob(heard, (MasterJobCreateCustomPopup _) =>
            {
                popups++;
            });
            MasterJobManager.SubscriptJob(heard, (MasterJobMuteAllPlayers _) =>
            {
                muted++;
            });
        });

        table.Ask(new MasterJobStartTimer(30, TimerTag.Turn));
        table.Ask(new MasterJobPauseRequest(0));
        // A second request while one is waiting makes no second popup, and nobody is muted until
        // the pause really begins.
        table.Ask(new MasterJobPauseRequest(0));
        table.Ask(new MasterJobBreakTimer());
        Assert.Equal((TimerTag.Turn, 1, 0), (Detail.Tag, popups, muted));

        var breath = table.Server.Begin(new MasterJobTakeABreath(3, TimerTag.Turn, "نفس"));
        table.Clock.Run(99.5);
        // The pause comes before the breath and starts with the full budget of 361: the first step
        // shows 360, and 99 seconds later 261 are left. Breaking it keeps those 261 for later
        // pauses.
        Assert.Equal((new(TimerTag.Extra, 261, 261), 1), (Detail, muted));
        table.Ask(new MasterJobBreakTimer());
        table.Clock.Run(0.5);
        Assert.Equal((TimerTag.Breath, false), (Detail.Tag, breath.IsCompleted));
        table.Clock.Run(3);
        Assert.True(breath.IsCompleted);
        Assert.Contains("Breath 3 نفس", heard);

        // Pauses for the rest of the pause budget, and then for a moment.
        foreach (var length in new[] { 261, 60 })
        {
            // With the budget used up, a request still gives 60 seconds. The checks half a second
            // before and after the expected end pin the length down.
            table.Ask(new MasterJobPauseRequest(0));
            breath = table.Server.Begin(new MasterJobTakeABreath(0, TimerTag.Turn));
            table.Clock.Run(length - 0.5);
            Assert.False(breath.IsCompleted);
            table.Clock.Run(1);
            Assert.True(breath.IsCompleted);
        }
        // Nobody has asked for another one.
        breath = table.Server.Begin(new MasterJobTakeABreath(0, TimerTag.Turn));
        table.Clock.Run(1);
        Assert.True(breath.IsCompleted);
        table.Ask(new MasterJobGoDay());
        Assert.Equal(361, Detail.PauseRemainingTime);
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void APauseCanEndWhileItsStartIsStillHandled()
    {
        // This handler holds up the start of the pause for 2 seconds, and the break comes after 1.
        // If that break were lost, the breath would still be waiting behind the pause at the end.
        table.Server.Do(() => MasterBroadcast.SubscripBroadcast(heard, (TimerStartEvent e) =>
            e.TimerTag == TimerTag.Extra ? Wait.Seconds(2) : Task.CompletedTask));
        table.Ask(new MasterJobPauseRequest(0));
        var breath = table.Server.Begin(new MasterJobTakeABreath(1, TimerTag.Turn));
        table.Clock.Run(1);
        table.Ask(new MasterJobBreakTimer());
        table.Clock.Run(3);
        Assert.True(breath.IsCompleted);
    }

    [Fact]
    public void ANewNightReplacesTheCurrentOne()
    {
        var ends = 0;
        table.Server.Do(() => MasterBroadcast.SubscripBroadcast(heard, (OnEndNightEvent _) => { ends++; }));

        table.Ask(new MasterJobGoNight(10, false));
        table.Clock.Run(1.5);
        table.Ask(new MasterJobGoNight(3));
        table.Clock.Run(20);
        // Only the second night ran out. Neither the replaced night nor the third one, cut short
        // by the day, raises the event, and it stays night after the countdown until GoDay is
        // called.
        Assert.Equal(1, ends);
        Assert.Equal(new(true, 2, true), table.Ask(new MasterJobIsNight()));
        table.Ask(new MasterJobGoDay());
        table.Ask(new MasterJobGoNight(10));
        table.Clock.Run(0.5);
        table.Ask(new MasterJobGoDay());
        table.Clock.Run(20);

        Assert.Equal(["9", "night 1 False", "8", "2", "night 2 True", "1", "0", "day 2", "9", "night 3 True", "day 3"], heard);
        Assert.Equal(1, ends);
    }

    [Theory]
    [InlineData(false, "day 2")]
    [InlineData(true, "night 3 False")]
    public void AReturningPhoneKnowsTheNumberOfNights(bool atNight, string told)
    {
        foreach (var _ in Enumerable.Range(0, 2))
        {
            table.Ask(new MasterJobGoNight(5));
            table.Ask(new MasterJobGoDay());
        }
        if (atNight) table.Ask(new MasterJobGoNight(5, false));
        var phone = table.Phones[1];

        phone.Join();
        // Listen needs the workers of the newly loaded scene, but must subscribe before the
        // server's news of the nights arrives.
        table.Clock.Run(0.05);
        heard.Clear();
        Listen(phone.Process);
        table.Clock.Run(3);

        Assert.Contains(told, heard);
        var known = table.Clock.Await(phone.Process, () => MasterJobManager.DoJob(new MasterJobDayDetail()));
        // The count rises when a night begins, not when it ends: two full nights give 2, and a
        // third in progress gives 3.
        Assert.Equal((atNight ? 3 : 2, atNight), (known.DayCount, known.IsNight));
    }
}
