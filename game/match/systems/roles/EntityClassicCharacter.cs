using static Tarnwick.Backend.CharacterNames;
using static Tarnwick.Match.Systems.ActionsCountData;
using static Tarnwick.Match.Systems.AttributesData;

namespace Tarnwick.Match.Systems;

/// <summary>A role whose abilities are code, not data.</summary>
public sealed class EntityClassicCharacter(BaseAttribute[] attributes) : EntityBaseCharacter
{
    protected override void SetupWorkers()
    {
        base.SetupWorkers();
        Workers = [.. Workers, new WorkerAttribute(this, attributes), new WorkerAction(this, StartingActions(Character.characterName))];
    }

    /// <summary>The role's actions from the start. The more a Mafia role's vote weighs, the later its player should die.</summary>
    static IEnumerable<BaseAction> StartingActions(CharacterNames role) => role switch
    {
        Dun => [Vote(ActionsData.MAFIA_SHOT_ACTION_NAME, 5)],
        MafiaSimple or Negotiated => [Vote(ActionsData.MAFIA_SHOT_TARGET_ACTION_NAME, 1)],
        MafiaShotless => [Vote(ActionsData.MAFIA_SHOTLESS_TARGET_ACTION_NAME, 1)],
        MafiaNegotiator => [Vote(ActionsData.MAFIA_SHOT_TARGET_ACTION_NAME, 3), Action(ActionsData.MAFIA_NEGOTIATE_ACTION_NAME)],
        MafiaNato => [Action(ActionsData.MAFIA_NATO_ACTION_NAME), Vote(ActionsData.MAFIA_SHOT_TARGET_ACTION_NAME, 1)],
        HostageTaker => [Action(ActionsData.MAFIA_HOSTAGE_ACTION_NAME)],
        Detective => [Action(ActionsData.INQUIRY_ACTION_NAME)],
        Doctor => [Action(ActionsData.DOCTOR_HEALTH_ACTION_NAME)],
        Guardian => [Action(ActionsData.GUARDIAN_GUARD_ACTION_NAME)],
        Sniper => [Action(ActionsData.SNIPE_ACTION_NAME)],
        Commando => [Action(ActionsData.COMMANDO_SHOT_ACTION_NAME)],
        Reporter => [Action(ActionsData.REPORT_ACTION_NAME)],
        Gunslinger => [Action(ActionsData.GUNSLINGER_GIVEFAKEGUN_ACTION_NAME), Action(ActionsData.GUNSLINGER_GIVEREALGUN_ACTION_NAME)],
        WatchMan or Ruling => ActionsData.GetActionsForAgents(level: 0).Select(Action),
        _ => [],
    };

    static BaseAction Action(string name) => ActionsData.CreateActionWithTag(name)!;

    static BaseAction Vote(string name, int weight)
    {
        var vote = (MafiaVote)Action(name);
        vote.VoteValue = weight;
        return vote;
    }

    /// <summary>The role's first attributes; null for a role that isn't classic.</summary>
    public static async Task<BaseAttribute[]?> StartingAttributes(CharacterNames role) => role switch
    {
        Dun => [Full(ATTRIBUTE_ENERGY), Full(ATTRIBUTE_GODFATHER_SHIELD)],
        MafiaSimple or Negotiated => [Full(ATTRIBUTE_ENERGY), new(ATTRIBUTE_VISIBLE_FOR_DETECTIVE, 0, 1)],
        MafiaNegotiator or MafiaNato => [Full(ATTRIBUTE_AMO), Full(ATTRIBUTE_ENERGY)],
        HostageTaker => [Full(ATTRIBUTE_ENERGY), Full(ATTRIBUTE_MANA)],
        MafiaShotless or Detective or Reporter => [Full(ATTRIBUTE_ENERGY)],
        Sniper or Commando => [Full(ATTRIBUTE_AMO)],
        Armored => [Full(ATTRIBUTE_ARMORED_ARMOR)],
        Gunslinger => [new(ATTRIBUTE_AMO, 0, 2), Full(ATTRIBUTE_ENERGY, 2), Full(ATTRIBUTE_SELF_ACTION)],
        Doctor => [Full(ATTRIBUTE_ENERGY, await Heals()), Full(ATTRIBUTE_SELF_ACTION, await Heals())],
        Guardian => [new(ATTRIBUTE_ENERGY, await GuardsNow(), await MostGuards()), Full(ATTRIBUTE_GUARDIAN_ARMOR)],
        < ___________ => [],
        _ => null,
    };

    static BaseAttribute Full(string name, float amount = 1) => new(name, amount, amount);

    static Task<int> Heals() => GetCharacterActionSelfUseMaxCount(Doctor, ActionsData.DOCTOR_HEALTH_ACTION_NAME);
    static Task<int> GuardsNow() => GetCharacterActionCurrentCount(Guardian, ActionsData.GUARDIAN_GUARD_ACTION_NAME);
    static Task<int> MostGuards() => GetCharacterActionMaxCount(Guardian, ActionsData.GUARDIAN_GUARD_ACTION_NAME);
}
