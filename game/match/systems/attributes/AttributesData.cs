/*
 * Holds the keys by which WorkerAttribute finds an attribute; it compares them exactly, so case,
 * spaces and underscores count.
 */
namespace Tarnwick.Match.Systems;

/// <summary>Names of the attributes that the game's rules use.</summary>
public static class AttributesData
{
    public const string ATTRIBUTE_ENERGY = "Energy";
    public const string ATTRIBUTE_MANA = "Mana";
    public const string ATTRIBUTE_AMO = "Amo";
    public const string ATTRIBUTE_ARMORED_ARMOR = "ArmoredArmor";
    public const string ATTRIBUTE_GUARDIAN_ARMOR = "GuardianArmor";
    /// <summary>
    /// MasterWorkerLinkAttributeNetwork withholds news with this name from the owner, unless he is
    /// a living commando.
    /// </summary>
    public const string ATTRIBUTE_HEALTH = "Health";
    public const string ATTRIBUTE_GODFATHER_SHIELD = "GodFather Shield";
    public const string ATTRIBUTE_SELF_ACTION = "Self_Action";
    public const string ATTRIBUTE_VISIBLE_FOR_DETECTIVE = "Visible For Detective";
    public const string ATTRIBUTE_SILENCE = "Attribute Silence";
    public const string ATTRIBUTE_BULLET = "Bullet";
}
