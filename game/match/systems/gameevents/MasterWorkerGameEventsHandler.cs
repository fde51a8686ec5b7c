namespace Tarnwick.Match.Systems;

public enum EventTag { Negotiate }

public sealed record EventMessage(EventTag eventTag, string title, string message);

/// <summary>Handles what follows for everybody when a gun was fired or the Mafia has negotiated.</summary>
public sealed class MasterWorkerGameEventsHandler : MasterWorkerNetworkAsync
{
    /// <summary>Seconds for the last words of a player who was shot.</summary>
    public float gunShotLastWordTime { get; init; } = 20;

    /// <summary>Announcements by event. Events without a text aren't announced.</summary>
    public IReadOnlyList<EventMessage> eventMessages { get; init; } = [new(EventTag.Negotiate, "مذاکره", "امشب صدای شلیک نیامد؛ مافیا سر میز مذاکره نشست.")];

    public override Task ServerActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobGunShotEventOccurs shot) =>
        {
            if (shot.RealAmo) Hit(shot).Detach(this);
        });
        MasterJobManager.SubscriptJob<MasterJobNegotiateEventOccurs>(this, async _ => await Negotiated());
        return Task.CompletedTask;
    }

    async Task Hit(MasterJobGunShotEventOccurs shot)
    {
        await MasterJobManager.DoJob(new MasterJobAddToInterruptList(
            shot.TargetEntityId, shot.TargetControllerId, Pace.Of(gunShotLastWordTime), InterruptType.LastWord, (_, target) => Leave(target).Detach(this)));
        var number = await GunShots.Count() + 1;
        await Remember(InGameDataData.REAL_GUN_SHOT_USED_COUNT, number);
        await Remember($"{InGameDataData.REAL_GUN_SHOT_EXECUTOR_ID}{number}", shot.ExecutorControllerId);
        await Remember($"{InGameDataData.REAL_GUN_SHOT_TARGET_ID}{number}", shot.TargetControllerId);
        await Remember($"{InGameDataData.REAL_GUN_SHOT_USED_TURN}{number}", (await MasterJobManager.DoJob(new MasterJobGetDayNumber())).DayNumber);
    }

    static Task Remember(string key, DynamicVariable value) => MasterJobManager.DoJob(new MasterJobAddInGameData(key, value));

    /// <summary>Called when the last words are over.</summary>
    static async Task Leave(string target)
    {
        if ((await MasterJobManager.DoJob(new MasterJobGetPlayer(target))).Player is not { } player) return;
        if (!await Elimination.UseGuard(player, isShot: true))
        {
            var side = await player.Team() == TeamNames.Citizen ? "<color=green>شهروند</color>" : "<color=red>مافیا</color>";
            await Elimination.Remove(player, $"بازیکن {Markup.Escape(player.DisplayName)} از تیم {side} از بازی خارج شد");
            if ((await MasterJobManager.DoJob(new MasterJobCheckIfGameEnded())).GameEnded)
                await MasterJobManager.DoJob(new MasterJobBreakTurning(TurnTag.Speaking));
        }
        // Unfreezes everybody at once: a player who stayed frozen would be known to hold no gun.
        await MasterJobManager.DoJob(new MasterJobRemoveAllByGroupStatusEffect(StatusEffectsData.GROUP_TYPE_ENDINTERRUPT));
    }

    /// <summary>Each negotiation, also one without success, takes the place of that night's shot.</summary>
    async Task Negotiated()
    {
        if ((await MasterJobManager.DoJob(new MasterJobGetInGameData(InGameDataData.NEGOTIATED))).Value is not { boolValue: true }) return;
        await MasterJobManager.DoJob(new MasterJobSetDetail(GameDetailsTag.Negotiate));
        if (eventMessages.FirstOrDefault(static told => told.eventTag == EventTag.Negotiate) is var (_, title, message))
            await MasterJobManager.DoJob(new MasterJobCreateCustomPopup(message, title));
        foreach (var role in (await MasterJobManager.DoJob(new MasterJobGetAllCharacterEntities(TeamNames.Mafia))).Characters)
            await MasterJobManager.DoJob(new MasterJobSetAbilityActivation(role.ControllerId, Activation: false, HandShow: false));
        await MasterJobManager.DoJob(new MasterJobRemoveMafiasActions());
    }
}
