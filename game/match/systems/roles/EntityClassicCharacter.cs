using static Tarnwick.Match.Systems.ActionsCountData;
using static Tarnwick.Match.Systems.AttributesData;
using static Tarnwick.Backend.CharacterNames;

namespace Tarnwick.Match.Systems;

/// <summary>A role whose abilities are code, not data.</summary>
public sealed class EntityClassicCharacter(BaseAttribute[] attributes) : EntityBaseCharacter
{
    protected override void SetupWorkers()
    {
        base.SetupWorkers();
        Workers = [.. Workers, new WorkerAttribute(this, attributes)];
    }

    /// <summary>What a role begins with; null for one that is no classic role.</summary>
    public static async Task<BaseAttribute[]?> StartingAttributes(CharacterNames role) => role switch
    {
        Dun => [Full(ATTRIBUTE_ENERGY), Full(ATTRIBUTE_GODFATHER_SHIELD)],
        MafiaSimple => [Full(ATTRIBUTE_ENERGY), new(ATTRIBUTE_VISIBLE_FOR_DETECTIVE, 0, 1)],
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

    static Task<int> Heals() => GetCharacterActionSelfUseMaxCount(Doctor, "Doctor Health");
    static Task<int> GuardsNow() => GetCharacterActionCurrentCount(Guardian, "Guardian Guard");
    static Task<int> MostGuards() => GetCharacterActionMaxCount(Guardian, "Guardian Guard");
}
