namespace Tarnwick.Match.Client;

/// <summary>Lets the narrator announce each part of the match, and say in words whom a vote has hit.</summary>
/// <param name="bar">Stands above the narrator, who repeats nothing that is still to be read there.</param>
public sealed class MasterWorkerAnnouncementHud(MasterWorkerPlayersHud players, StatusBar bar) : MasterWorkerAsync, IMasterWorkerOwnerId
{
    /// <summary>Seconds after which it is known whether something else has taken the place of what began.</summary>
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
        MasterBroadcast.SubscripBroadcast(this, async (EndVotingEvent told) =>
        {
            defendants = told.DefensePlayerControllerIds;
            if (vote == VotingTag.First && defendants is []) await Say("کسی به دفاع نمی‌رود", "هیچ‌کس آن‌قدر رأی نیاورد.");
        });
        MasterBroadcast.SubscripBroadcast(this, async (StartTurningEvent round) =>
        {
            if (round is not { Tag: TurnTag.Speaking, Title: TurnTitle.LastWord }) return;
            vote = null;
            await Say("وصیت", round.StartControllId == OwnerId
                ? "شهر به رفتن تو رأی داد. آخرین حرف‌هایت را بزن."
                : $"شهر به رفتن {players.Named(round.StartControllId)} رأی داد. آخرین حرف‌هایش را بشنویم.");
        });
        MasterBroadcast.SubscripBroadcast(this, async (StateMachineChangeStateEvent match) =>
        {
            if (vote != VotingTag.Second || match.CurrentStateName != "EndDefenseProcess") return;
            vote = null;
            await Say("کسی بیرون نمی‌رود", "رأی‌ها برای بیرون کردن کسی کافی نبود.");
        });
        var (tag, message) = await MasterJobManager.DoJob(new MasterJobGetCurrentGameSatus());
        Announce(tag, message);
    }

    /// <summary>Only a text that names a part of the match is announced: what happens within one stands at the head of the screen.</summary>
    void Announce(GameStatusTag tag, string message)
    {
        if (message is not { Length: > 0 }) return;
        var told = ExtLocalizeInCodeSetting.GetText(message);
        if (told.Split('\n', 2) is not [var title, var text]) return;
        waiting?.Stop();
        // Who speaks his last word is known a moment later.
        if (tag == GameStatusTag.LastWord) return;
        waiting = Run(async me =>
        {
            await me.Seconds(Moment);
            if (tag == GameStatusTag.Defense && defendants.Length > 0) await Say(title, Summons());
            else if (bar.Message != told) await Say(title, text);
        });
    }

    /// <summary>Who must defend himself, as it is said to the player of this phone.</summary>
    string Summons()
    {
        var others = defendants.Where(id => id != OwnerId).Select(players.Named).ToArray();
        var names = Names.Of(others);
        return (defendants.Contains(OwnerId), others.Length) switch
        {
            (true, 0) => "تو باید از خودت دفاع کنی.",
            (true, _) => $"تو و {names} باید از خودتان دفاع کنید.",
            (false, 1) => $"{names} باید از خودش دفاع کند.",
            _ => $"{names} باید از خودشان دفاع کنند.",
        };
    }

    static async Task Say(string title, string text)
    {
        // What was announced before is no news any more.
        await MasterJobManager.DoJob(new MasterJobRemoveQueuedPopups(static told => told.Popup == PopupGroupName.RulingMessageGlobal, AlsoShown: true));
        await MasterJobManager.DoJob(new MasterJobAddRulingMessage(
            true, title, text, true, true, false, [], PopupGroupName.RulingMessageGlobal));
    }
}
