namespace Tarnwick.Backend;

/// <summary>Name of the member in a reply or form, if it differs. Dots lead into objects; an empty name stands for the whole reply.</summary>
[AttributeUsage(AttributeTargets.Parameter | AttributeTargets.Field)]
sealed class KeyAttribute(string key) : Attribute
{
    public string Key => key;
}

/// <summary>A flag that the backend writes as the number 1. Others are written as words.</summary>
[AttributeUsage(AttributeTargets.Parameter | AttributeTargets.Field)]
sealed class OneAttribute : Attribute;
