namespace Tarnwick.Match.Systems;

/// <summary>A vote on whom the Mafia shoots.</summary>
public abstract class MafiaVote(string name, string mark) : MarkingAction(name, mark)
{
    /// <summary>Weight of the vote.</summary>
    public int VoteValue { get; set; }

    protected override bool IsForTheMafia => true;

    public override async Task Execute(IEntity executor, IEntity target, ActionHolder chosen)
    {
        await Unmark(executor, target);
        await MasterJobManager.DoJob(new MasterJobAddVoteOnPlayer(chosen.Room.RoomNumber, target.EntityId, VoteValue, chosen.Room.RoomKey));
    }
}

/// <summary>The vote of the Mafia's leader.</summary>
public sealed class ActionShot : MafiaVote
{
    public ActionShot(string name) : base(name, StatusEffectsData.SHOT) => VoteValue = 6;
}

/// <summary>The vote of another member of the Mafia. Several can choose the same target.</summary>
public sealed class ActionShotTarget : MafiaVote
{
    public ActionShotTarget(string name) : base(name, StatusEffectsData.SHOT_TARGET) => VoteValue = 1;

    protected override bool CanShare => true;

    protected override BaseStatusEffect Mark(IEntity executor) =>
        new StatusEffectStackable(executor.ControllerId, StatusEffectsData.SHOT_TARGET, StatusEffectsData.GROUP_TYPE_ENDTIMER);
}

/// <summary>Keeps a citizen from acting tonight, but nobody two nights in a row.</summary>
public sealed class ActionHostage(string name) : MarkingAction(name, StatusEffectsData.SILENCED)
{
    (string Id, int Day) last = ("", int.MinValue);

    public override async Task<string[]> GetForbiddenTargets() => await Day() - (long)last.Day <= 1 ? [last.Id] : [];

    public override async Task Execute(IEntity executor, IEntity target, ActionHolder chosen)
    {
        last = (target.ControllerId, await Day());
        await Unmark(executor, target);
        var role = await RoleOf(target);
        if (role.Character.characterName is not (CharacterNames.Detective or CharacterNames.Doctor or CharacterNames.Commando or CharacterNames.Gunslinger))
            return;
        await Score(executor, ScoresData.HOSTAGE_NAME, target);
        // A guarded player isn't told that he was a target.
        if (!Marks(target).HaveStatusEffect(StatusEffectsData.GUARDED))
            await MasterJobManager.DoJob(new MasterJobAddAttributeToWorker(role.EntityId, AttributesData.ATTRIBUTE_SILENCE, 1, 1));
    }
}

/// <summary>Offers a citizen to change sides. The Mafia can't shoot in that night.</summary>
public sealed class ActionNegotiate(string name) : MarkingAction(name, StatusEffectsData.NEGOTIATED, StatusEffectsData.GROUP_TYPE_STATECHANGED)
{
    protected override bool IsForTheMafia => true;

    public override async Task Execute(IEntity executor, IEntity target, ActionHolder chosen)
    {
        // Withdrawn and refunded, because another negotiation has taken place tonight.
        if ((await MasterJobManager.DoJob(new MasterJobGetActionFromActionList(Name, target.ControllerId))).Action != chosen) return;
        if (await IsChosen(ActionsData.MAFIA_SHOT_ACTION_NAME))
        {
            await MasterJobManager.DoJob(new MasterJobIncreaseAtrribute(executor.EntityId, AttributesData.ATTRIBUTE_AMO, 1));
            await MasterJobManager.DoJob(new MasterJobCreateCustomPopupForSpecificPlayer(
                executor.ControllerId, "مافیا شلیک کرد و معامله‌ات حساب نشد؛ برای شبی دیگر نگهش دار."));
            return;
        }
        if ((await MasterJobManager.DoJob(new MasterJobGetCharactersFromCharacterSetup())).OffersCanBeRefused) await Ask(executor, target);
        else await Negotiation.With(executor.ControllerId, target.ControllerId);
        await Unmark(executor, target);
    }

    /// <summary>Sends the offer, which can be accepted until morning. The target holds the request himself, so that it doesn't reveal who made it.</summary>
    static async Task Ask(IEntity executor, IEntity target)
    {
        await MasterJobManager.DoJob(new MasterJobSetPlayerRequest(target.EntityId, PlayerRequestsData.PLAYER_REQUEST_NEGOTIATE,
            executor.ControllerId, target.ControllerId, SyncInfo.Only(target.ControllerId), []));
        // The Mafia's shot is given up even if he refuses.
        await MasterJobManager.DoJob(new MasterJobRemoveMafiasActions());
    }
}

/// <summary>Guesses a player's role. If the guess is right he dies, and the doctor can't save him. If the Mafia shoots instead, the guess is dropped.</summary>
public sealed class ActionNato(string name) : MarkingAction(name, StatusEffectsData.MAFIA_NATO)
{
    protected override bool IsForTheMafia => true;
    protected override bool CanShare => true;

    public override async Task<bool> Takes(string subAction) => (await MasterWorkerIndicator.GetIndicatorList(Name)).Contains(subAction);

    public override async Task Execute(IEntity executor, IEntity target, ActionHolder chosen)
    {
        if (await IsChosen(ActionsData.MAFIA_SHOT_ACTION_NAME))
        {
            await MasterJobManager.DoJob(new MasterJobIncreaseAtrribute(executor.EntityId, AttributesData.ATTRIBUTE_AMO, 1));
            await MasterJobManager.DoJob(new MasterJobCreateCustomPopupForSpecificPlayer(
                executor.ControllerId, "مافیا شلیک کرد و حدست حساب نشد؛ برای شبی دیگر نگهش دار."));
            return;
        }
        var role = await RoleOf(target);
        var guessed = chosen.SubAction == "GunSlinger" ? $"{CharacterNames.Gunslinger}" : chosen.SubAction;
        if ($"{role.Character.characterName}" != guessed) return;
        // A guess doesn't count for a commando without a bullet or a guardian without his guard.
        var needed = role.Character.characterName switch
        {
            CharacterNames.Commando => AttributesData.ATTRIBUTE_AMO,
            CharacterNames.Guardian => AttributesData.ATTRIBUTE_GUARDIAN_ARMOR,
            _ => null,
        };
        if (needed is not null && role.FindWorker<WorkerAttribute>()?.HaveAttribute(needed, 1) != true) return;
        Hurt(target);
        await Score(executor, ScoresData.NATO_NAME, target);
    }
}
