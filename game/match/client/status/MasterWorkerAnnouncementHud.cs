namespace Tarnwick.Match.Client;

/// <summary>Lets the narrator announce each part of the match, and who was chosen by a vote.</summary>
/// <param name="bar">Above the narrator, who doesn't repeat what it still shows.</param>
public sealed class MasterWorkerAnnouncementHud(MasterWorkerPlayersHud players, StatusBar bar) : MasterWorkerAsync, IMasterWorkerOwnerId
{
    /// <summary>Seconds to wait in case something else follows at once.</summary>
    const double Moment = .8;

    string[] defendants = [];
    Routine? waiting;
    VotingTag? vote;

    public string OwnerId { get; set; } = "";

    public override async Task ActiveMasterWorker()
    {
        MasterBroadcast.SubscripBroadcast(this, (GameStatusChangedEvent told) => { Announce(told.Tag, told.Message); });
        MasterBroadcast.SubscripBroadcast(this, (StatusMessageChangedEvent told) => { Announce(GameStatusTag.None, told.Message); });
        MasterBroadcast.SubscripBroadcast(this, (StartVotingEvent told) => { vote = told.Tag; });
        MasterBroadcast.SubscripBroadcast(this, (EndVotingEvent told) => { defendants = told.DefensePlayerControllerIds; });
        MasterBroadcast.SubscripBroadcast(this, async (StartTurningEvent round) =>
        {
            if (round is not { Tag: TurnTag.Speaking, Title: TurnTitle.LastWord }) return;
            vote = null;
            await Say("وصیت", round.StartControllId == OwnerId
                ? "شهر به رفتن تو رأی داد. آخرین حرف‌هایت را بزن."
                : $"شهر به رفتن {players.Named(round.StartControllId)} رأی داد. آخرین حرف‌هایش را بشنویم.");
        });
        // Scripted matches have other states, and tell this themselves.
        MasterBroadcast.SubscripBroadcast(this, async (StateMachineChangeStateEvent match) =>
        {
            var (title, text) = (vote, match.CurrentStateName, defendants) switch
            {
                (VotingTag.First, "EndDay", []) => ("کسی به دفاع نمی‌رود", "هیچ‌کس آن‌قدر رأی نیاورد."),
                (VotingTag.Second, "EndDefenseProcess", _) => ("کسی بیرون نمی‌رود", "شهر روی یک نفر به توافق نرسید."),
                _ => ("", ""),
            };
            if (title.Length == 0) return;
            vote = null;
            await Say(title, text);
        });
        var (tag, message) = await MasterJobManager.DoJob(new MasterJobGetCurrentGameSatus());
        Announce(tag, message);
    }

    /// <summary>Only texts that name a part of the match are announced. Others appear only at the head of the screen.</summary>
    void Announce(GameStatusTag tag, string message)
    {
        if (message is not { Length: > 0 }) return;
        var told = ExtLocalizeInCodeSetting.GetText(message);
        if (told.Split('\n', 2) is not [var title, var text]) return;
        waiting?.Stop();
        // The player who speaks his last words is known slightly later.
        if (tag == GameStatusTag.LastWord) return;
        waiting = Run(async me =>
        {
            await me.Seconds(Moment);
            if (tag == GameStatusTag.Defense && defendants.Length > 0) await Say(title, DefendantsText());
            else if (bar.Message != told) await Say(title, text);
        });
    }

    /// <summary>Names the players who have to defend themselves, in words for this phone's player.</summary>
    string DefendantsText()
    {
        var others = defendants.Where(id => id != OwnerId).Select(players.Named).ToArray();
        var names = Names.Of(others);
        return (defendants.Contains(OwnerId), others.Length) switch
        {
            (true, 0) => "تو باید از خودت دفاع کنی.",
            (true, _) => $"{Names.Of(["تو", .. others])} باید از خودتان دفاع کنید.",
            (false, 1) => $"{names} باید از خودش دفاع کند.",
            _ => $"{names} باید از خودشان دفاع کنند.",
        };
    }

    static async Task Say(string title, string text)
    {
        // A phone that returns after the end is still told the last state of the match.
        if ((await MasterJobManager.DoJob(new MasterJobGameIsOver())).GameIsOver) return;
        // Older announcements that still wait are out of date.
        await MasterJobManager.DoJob(new MasterJobRemoveQueuedPopups(static told => told.Popup == PopupGroupName.RulingMessageGlobal, AlsoShown: true));
        await MasterJobManager.DoJob(new MasterJobAddRulingMessage(
            true, title, text, true, true, false, [], PopupGroupName.RulingMessageGlobal));
    }
}
