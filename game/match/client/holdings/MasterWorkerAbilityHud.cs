namespace Tarnwick.Match.Client;

/// <summary>
/// Shows the player his scripted abilities and possible targets, and sends his choices to the match server. An ability is shown as used only after the server
/// has confirmed it.
/// </summary>
public sealed class MasterWorkerAbilityHud(AbilitiesPanel panel, MasterWorkerPlayersHud players)
    : MasterWorkerAsync, IEntityHandlerMasterWorker, IMasterWorkerOwnerId, IUpdated
{
    /// <summary>Seconds that a player needs to notice that he is awake, before he is asked to choose.</summary>
    const double Moment = .5;

    /// <summary>Seconds after which the server won't answer any more.</summary>
    const double AnswerTimeout = 3;

    readonly Dictionary<string, AbilityHudInfo> looks = DataFile.Read<Dictionary<string, AbilityHudInfo>>("abilities") ?? [];
    readonly Dictionary<string, AbilityIcon> abilitiesHud = [];
    AbilityIcon? selected, asked;
    bool isNight, isOffered;

    /// <summary>The ability that was offered without a touch, until the player touches one.</summary>
    AbilityIcon? untouched;

    /// <summary>An ability can't be used. Carries the popup message that explains why.</summary>
    public readonly Signal<(AbilityIcon Icon, string Message)> onRefused = new();

    /// <summary>The player chooses a target. Carries the message that explains the ability.</summary>
    public readonly Signal<(AbilityIcon Icon, string Message)> onExplained = new();

    /// <summary>The player has to choose one of these roles.</summary>
    public readonly Signal<(string[] Roles, Action<string> Choose)> onRoleAsked = new();

    /// <summary>The player has got something to do, or has nothing left to do.</summary>
    public readonly Signal onOpenChanged = new();

    public string OwnerId { get; set; } = "";

    /// <summary>Whether the abilities are shown.</summary>
    public bool IsOpen { get; private set; }

    IEnumerable<AbilityIcon> Icons => abilitiesHud.Values;

    public override Task ActiveMasterWorker()
    {
        panel.reset.Pressed = Reset;
        MasterBroadcast.SubscripBroadcast(this, (EventAbilityAdded told) => CreateAbilityContent(told.Entity, told.RuntimeAbility));
        MasterBroadcast.SubscripBroadcast(this, (EventAbilityRemoved told) => DestroyAbilityContent(told.RuntimeAbility.InstanceId));
        MasterBroadcast.SubscripBroadcast<EventAbilityUsed>(this, Used);
        MasterBroadcast.SubscripBroadcast(this, (GoNightSuccessEvent _) => Begin(night: true));
        MasterBroadcast.SubscripBroadcast(this, (GoDaySuccessEvent _) => Begin(night: false));
        // Marks on players disappear at the end of each countdown.
        MasterBroadcast.SubscripBroadcast(this, (TimerEndsEvent _) => UnSelect());
        return Task.CompletedTask;
    }

    void Begin(bool night)
    {
        (isNight, isOffered) = (night, false);
        UnSelect();
        foreach (var icon in Icons)
        {
            icon.Target = null;
            Place(icon);
        }
    }

    // Adding and removing abilities.

    public void AddEntity(IEntity entity)
    {
        if (!HaveWorker<WorkerAbility>(entity, out var worker)) return;
        foreach (var ability in worker.GetAll()) CreateAbilityContent(entity, ability);
    }

    public void RemoveEntity(IEntity entity) => DestroyAllContentForEntity(entity);

    void CreateAbilityContent(IEntity entity, RuntimeAbility held)
    {
        if (entity.ControllerId != OwnerId || abilitiesHud.ContainsKey(held.InstanceId)) return;
        if (!looks.TryGetValue(held.Id, out var look))
        {
            Process.Log.Warning("Ability", $"No icon or text is defined for {held.Id}.");
            look = new();
        }
        var point = held.Ability.point.Get(new(Object));
        if (!panel.slots.ContainsKey(point)) Process.Log.Warning("Ability", $"{held.Id} needs the place \"{point}\", which doesn't exist.");
        var icon = abilitiesHud[held.InstanceId] = new(entity, held, look);
        icon.Pressed = () => Press(icon);
        Place(icon);
    }

    /// <summary>By day the icon is among the player's other buttons, because seats cover the panel.</summary>
    void Place(AbilityIcon icon)
    {
        icon.IsAtHand = !isNight;
        var slot = isNight ? panel.slots.GetValueOrDefault(icon.Ability.point.Get(new(Object))) ?? panel.slots.Values.First() : panel.atHand;
        slot.Add(icon);
    }

    void DestroyAbilityContent(string instanceId)
    {
        if (!abilitiesHud.Remove(instanceId, out var icon)) return;
        DestroyIndicators(icon);
        icon.Destroy();
    }

    void DestroyAllContentForEntity(IEntity entity)
    {
        foreach (var icon in Icons.Where(icon => icon.Role == entity).ToArray()) DestroyAbilityContent(icon.Runtime.InstanceId);
    }

    /// <summary>Ends the choice of a target if the ability was removed.</summary>
    void DestroyIndicators(AbilityIcon icon)
    {
        if (icon == selected) UnSelect();
        if (icon == asked) asked = null;
    }

    // Showing what is possible now. Scripts can check anything, so there is no event for changes.

    void IUpdated.Update()
    {
        if (abilitiesHud.Count == 0 && !IsOpen) return;
        foreach (var icon in Icons)
        {
            var ability = icon.Ability;
            var state = StateOf(icon);
            // By day only usable abilities are shown.
            icon.Active = ability.conditionsInvisibility.Check(Args(icon)) && (isNight || state == AbilityState.Ready);
            icon.ShowState(state, state == AbilityState.Cooling ? (int)Math.Ceiling(icon.Runtime.Rest) : (int)(Left(icon) ?? 0));
        }
        if (selected is { State: not AbilityState.Ready }) UnSelect();
        var isOpen = Icons.Any(static icon => icon.Active);
        if (isOpen != IsOpen)
        {
            IsOpen = isOpen;
            onOpenChanged.Raise();
        }
        panel.Active = isOpen && isNight;
        if (!panel.Active) return;
        foreach (var slot in panel.slots.Values) slot.Active = slot.Children.Any(static icon => icon.Active);
        panel.reset.Active = Resettable.Any();
        panel.Text = Text();
        Offer();
    }

    static ScriptArgs Args(AbilityIcon icon) => new(icon.Role.TargetObject, icon.Ability.Object);

    AbilityState StateOf(AbilityIcon icon)
    {
        var ability = icon.Ability;
        if (Left(icon) <= 0) return AbilityState.Spent;
        // After one use, the others count as spent, not as too early.
        if (!ability.enablingCondition.Check(Args(icon)) || !ability.conditionUse.Check(Args(icon)))
            return Icons.Any(static other => other.Target is not null) ? AbilityState.Spent : AbilityState.Early;
        return
            !icon.Role.CheckUseAbilityConditionInEntityBuffConditionsOnly(ability, Args(icon)) ? AbilityState.Forbidden
            : icon.Runtime.Rest > 0 ? AbilityState.Cooling
            : AbilityState.Ready;
    }

    /// <summary>How often the ability can still be used; null if that isn't counted.</summary>
    static float? Left(AbilityIcon icon) =>
        icon.Ability.primaryStat is { } stat && icon.Role.FindWorker<WorkerStat>()?.Find(stat.Name) is { } held ? held.Value : null;

    string Text()
    {
        if (selected is not null) return selected.Info.question;
        var done = Icons.Where(static icon => icon.Target is not null).Select(icon => string.Format(null, icon.Info.chosen, players.Named(icon.Target!)));
        var ready = Icons.Count(static icon => icon.State == AbilityState.Ready);
        return string.Join('\n', done) is { Length: > 0 } text ? text
            // Using one of them uses up the night.
            : ready > 1 ? "بیداری! امشب فقط یک کار می‌توانی بکنی."
            : ready == 1 ? "بیداری! امشب چه می‌کنی؟"
            : Icons.All(static icon => icon.State == AbilityState.Spent) ? "کار امشبت را کرده‌ای."
            : "فعلاً کاری نداری.";
    }

    /// <summary>If the player has only one ability, asks him for its target at once, but only once a night.</summary>
    void Offer()
    {
        if (!isNight || isOffered || Icons.Where(static icon => icon.State == AbilityState.Ready).ToArray() is not [{ Ability.targetSelection: not null } only])
            return;
        isOffered = true;
        Run(async me =>
        {
            await me.Seconds(Moment);
            if (selected is not null || asked is not null || only is not { IsDestroyed: false, State: AbilityState.Ready }) return;
            untouched = only;
            Choose(only);
        });
    }

    // Using abilities.

    void Press(AbilityIcon icon)
    {
        // Waits for the server's answer, because most players can use only one of their abilities each night.
        if (asked is not null) return;
        var isUntouched = icon == untouched;
        untouched = null;
        if (icon == selected)
        {
            // He wants to use what has just opened by itself.
            if (!isUntouched) UnSelect();
        }
        else if (icon.State != AbilityState.Ready) onRefused.Raise((icon, WhyNot(icon)));
        else if (icon.Ability.targetSelection is null) Use(icon);
        else Choose(icon);
    }

    string WhyNot(AbilityIcon icon) => icon.State switch
    {
        AbilityState.Spent when Icons.Any(static other => other.Target is not null) => "Action Error Player HaveNotEnoughEnergyToSelectAction",
        AbilityState.Spent => "Ability Is Spent",
        AbilityState.Cooling => "Ability Is Cooling Down",
        AbilityState.Early => "Ability Is Early",
        _ => "Action Error Player HaveNotEnoughAttributesToSelectAction",
    };

    /// <summary>Lets the player choose all targets, first players and then roles, and uses the ability.</summary>
    void Choose(AbilityIcon icon, params CustomDynamicData[] chosen)
    {
        var choice = icon.Ability.targetSelection!;
        if (chosen.Length == choice.playerKeys.Count + choice.roleKeys.Count) Use(icon, chosen);
        else if (chosen.Length < choice.playerKeys.Count) Select(icon, chosen).Detach(this);
        else SelectRole(icon, chosen).Detach(this);
    }

    /// <summary>Lets the player choose a role as target.</summary>
    async Task SelectRole(AbilityIcon icon, CustomDynamicData[] chosen)
    {
        var (choice, setup) = (icon.Ability.targetSelection!, Process.Scenes.Find<MasterWorkerCharacterSetup>()!);
        if ((await MasterJobManager.DoJob(new MasterJobGetPlayer(OwnerId))).Player is not { } me) return;
        var roles = choice.AllowedAmong(setup, me, $"{((EntityBaseCharacter)icon.Role).Character.characterName}", icon.Ability);
        var key = choice.roleKeys[chosen.Length - choice.playerKeys.Count];
        onRoleAsked.Raise(([.. roles.Select(static role => $"{role.characterName}")], role => Choose(icon, [.. chosen, new(key, role)])));
    }

    /// <summary>Marks the players who can be chosen, by the same rule as the server's.</summary>
    async Task Select(AbilityIcon icon, params CustomDynamicData[] chosen)
    {
        UnSelect();
        var (ability, all) = (icon.Ability, (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(true))).Players ?? []);
        if (Array.Find(all, player => player.ConnectionId == OwnerId) is not { } me) return;
        var (key, open) = (ability.targetSelection!.playerKeys[chosen.Length], ability.targetSelection.AllowedAmong(all, me, ability).ToHashSet());
        if (open.Count == 0)
        {
            onRefused.Raise((icon, "Ability Has No Target"));
            return;
        }
        (selected, icon.IsSelected) = (icon, true);
        if (icon is { IsAtHand: true, Info.explanation: { Length: > 0 } message }) onExplained.Raise((icon, message));
        await MasterJobManager.DoJob(new MasterJobCreateTargets(
            [.. all.Where(player => !open.Contains(player)).Select(static player => player.ConnectionId)], target =>
                Choose(icon, [.. chosen, new(key, target.ControllerId)]))
        {
            Icon = new(ability.icon), Colour = icon.Info.color, AllPlayers = true, Dropped = Forget,
        });
    }

    void UnSelect()
    {
        if (selected is null) return;
        Forget();
        MasterJobManager.DoJob(new MasterJobDestroyTargets()).Detach(this);
    }

    void Forget()
    {
        if (selected is not null) selected.IsSelected = false;
        selected = null;
    }

    void Use(AbilityIcon icon, params CustomDynamicData[] targets)
    {
        UnSelect();
        asked = icon;
        Command(icon, WorkerAbility.Use, targets);
        Run(async me =>
        {
            await me.Seconds(AnswerTimeout);
            if (asked != icon) return;
            asked = null;
            // The night may have ended meanwhile.
            onRefused.Raise((icon, icon.State == AbilityState.Ready ? "Ability Was Not Used" : WhyNot(icon)));
        });
    }

    void Used(EventAbilityUsed told)
    {
        if (!abilitiesHud.TryGetValue(told.RuntimeAbility.InstanceId, out var icon)) return;
        if (asked == icon) asked = null;
        icon.Target = told.TargetId;
    }

    /// <summary>Used abilities that can be withdrawn.</summary>
    IEnumerable<AbilityIcon> Resettable => Icons.Where(static icon => icon.Target is not null
        && icon.Ability.canReset.Get(Args(icon)) && icon.Ability.conditionReset.Check(Args(icon)));

    void Reset()
    {
        foreach (var icon in Resettable.ToArray())
        {
            Command(icon, WorkerAbility.Reset);
            icon.Target = null;
        }
        isOffered = false;
    }

    static void Command(AbilityIcon icon, string command, params CustomDynamicData[] data) =>
        icon.Role.FindWorker<WorkerAbility>()!.CommandAbility(icon.Ability, command, data);
}
