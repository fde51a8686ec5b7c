/*
 * Connects status effects with the rest of the match. OnSetup turns messages from the server into
 * calls on the WorkerStatusEffect of the entity they name, and ties match events to the effect
 * groups that they end. The callbacks below it set or remove marks for votes, speaking turns, lost
 * connections and broken armor. The gesture methods check a player's request first and then hand
 * it to the master worker, which applies the rules about whose turn it is. Votes, gestures and
 * several other marks share the group UntilTimerEnds, so OnTimerEnd clears them together.
 */
namespace Tarnwick.Match.Systems;

/// <summary>
/// Takes effects from the server on a phone. On the server, marks players for what happens, and ends groups of effects when their time comes.
/// </summary>
public sealed class MasterWorkerLinkStatusEffect : MasterWorkerLink<MasterWorkerStatusEffect>
{
    const string UntilTimerEnds = StatusEffectsData.GROUP_TYPE_ENDTIMER;

    /// <summary>Longest time in seconds that a player's gesture can last.</summary>
    const float LongestGesture = 25;

    protected override void OnSetup()
    {
        // Add messages carry no audience, except those for stack owners, so the phone files the
        // effect under Everybody.
        Receive<MessageAddStatusEffect>((worker, told) => worker.AddStatusEffect(Plain(told), SyncInfo.Everybody));
        Receive<MessageRemoveStatusEffect>((worker, told) => worker.RemoveStatusEffect(Plain(told), told.Audiences));
        Receive<MessageAddStatusEffectDurable>((worker, told) => worker.AddDurableStatusEffect(Lasting(told), SyncInfo.Everybody));
        Receive<MessageRemoveStatusEffectDurable>((worker, told) => worker.RemoveDurableStatusEffect(Lasting(told)));
        Receive<MessageAddStatusEffectStackable>((worker, told) => worker.AddStackableStatusEffect(Counted(told), SyncInfo.Everybody));
        Receive<MessageRemoveStatusEffectStackable>((worker, told) => worker.RemoveStackableStatusEffect(Counted(told)));
        Receive<MessageAddStatusEffectStackOwner>((worker, told) =>
        {
            // Adds the owners one by one, ApplierId first. With ApplierId a and Appliers a and b,
            // the calls are for a and then b, because Distinct drops the second a.
            foreach (var applier in told.Appliers.Prepend(told.ApplierId).Distinct())
                worker.AddStatusEffectStackOwner(new(applier, told.StatusName, told.StatusGroup), new(told.SyncTarget, told.TargetIds));
        });
        // This message travels without its group, so a fixed one is passed here instead of
        // told.StatusGroup.
        Receive<MessageRemoveStatusEffectStackOwner>((worker, told) =>
            worker.RemoveStatusEffectStackOwner(new(told.ApplierId, told.StatusName, "Normal"), new(told.SyncTarget, told.TargetIds)));

        // These four are registered before the server check, so phones end the groups by
        // themselves too.
        EndsAt<StateMachineChangeStateEvent>(static _ => StatusEffectsData.GROUP_TYPE_STATECHANGED);
        EndsAt<GoNightSuccessEvent>(static _ => StatusEffectsData.GROUP_TYPE_STARTNIGHT);
        EndsAt<OnEndNightEvent>(static _ => StatusEffectsData.GROUP_TYPE_ENDNIGHT);
        EndsAt<GoDaySuccessEvent>(static _ => StatusEffectsData.GROUP_TYPE_STARTDAY);
        // Phones can't tell an interruption from a regular speech.
        if (!Worker.IsServer) return;
        // An interruption ends only its own group, so effects that last until the next regular
        // speaking turn survive it.
        EndsAt<TurnSpeakPlayerStartEvent>(static turn =>
            turn.Interrupt ? StatusEffectsData.GROUP_TYPE_STARTINTERUPT : StatusEffectsData.GROUP_TYPE_STARTSPEAKTURN);
        EndsAt<TurnSpeakPlayerEndEvent>(static turn =>
            turn.Interrupt ? StatusEffectsData.GROUP_TYPE_ENDINTERRUPT : StatusEffectsData.GROUP_TYPE_ENDSPEAKTURN);
    }

