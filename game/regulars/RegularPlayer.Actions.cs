namespace Tarnwick.Regulars;

// How a regular uses the actions of his role.
public sealed partial class RegularPlayer
{
    /// <summary>How suspicious a player must be before a regular shoots at him. Shooting a citizen has a price.</summary>
    const int Sure = 95;

    static readonly string[] mafiasShots =
        [ActionsData.MAFIA_SHOT_ACTION_NAME, ActionsData.MAFIA_SHOT_TARGET_ACTION_NAME, ActionsData.MAFIA_SHOTLESS_TARGET_ACTION_NAME];

    static readonly string[] shots =
        [ActionsData.SNIPE_ACTION_NAME, ActionsData.CITITZEN_FAKEGUNSHOT_ACTION_NAME, ActionsData.CITITZEN_REALGUNSHOT_ACTION_NAME];

    /// <summary>Players at whom the Mafia has already shot. Those who are still alive must be protected.</summary>
    readonly List<string> shotAt = [];

    /// <summary>Whom a person in the Mafia wants to shoot tonight, and the regular's own target. Empty without one.</summary>
    string proposed = "", prey = "";

    bool holdsFire;

    void ListenToActions()
    {
        MasterBroadcast.SubscripBroadcast(this, (ActiveSpeakingHudsEvent huds) =>
        {
            if (huds.NextButton && huds.ControllerId == Me) HandOn().Detach(this);
        });
        MasterBroadcast.SubscripBroadcast(this, (ChangePlayerAbilityActivation may) =>
        {
            if (may.Activation && may.ControllerId == Me) Act().Detach(this);
        });
        MasterBroadcast.SubscripBroadcast(this, (ActionSelectEvent may) =>
        {
            if (may.CanExecute) ChooseTarget(may).Detach(this);
        });
        MasterBroadcast.SubscripBroadcast(this, (StatusEffectAddedEvent told) =>
        {
            // A mate guesses a role or buys a citizen. Players are marked by themselves with their own roles, which have the same names.
            if (told.Status.StatusName is StatusEffectsData.MAFIA_NATO or StatusEffectsData.NEGOTIATED && told.Status.ApplierId != told.Entity.ControllerId)
                Run(HoldFire);
        });
        MasterBroadcast.SubscripBroadcast(this, (StatusEffectStackableAddedEvent told) =>
        {
            // Regulars needn't follow each other: they choose the same target anyway.
            if (told.Status.StatusName != StatusEffectsData.SHOT_TARGET || Faces.IsRegular(told.Status.ApplierId)) return;
            proposed = told.Entity.ControllerId;
            Run(Follow);
        });
        MasterBroadcast.SubscripBroadcast(this, (GoNightSuccessEvent _) => { (proposed, prey, holdsFire) = ("", "", false); });
        MasterBroadcast.SubscripBroadcast(this, (StatusEffectStackOwnerAddedEvent told) =>
        {
            // The answer to the detective's inquiry.
            if (told.StatusEffect.StatusName is StatusEffectsData.INQUIRY_SUCCESS or StatusEffectsData.INQUIRY_FAILED)
                opinions.Find(told.Entity.ControllerId, told.StatusEffect.StatusName == StatusEffectsData.INQUIRY_SUCCESS);
            // The reporter has found the player whom the Mafia has bought.
            else if (told.StatusEffect.StatusName == StatusEffectsData.Report_SUCCESS) opinions.Find(told.Entity.ControllerId, isOfTheMafia: true);
        });
    }

    /// <summary>Ends his turn to speak, unless he uses an action in it.</summary>
    async Task HandOn()
    {
        if (await Act()) SendLater(CommandNames.GoNextPlayer);
        else await Send(CommandNames.GoNextPlayer);
    }

