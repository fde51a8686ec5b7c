namespace Tarnwick.Characters;

/// <summary>All that a player's looks depend on; the backend tells it beside his name.</summary>
/// <param name="Gender">As in his profile; whoever hasn't told it may be anybody.</param>
/// <param name="Outfit">As it is stored for him; empty until he has chosen one.</param>
public readonly record struct Likeness(string UniqId, string Gender, string? Outfit)
{
    /// <summary>The one of the house's people that he is under his clothes, always the same one; null while nobody knows them.</summary>
    public OutfitCustom? Person
    {
        get
        {
            var (id, gender) = (UniqId, Gender);
            if (MasterWorkerAssetBundle.GetAssetBundle()?.People.FirstOrDefault(person => id == $"regular-{person.id}") is { } regular) return regular;
            OutfitCustom[] people = [.. MasterWorkerAssetBundle.GetAssetBundle()?.People.Where(person => string.IsNullOrEmpty(gender) || person.gender == gender) ?? []];
            return people.Length == 0 ? null : people[(int)(MessageManager.WireId(UniqId) % (ulong)people.Length)];
        }
    }
}
