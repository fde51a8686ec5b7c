using System.Security.Cryptography;
using Tarnwick.Characters;

namespace Tarnwick.Services;

/// <summary>The regulars, who take free seats.</summary>
sealed class House(bool hasRegulars)
{
    readonly Lazy<IReadOnlyList<OutfitCustom>> people = new(static () => new AssetBundle(Content.Root).People, isThreadSafe: false);

    /// <summary>Whether regulars join at all.</summary>
    public bool HasRegulars => hasRegulars;

    /// <summary>A regular who isn't present yet, if possible one who looks like nobody there.</summary>
    public Regular Invite(IEnumerable<Regular> present, IEnumerable<Guest> guests)
    {
        string[] worn = [.. guests.Select(static guest => guest.Outfit)];
        OutfitCustom[] free = [.. people.Value.ExceptBy(present.Select(static regular => regular.DisplayName), static person => person.displayName)];
        OutfitCustom[] others = [.. free.Where(person => !Array.Exists(worn, outfit => outfit.Contains($"\"{person.id}\"", StringComparison.Ordinal)))];
        var chosen = others.Length > 0 ? others : free;
        return new($"regular-{Guid.NewGuid():n}", RandomNumberGenerator.GetHexString(32, lowercase: true),
            chosen[GameProcess.Current.Random.Next(chosen.Length)].displayName);
    }

    /// <summary>Whether a regular looks like a guest.</summary>
    public bool LookAlike(Regular regular, Guest guest) =>
        guest.Outfit.Contains($"\"{people.Value.First(person => person.displayName == regular.DisplayName).id}\"", StringComparison.Ordinal);

    /// <summary>A regular's greeting when he joins, which none of those before him has used; empty if there is none left.</summary>
    public static string Greeting(List<string> said)
    {
        string[] left = [.. (DataFile.Read<string[]>("services/greetings") ?? []).Except(said)];
        if (left.Length == 0) return "";
        said.Add(left[GameProcess.Current.Random.Next(left.Length)]);
        return said[^1];
    }

    /// <summary>The deck with the short times of a match against regulars only.</summary>
    public static string WithShortTimes(string deck) =>
        DataFile.Read<DeckInformation[]>("decks/Local") is [var quick, ..] ? (DeckInformation.Read(deck) with { Pace = quick.Pace }).Write() : deck;

    public string OutfitOf(Regular regular) => people.Value.First(person => person.displayName == regular.DisplayName).ToJson();
}
