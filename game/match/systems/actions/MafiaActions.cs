namespace Tarnwick.Match.Systems;

/// <summary>A voice in the Mafia's choice of its victim.</summary>
public abstract class MafiaVote(string name, string mark) : MarkingAction(name, mark)
{
    /// <summary>How much it counts beside the others'.</summary>
    public int VoteValue { get; set; }

    protected override bool IsForTheMafia => true;

    public override async Task Execute(IEntity executor, IEntity target, ActionHolder chosen)
    {
        await Unmark(executor, target);
        await MasterJobManager.DoJob(new MasterJobAddVoteOnPlayer(chosen.Room.RoomNumber, target.EntityId, VoteValue, chosen.Room.RoomKey));
    }
}

/// <summary>The leader's own shot.</summary>
public sealed class ActionShot : MafiaVote
{
    public ActionShot(string name) : base(name, StatusEffectsData.SHOT) => VoteValue = 6;
}

/// <summary>What the others of the Mafia say. Several can agree.</summary>
public sealed class ActionShotTarget : MafiaVote
{
    public ActionShotTarget(string name) : base(name, StatusEffectsData.SHOT_TARGET) => VoteValue = 1;

    protected override bool CanShare => true;

    protected override BaseStatusEffect Mark(IEntity executor) =>
        new StatusEffectStackable(executor.ControllerId, StatusEffectsData.SHOT_TARGET, StatusEffectsData.GROUP_TYPE_ENDTIMER);
}

/// <summary>Keeps one of the city from acting tonight. Nobody can be taken two nights in a row.</summary>
public sealed class ActionHostage(string name) : MarkingAction(name, StatusEffectsData.SILENCED)
{
    (string Id, int Day) last = ("", int.MinValue);

    public override async Task<string[]> Spared() => await Day() - (long)last.Day <= 1 ? [last.Id] : [];

    public override async Task Execute(IEntity executor, IEntity target, ActionHolder chosen)
    {
        last = (target.ControllerId, await Day());
        await Unmark(executor, target);
        var role = await RoleOf(target);
        if (role.Character.characterName is not (CharacterNames.Detective or CharacterNames.Doctor or CharacterNames.Commando or CharacterNames.Gunslinger))
            return;
        await Score(executor, ScoresData.HOSTAGE_NAME, target);
        // A guarded one never hears that anybody came for him.
        if (!Marks(target).HaveStatusEffect(StatusEffectsData.GUARDED))
            await MasterJobManager.DoJob(new MasterJobAddAttributeToWorker(role.EntityId, AttributesData.ATTRIBUTE_SILENCE, 1, 1));
    }
}

/// <summary>Offers one of the city to change sides, in place of the shot.</summary>
public sealed class ActionNegotiate(string name) : MarkingAction(name, StatusEffectsData.NEGOTIATED, StatusEffectsData.GROUP_TYPE_STATECHANGED)
{
    protected override bool IsForTheMafia => true;

    public override async Task Execute(IEntity executor, IEntity target, ActionHolder chosen)
    {
        if (await IsChosen(ActionsData.MAFIA_SHOT_ACTION_NAME))
        {
            await MasterJobManager.DoJob(new MasterJobIncreaseAtrribute(executor.EntityId, AttributesData.ATTRIBUTE_AMO, 1));
            return;
        }
        if ((await MasterJobManager.DoJob(new MasterJobGetCharactersFromCharacterSetup())).OffersCanBeRefused) await Ask(executor, target);
        else await Negotiation.With(executor.ControllerId, target.ControllerId);
        await Unmark(executor, target);
    }

    /// <summary>He has until the morning to answer. The offer is held by himself: it doesn't say from whom it comes.</summary>
    static async Task Ask(IEntity executor, IEntity target)
    {
        await MasterJobManager.DoJob(new MasterJobSetPlayerRequest(target.EntityId, PlayerRequestsData.PLAYER_REQUEST_NEGOTIATE,
            executor.ControllerId, target.ControllerId, SyncInfo.Only(target.ControllerId), []));
        // The offer takes the place of the shot, whatever he says to it.
        await MasterJobManager.DoJob(new MasterJobRemoveMafiasActions());
    }
}

/// <summary>Guesses somebody's role: if it is right he is gone, and no doctor helps. The shot makes it void.</summary>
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
            return;
        }
        var role = await RoleOf(target);
        var guessed = chosen.SubAction == "GunSlinger" ? $"{CharacterNames.Gunslinger}" : chosen.SubAction;
        if ($"{role.Character.characterName}" != guessed) return;
        // Who has nothing left to lose is no prize.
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
