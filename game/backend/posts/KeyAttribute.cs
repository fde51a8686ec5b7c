namespace Tarnwick.Backend;

/// <summary>
/// The key of a member in a reply or form, where it isn't the member's own name. Dots lead into objects; an empty key is the whole.
/// </summary>
[AttributeUsage(AttributeTargets.Parameter | AttributeTargets.Field)]
sealed class KeyAttribute(string key) : Attribute
{
    public string Key => key;
}

/// <summary>A flag that the backend writes as the number 1. The others it writes as a word.</summary>
[AttributeUsage(AttributeTargets.Parameter | AttributeTargets.Field)]
sealed class OneAttribute : Attribute;