    /// <summary>
    /// Finds the entity's effects before acting; a message for an entity that has none here is
    /// dropped.
    /// </summary>
    void Receive<T>(Action<WorkerStatusEffect, T> act) where T : MessageStatusEffect, new() =>
        MessageManager.SubscribeReusable<T>(this, message =>
        {
            if (Worker.Of(message.EntityId) is { } worker) act(worker, message);
        });

    /// <summary>
    /// The group is worked out from each event as it arrives, because for speaking turns it depends
    /// on the event's content.
    /// </summary>
    void EndsAt<T>(Func<T, string> group) where T : IMasterWorkerArgs =>
        MasterBroadcast.SubscripBroadcast(this, (T told) => { Worker.RemoveAllStatusEffectsByGroup(group(told)); });

    static BaseStatusEffect Plain(MessageStatusEffect told) => new(told.ApplierId, told.StatusName, told.StatusGroup);
    static StatusEffectDurable Lasting(MessageStatusEffectDurable told) => new(told.ApplierId, told.StatusName, told.Duration, told.StatusGroup);
    static StatusEffectStackable Counted(MessageStatusEffectStackable told) =>
        new(told.ApplierId, told.StatusName, told.StatusGroup) { Count = told.Count };

    /// <summary>
    /// Ends votes, gestures, and disconnect and armor marks at once, since all of them are created
    /// with this group.
    /// </summary>
    public void OnTimerEnd(TimerEndsEvent told) => Worker.RemoveAllStatusEffectsByGroup(UntilTimerEnds);

    public void OnVoteChangedCallback(VoteChangedEvent told)
    {
        // A null vote takes the mark away again; any other value sets it, whoever the vote is for.
        if (told.Vote is not null) MarkVoter(told.Entity);
        else Worker.Of(told.Entity.EntityId)?.RemoveAllStatusEffectByName(StatusEffectsData.VOTE);
    }

    public void OnStatusQueryVoteChangedCallback(StatusQueryVoterListChangedEvent told)
    {
        // Only the last voter in the list is marked: with a and b it is b. An empty list doesn't
        // match the pattern and marks nobody.
        if (told.Voters is [.., var newest]) Mark().Detach(this);

        async Task Mark()
        {
            // The list holds only an id, so the player has to be looked up first. If there is no
            // such player, no mark is set.
            if ((await MasterJobManager.DoJob(new MasterJobGetPlayer(newest))).Player is { } player) MarkVoter(player.Entity);
        }
    }

    public void OnStatusQueryVoteEndedCallback(StatusQueryEndEvent told) => Worker.RemoveStatusEffectsForAllPlayer(StatusEffectsData.VOTE);

    /// <summary>
    /// The voter is both the bearer and the applier of the mark. It goes when the vote is
    /// withdrawn, when the query ends or when the timer ends, whichever comes first.
    /// </summary>
    void MarkVoter(IEntity voter) => Worker.Of(voter.EntityId)?.AddStatusEffect(
        new(voter.ControllerId, StatusEffectsData.VOTE, UntilTimerEnds), SyncInfo.Everybody);

    // On the match server.

    /// <summary>Removes the marks that the previous speaker gave.</summary>
    public void OnSpeakTurnChangesCallback(TurnSpeakPlayerStartEvent told)
    {
        // Phones stop here and learn of these removals from the server's messages.
        if (!Worker.IsServer) return;
        Worker.RemoveStatusEffectsForAllPlayer(StatusEffectsData.TARGET);
        Worker.RemoveStatusEffectsForAllPlayer(StatusEffectsData.COVER);
    }

    /// <summary>By day, marks players who have lost their connection, and removes all marks of the dead.</summary>
    public void OnPlayerStatsChangedCallback(PlayerStatsChangedEvent told)
    {
        if (Worker.IsServer) Mark().Detach(this);

        async Task Mark()
        {
            // This check comes before both cases, so a death reported at night doesn't clear the
            // marks at that moment.
            if ((await MasterJobManager.DoJob(new MasterJobIsNight())).IsNight) return;
            // A missing "Alive" counts as 1 and a missing "DC" as 0, so stats with neither of them
            // change nothing.
            var alive = told.Stats.GetValueOrDefault("Alive", 1) == 1;
            if (!alive) Worker.Of(told.Entity.EntityId)?.RemoveAllStatusEffects();
            else if (told.Stats.GetValueOrDefault("DC") == 1)
                Worker.Of(told.Entity.EntityId)?.AddDurableStatusEffect(
                    new(told.Entity.ControllerId, StatusEffectsData.DISCONNECT, 4.9f, UntilTimerEnds), SyncInfo.Everybody);
        }
    }