    /// <summary>Chooses one of the role's actions that are possible now; false if there is none.</summary>
    async Task<bool> Act()
    {
        if ((await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(Me))).Entity?.FindWorker<WorkerAction>() is not { } role) return false;
        var isSure = (await Living()).Any(player => player.ConnectionId != Me && opinions.Of(player.ConnectionId) > Sure);
        var usable = new List<string>();
        foreach (var action in role.ActionList)
            // This action needs a role to be guessed, and a regular has no idea.
            if (action is { Info.HasTarget: true, Name: not ActionsData.MAFIA_NATO_ACTION_NAME } && (isSure || !shots.Contains(action.Name))
                && await action.Info.Time.IsNow() && await role.WhyNot(action) is null) usable.Add(action.Name);
        if (usable.Count > 0) SendLater(CommandNames.ActionSelect, new CustomDynamicData("ActionName", Pick([.. usable])));
        return usable.Count > 0;
    }

    /// <summary>Withdraws the leader's shot, which would make a mate's choice void.</summary>
    async Task HoldFire(Routine me)
    {
        holdsFire = true;
        if ((await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(Me))).Entity is not { } role
            || role.FindWorker<WorkerAction>()?.FindAction(ActionsData.MAFIA_SHOT_ACTION_NAME) is null) return;
        await Send(CommandNames.RemoveAction, new CustomDynamicData("EntityId", role.EntityId));
        // He may just be choosing his target.
        await me.Seconds(Patience.Most + 1);
        await Send(CommandNames.RemoveAction, new CustomDynamicData("EntityId", role.EntityId));
    }

    /// <summary>Shoots at whom a person proposes, if he has already chosen another target.</summary>
    async Task Follow(Routine me)
    {
        // He may just be choosing.
        await me.Seconds(Patience.Most);
        if (holdsFire || prey.Length == 0 || prey == proposed
            || (await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(Me))).Entity is not { } role
            || role.FindWorker<WorkerAction>()?.ActionList.FirstOrDefault(static action => mafiasShots.Contains(action.Name)) is not { } shot) return;
        shotAt.Remove(prey);
        await Send(CommandNames.RemoveAction, new CustomDynamicData("EntityId", role.EntityId));
        await Send(CommandNames.ActionSelect, new CustomDynamicData("ActionName", shot.Name));
    }

    async Task ChooseTarget(ActionSelectEvent may)
    {
        if (await Self() is not { } self) return;
        var possible = Array.FindAll(await Living(), player => !may.IgnoreList.Contains(player.ConnectionId));
        if (possible.Length == 0) return;
        var target = Aim(may.ActionName, [.. possible.Select(static player => player.ConnectionId)], [Me, .. MatesOf(self)]);
        SendLater(CommandNames.AddAction,
            new("ActionName", may.ActionName), new("SubActionName", ""),
            new("TargetEntityId", Array.Find(possible, player => player.ConnectionId == target)!.EntityId));
    }

    string Aim(string action, string[] possible, string[] side)
    {
        string[] suspects = [.. opinions.Ranked(possible.Except(side).DefaultIfEmpty(possible[0]))];
        return action switch
        {
            _ when mafiasShots.Contains(action) => MafiaTarget(possible, side),
            ActionsData.INQUIRY_ACTION_NAME => suspects.FirstOrDefault(id => opinions.Found(id) is null) ?? suspects[0],
            ActionsData.COMMANDO_SHOT_ACTION_NAME or ActionsData.GUNSLINGER_GIVEFAKEGUN_ACTION_NAME => suspects[0],
            ActionsData.GUNSLINGER_GIVEREALGUN_ACTION_NAME => suspects[^1],
            _ => shots.Contains(action) ? suspects[0] : Pick(possible),
        };
    }

    /// <summary>
    /// The Mafia's target, the same for all regulars of the Mafia: whom a person among them proposes, a player who accuses one of them, or else a random one.
    /// </summary>
    string MafiaTarget(string[] possible, string[] side)
    {
        var city = NotShotAt([.. possible.Except(side).DefaultIfEmpty(possible[0])]);
        prey = possible.Contains(proposed) ? proposed : Foes(side).FirstOrDefault(city.Contains) ?? city.MinBy(Lot)!;
        shotAt.Add(prey);
        return prey;
    }

    /// <summary>Leaves out players at whom the Mafia has already shot. If that would leave nobody, it begins anew with all of them.</summary>
    string[] NotShotAt(string[] players)
    {
        if (!players.Except(shotAt).Any()) shotAt.Clear();
        return [.. players.Except(shotAt)];
    }

    /// <summary>Players who accuse one of the Mafia, in an order that differs each night.</summary>
    IEnumerable<string> Foes(string[] side) => opinions.AccusersOf(side).OrderBy(Lot);

    int Lot(string id) => Faces.Chance($"{night} prey {id}");
}
