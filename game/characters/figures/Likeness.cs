namespace Tarnwick.Characters;

/// <summary>Everything that determines a player's looks. The backend sends it with his name.</summary>
/// <param name="Gender">From his profile; without it he can get any face.</param>
/// <param name="Outfit">His stored outfit; empty until he has chosen one.</param>
public readonly record struct Likeness(string UniqId, string Gender, string? Outfit)
{
    /// <summary>The character under the player's clothes, always the same for him; null until the bundle is loaded.</summary>
    public OutfitCustom? Person
    {
        get
        {
            var (id, gender) = (UniqId, Gender);
            var known = MasterWorkerAssetBundle.GetAssetBundle()?.People ?? [];
            if (known.FirstOrDefault(person => id == $"regular-{person.id}") is { } regular) return regular;
            OutfitCustom[] people = [.. known.Where(person => string.IsNullOrEmpty(gender) || person.gender == gender)];
            return people.Length == 0 ? null : people[(int)(MessageManager.WireId(UniqId) % (ulong)people.Length)];
        }
    }
}