    public void AttributeChangedCallback(AttributeChangedEvent told)
    {
        // Reacts only when this one attribute is below 1: a drop from 2 to 1 does nothing, a drop
        // from 1 to 0 sets the mark.
        if (Worker.IsServer && told is { AttributeName: "ArmoredArmor", Current: < 1 }) Mark().Detach(this);

        async Task Mark()
        {
            // The event's entity serves only to find the player by controller id; the mark goes to
            // the entity id of the player found.
            if ((await MasterJobManager.DoJob(new MasterJobGetPlayer(told.Entity.ControllerId))).Player is { } player)
                Worker.Of(player.EntityId)?.AddDurableStatusEffect(
                    new(player.ConnectionId, StatusEffectsData.ARMOR_BREAK, 10, UntilTimerEnds), SyncInfo.Everybody);
        }
    }

    // Players' gestures.

    public Task AddGesture(Player player, CustomDynamicDataHandler data) => Add(player, data, Gesture(player, data));
    /// <summary>
    /// Differs from AddGesture only in building an effect with a duration; the checks in Add are
    /// the same.
    /// </summary>
    public Task AddLastingGesture(Player player, CustomDynamicDataHandler data) => Add(player, data, LastingGesture(player, data));

    public void RemoveGesture(Player player, CustomDynamicDataHandler data)
    {
        // Held returns null unless this player applied the gesture himself, so nobody can take
        // away another player's.
        if (Held(player, data) is { } worker) worker.RemoveStatusEffect(Gesture(player, data), []);
    }

    public void RemoveLastingGesture(Player player, CustomDynamicDataHandler data)
    {
        if (Held(player, data) is { } worker) worker.RemoveDurableStatusEffect(LastingGesture(player, data));
    }

    /// <summary>
    /// The applier is the sender's own connection, not a value from the data. Held and Show rely on
    /// this to tell whose gesture it is.
    /// </summary>
    static BaseStatusEffect Gesture(Player player, CustomDynamicDataHandler data) => new(player.ConnectionId, data.Text("Name"), UntilTimerEnds);

    /// <summary>
    /// A requested time of 10 stays 10 and 40 becomes 25. NaN also gives 25, because MinNumber
    /// prefers the number.
    /// </summary>
    static StatusEffectDurable LastingGesture(Player player, CustomDynamicDataHandler data) =>
        // An invalid time counts as the longest one.
        new(player.ConnectionId, data.Text("Name"), float.MinNumber(data.Float("Time"), LongestGesture), UntilTimerEnds);

    async Task Add(Player player, CustomDynamicDataHandler data, BaseStatusEffect gesture)
    {
        // The name comes from the player's data, so other effects, such as a vote mark, must be
        // stopped here.
        if (!Process.The<Gestures>().Contains(gesture)) return;
        var target = data.Int("EntityId");
        // Without "Self" the sender must be the named applier; with it he must be the target. A
        // request that fits neither is dropped without an answer.
        if (!data.Bool("Self") && data.Int("ApplierEntityId") == player.EntityId)
            await Worker.AddStatusEffectToPlayer(player.EntityId, target, gesture, SyncInfo.Of(data));
        else if (data.Bool("Self") && target == player.EntityId) await Worker.AddStatusEffectToSelf(target, gesture);
    }

    /// <summary>The target's effects, if the player's own gesture is among them.</summary>
    WorkerStatusEffect? Held(Player player, CustomDynamicDataHandler data) =>
        Process.The<Gestures>().Contains(Gesture(player, data)) && Worker.Of(data.Int("EntityId")) is { } worker
        && Array.Exists(worker.GetAllStatusEffect(), held => (held.StatusName, held.ApplierId) == (data.Text("Name"), player.ConnectionId))
            ? worker
            : null;
}
