namespace Tarnwick.Match.Systems;

/// <summary>An event of one of the match's systems. Listens from the trigger's start until it is disabled.</summary>
public abstract class SystemEvent<TSystem, TNews> : ScriptEvent where TSystem : MasterWorkerAsync where TNews : IMasterWorkerArgs
{
    Signal<TNews>? source;

    protected abstract Signal<TNews> Source(TSystem system);

    /// <summary>Sets the trigger's self and target; returns false to ignore the event.</summary>
    protected abstract bool Take(TNews news);

    protected override void OnStart() => (source = MatchSystem.Find<TSystem>() is { } system ? Source(system) : null)?.Add(Hear);

    protected override void OnDisable()
    {
        source?.Remove(Hear);
        source = null;
    }

    void Hear(TNews news)
    {
        if (Take(news)) Execute();
    }
}

/// <summary>A player dies. He is the target, and his figure is still there.</summary>
public sealed class EventOnBeforePlayerDie : SystemEvent<MasterWorkerDie, DieEvent>
{
    protected override Signal<DieEvent> Source(MasterWorkerDie deaths) => deaths.onBeforeDieEvent;
    protected override bool Take(DieEvent death) => (Args.Target = death.Entity.TargetObject) is not null;
}

/// <summary>A player has died; he is the target.</summary>
public sealed class EventOnPlayerDie : SystemEvent<MasterWorkerDie, DieEvent>
{
    protected override Signal<DieEvent> Source(MasterWorkerDie deaths) => deaths.onDieEvent;
    protected override bool Take(DieEvent death) => (Args.Target = death.Entity.TargetObject) is not null;
}

/// <summary>A player has come, gone or returned. Stores the number of players first, with the dead.</summary>
public sealed class EventPlayersChanged : SystemEvent<MasterWorkerPlayers, PlayersChangedEvent>
{
    public Setter<double>? m_SetInGamePlayerCount { get; init; }
    protected override Signal<PlayersChangedEvent> Source(MasterWorkerPlayers players) => players.onPlayersChangedEvent;

    protected override bool Take(PlayersChangedEvent change)
    {
        if (change.PlayerGroups.TryGetValue(PlayerTypeEnum.InGame, out var players)) m_SetInGamePlayerCount?.Set(players.Length, Args);
        return true;
    }
}

/// <summary>A player has got a role. The role's entity is self and target.</summary>
public sealed class EventOnChangeCharacter : SystemEvent<MasterWorkerCharacters, CharacterCreatedEvent>
{
    protected override Signal<CharacterCreatedEvent> Source(MasterWorkerCharacters characters) => characters.onCharacterCreatedEvent;
    protected override bool Take(CharacterCreatedEvent news) => (Args.Self = Args.Target = news.Character.TargetObject) is not null;
}

/// <summary>An entity has got a buff. Its copy is the target.</summary>
public class EventOnBuffAddedToEntity(Getter<string> id) : SystemEvent<MasterWorkerBuff, EventBuffAdded>
{
    protected sealed override Signal<EventBuffAdded> Source(MasterWorkerBuff buffs) => buffs.eventBuffAdded;
    protected virtual string Of(Buff buff) => buff.Id;

    protected sealed override bool Take(EventBuffAdded added)
    {
        if (Of(added.Buff.Buff) != id.Get(Args)) return false;
        (Args.Self, Args.Target) = (added.Entity.TargetObject, added.Buff.Buff.Object);
        return true;
    }
}

/// <summary>An entity has got any buff of a type. Its copy is the target.</summary>
public sealed class EventOnBuffAddedToEntityByBuffTypeReference(Getter<string> type) : EventOnBuffAddedToEntity(type)
{
    protected override string Of(Buff buff) => buff.Type.Get(Args);
}

/// <summary>A script asks for what follows from the use of an ability. The entity's copy of it is the target.</summary>
public sealed class EventOnAbilityTriggerCalled(Getter<string> id) : SystemEvent<MasterWorkerAbility, EventAbilityTriggerCall>
{
    protected override Signal<EventAbilityTriggerCall> Source(MasterWorkerAbility abilities) => abilities.eventAbilityTriggerCall;

    protected override bool Take(EventAbilityTriggerCall call)
    {
        if (call.RuntimeAbility.Id != id.Get(Args)) return false;
        (Args.Self, Args.Target) = (call.Entity.TargetObject, call.RuntimeAbility.Ability.Object);
        return true;
    }
}

/// <summary>An entity's stat was set. The entity is self.</summary>
public sealed class EventOnEntityStatChanged(Getter<SceneObject?> entity, Getter<string> id) : SystemEvent<MasterWorkerStat, EventStatChangedValue>
{
    protected override Signal<EventStatChangedValue> Source(MasterWorkerStat stats) => stats.eventStatChangedValue;

    protected override bool Take(EventStatChangedValue change)
    {
        if (change.Stat.Id != id.Get(Args) || entity.Get(Args) != change.Entity.TargetObject) return false;
        Args.Self = change.Entity.TargetObject;
        return true;
    }
}

// Variables.

/// <summary>A list has changed in any way.</summary>
public sealed class OnReferencedLocalListVariableChanged(Getter<ListVariables?> list) : ScriptEvent
{
    ListVariables? watched;

    protected override void OnAwake() => Args.Self = Trigger.Object;
    protected override void OnEnable() => (watched = list.Get(new(Trigger.Object)))?.Changed.Add(Hear);
    protected override void OnDisable() => watched?.Changed.Remove(Hear);
    void Hear((ListChange, int) change) => Execute();
}

/// <summary>A variable was set, even to the value that it had.</summary>
public sealed class OnReferencedLocalNameVariableChanged(Getter<NameVariables?> names, string name) : ScriptEvent
{
    NameVariables? watched;

    protected override void OnAwake() => Args.Self = Trigger.Object;
    protected override void OnEnable() => (watched = names.Get(new(Trigger.Object)))?.Changed.Add(Hear);
    protected override void OnDisable() => watched?.Changed.Remove(Hear);

    void Hear(string changed)
    {
        if (changed == name) Execute();
    }
}
