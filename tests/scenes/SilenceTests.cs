using Tarnwick.Regulars;
using Tarnwick.Tests.Match;

namespace Tarnwick.Tests.Scenes;

/// <summary>
/// A job that nobody handles gets an empty answer, and an event that nobody hears is lost: both look like working code. These lists name those for which
/// matches still have no handler. They may only shrink. For the lobby there is no such list: see LobbyWalk.
/// </summary>
public class SilenceTests
{
    // Answered by servers that are given their users' data; ours know the players from the match's description.
    static readonly string[] awaitedJobs = [nameof(MasterJobGetSyncedUserGameData)];

    static readonly string[] awaitedEvents = [];

    readonly SortedSet<string> jobs = [], events = [], seconds = [];

    void Listen(LogEntry entry)
    {
        if (entry.Tag == MasterJobManager.Unanswered) jobs.Add(entry.Text);
        if (entry.Tag.StartsWith("Second ", StringComparison.Ordinal)) seconds.Add(entry.Text);
        if (entry.Tag == MasterBroadcast.Unheard) events.Add(entry.Text);
    }

    [Fact]
    public void EveryJobAndEventIsHandled()
    {
        for (var evening = 1; evening <= 2; evening++)
        {
            var table = new Table(7, seed: 30 + evening, plays: true, listen: Listen);
            foreach (var phone in table.Phones)
            {
                phone.Process.FramesASecond = 15;
                phone.Process.Run(() => phone.Process.Scenes.Kept.Add(new SceneObject("Guest") { Components = [new RegularPlayer { Patience = (1, 6) }] }));
            }
            var me = table.Phones[0].Process;
            me.Run(() => me.The<Screen>());
            var over = false;
            me.Run(() => MasterBroadcast.SubscripBroadcast(this, (PostGameProcessEvent _) => { over = true; }));
            table.JoinAll();
            Assert.True(table.Clock.Until(() => over, 4 * 3600));
            table.Phones[0].Join();
            table.Clock.Run(2);
            Assert.Empty(table.Errors);
        }
        Assert.Empty(seconds);
        Compare(awaitedJobs, jobs);
        Compare(awaitedEvents, events);
    }

    static void Compare(string[] awaited, SortedSet<string> silent)
    {
        string[] wrong =
        [
            .. silent.Except(awaited).Select(static name => $"Nobody answers or hears {name}."),
            .. awaited.Except(silent).Select(static name => $"{name} is awaited no longer: take it off the list."),
        ];
        Assert.True(wrong.Length == 0, string.Join('\n', wrong));
    }
}
