namespace Tarnwick.Match.Client;

/// <summary>Shows who falls asleep and wakes up, as far as the player may know. While he has nothing to do, it shows how the night goes on.</summary>
/// <param name="lids">Covers the room while the player is asleep.</param>
/// <param name="table">Texts around the table, which are darkened too.</param>
/// <param name="abilities">Set in scripted matches, where scripts decide who sleeps and everybody acts at the same time.</param>
public sealed class MasterWorkerNightHud(
    NightPanel panel, Image lids, Panel table, MasterWorkerPlayersHud players, MasterWorkerActionManagerHud actions, MasterWorkerAbilityHud? abilities)
    : MasterWorkerAsync, IMasterWorkerOwnerId
{
    const double BlinkTime = .4;

    static readonly string[] firstNight = ["icons/mask", "icons/sun"], otherNights = ["icons/mask", "icons/house", "icons/sun"],
        scriptedNights = ["icons/moon", "icons/sun"];

    /// <summary>Players who are awake at the same time as the player, and himself.</summary>
    readonly HashSet<string> awake = [];
    Routine? fallingAsleep;
    bool isNight, isFirst, isAsked, isNeeded;

    /// <summary>Whether everybody acts at the same time: in scripted matches, and in nights of a single turn.</summary>
    bool isOneTurn;

    /// <summary>Whose turn it is: 0 for the Mafia, 1 for the city, -1 before both.</summary>
    int turn = -1;
    float left;

    /// <summary>The player has got something to do by night.</summary>
    public readonly Signal onNeeded = new();

    public string OwnerId { get; set; } = "";

    bool IsAwake => awake.Contains(OwnerId) || isAsked || CanActNow;
    bool CanActNow => abilities?.IsOpen == true || actions.ActionsHud.Any(static hud => hud is { IsActive: true, IsOfTheNight: true });

    bool CanActLater => !isFirst && !isOneTurn && turn < 1 && actions.ActionsHud.Any(static hud => hud.Action.Info.Time == ActionTime.TurnOfTheCity);

    public override Task ActiveMasterWorker()
    {
        panel.Active = false;
        lids.Opacity = 0;
        MasterBroadcast.SubscripBroadcast(this, (GoNightSuccessEvent night) =>
        {
            isNight = true;
            isAsked = false;
            isFirst = night.NightCount <= 1;
            turn = abilities is null ? -1 : 0;
            return Show();
        });
        MasterBroadcast.SubscripBroadcast(this, (GoDaySuccessEvent _) =>
        {
            isNight = false;
            return Show();
        });
        MasterBroadcast.SubscripBroadcast(this, (StateMachineChangeStateEvent match) =>
        {
            awake.Clear();
            isOneTurn = abilities is not null || match.CurrentStateName == nameof(ListenForActions);
            if (match.CurrentStateName is "FirstNight" || ActionTime.TurnOfTheMafia.Allows(match.CurrentStateName)) turn = 0;
            else if (ActionTime.TurnOfTheCity.Allows(match.CurrentStateName)) turn = 1;
            return Show();
        });
        // Players announced during the Mafia's turn are awake. At other times the message only reminds a returning player.
        MasterBroadcast.SubscripBroadcast(this, (AnnouncedPlayerRoleEvent told) =>
        {
            if (turn == 0) awake.UnionWith(told.Roles.Keys);
            return Show();
        });
        // A restarted phone has its role's first actions for a moment, until it is told which of them are lost.
        MasterBroadcast.SubscripBroadcast(this, (OnActionRemovedFromPlayerEvent told) =>
        {
            if (told.Entity.ControllerId == OwnerId) awake.Remove(OwnerId);
            return Show();
        });
        MasterBroadcast.SubscripBroadcast(this, (SetPlayerRequestEvent told) => Ask(told.Entity.ControllerId, told.Request is NegotiateRequest));
        MasterBroadcast.SubscripBroadcast(this, (AcceptRequestEvent told) => Ask(told.ControllerId, false));
        MasterBroadcast.SubscripBroadcast(this, (TimerChangedEvent time) =>
        {
            left = time.Timer;
            if (isNight && turn >= 0 && time.FullTime > 0) panel.road.Share = 1 - time.Timer / time.FullTime;
            return UpdateTexts();
        });
        // Some actions only become possible during his turn, after he was told that he has nothing to do.
        MasterBroadcast.SubscripBroadcast(this, (ActionHudEnabledEvent told) =>
        {
            if (told.Action.IsOfTheNight) onNeeded.Raise();
        });
        actions.onActionsSynced.Add(() => Show().Detach(this));
        abilities?.onOpenChanged.Add(() => Show().Detach(this));
        return Task.CompletedTask;
    }

    /// <summary>A player who gets an offer by night wakes up.</summary>
    Task Ask(string id, bool offers)
    {
        if (id != OwnerId || offers == isAsked) return Task.CompletedTask;
        isAsked = offers;
        return Show();
    }

    Task Show()
    {
        if (isNight && CanActNow) awake.Add(OwnerId);
        var wasNeeded = isNeeded;
        isNeeded = isNight && (isAsked || CanActNow);
        if (isNeeded && !wasNeeded) onNeeded.Raise();
        var sleeps = isNight && players.TakesPart && !IsAwake;
        lids.FadeTo(sleeps ? 1 : 0, BlinkTime);
        table.FadeTo(sleeps ? .3f : 1, BlinkTime);
        // Moderators need the room for their own buttons.
        panel.Active = isNight && !CanActNow && !actions.ActionsHud.Any(static hud => hud.IsOfModerators);
        var stops =
            abilities is not null ? scriptedNights
            : isOneTurn || isFirst ? firstNight
            : otherNights;
        panel.road.Show(stops, turn);
        fallingAsleep?.Stop();
        fallingAsleep = Run(Sleep);
        return UpdateTexts();
    }

    /// <summary>Opens eyes at once, and closes them one after another.</summary>
    async Task Sleep(Routine me)
    {
        foreach (var seat in players.Seats.ToArray())
        {
            var sleeps = isNight && !seat.IsDead && !awake.Contains(seat.Player.ConnectionId);
            if (sleeps && abilities is not null) continue;
            if (seat.Player.Entity.FindWorker<WorkerSleep>() is not { } worker || worker.IsPlayerSleep == sleeps) continue;
            worker.SetSleep(sleeps, []);
            if (sleeps) await me.Seconds(.06);
        }
    }

    async Task UpdateTexts()
    {
        if (!panel.Active) return;
        var rest = left + (turn == 0 && !isFirst && !isOneTurn ? await TurnTime() : 0);
        var time =
            turn < 0 ? ""
            : rest < 1 ? "؛ دارد صبح می‌شود"
            : $"؛ تا صبح {rest:0} ثانیه";
        if (!players.TakesPart) panel.SetTexts($"شهر خواب است{time}", "");
        else if (isAsked) panel.SetTexts("مافیا تو را می‌خواهد!", "سکه‌ی بالای سرت را بزنی، با آن‌هایی؛ نزنی، یعنی نه.");
        else if (IsAwake)
            panel.SetTexts(
                awake.Count(id => id != OwnerId) switch { 0 => "بیداری!", 1 => "بیداری! این یار توست", _ => "بیداری! این‌ها یارانت هستند" },
                awake.IsSubsetOf([OwnerId]) ? "امشب کسی با تو بیدار نیست." : "آرام حرف بزنید؛ شهر نمی‌شنود.");
        else panel.SetTexts($"خوابی{time}", CanActLater ? "نوبتت که برسد، بیدار می‌شوی." : "فعلاً کاری نداری؛ راحت بخواب.");
    }

    /// <summary>Seconds of each turn of the night in this match.</summary>
    static async Task<int> TurnTime() =>
        (await MasterJobManager.DoJob(new MasterJobGetCharactersFromCharacterSetup())).Settings.NighPhaseTime is >= 5 and var told ? told : 20;
}
