using System.Security.Cryptography;
using Tarnwick.Characters;

namespace Tarnwick.Services;

/// <summary>Who comes to this tea-house every day, and takes the seats that are left.</summary>
sealed class House(bool hasRegulars)
{
    readonly Lazy<IReadOnlyList<OutfitCustom>> people = new(static () => new AssetBundle(Content.Root).People, isThreadSafe: false);

    /// <summary>Whether they come at all.</summary>
    public bool HasRegulars => hasRegulars;

    /// <summary>A regular who isn't among those already there, and whose face no guest has.</summary>
    public Regular Invite(IEnumerable<Regular> present, IEnumerable<Guest> guests)
    {
        string[] faces = [.. guests.Select(static guest => guest.Data.Text("CharacterCustom"))];
        string[] free =
        [
            .. people.Value.Where(person => !Array.Exists(faces, face => face.Contains($"\"{person.id}\"", StringComparison.Ordinal)))
                .Select(static person => person.displayName).Except(present.Select(static regular => regular.DisplayName)),
        ];
        return new($"regular-{Guid.NewGuid():n}", RandomNumberGenerator.GetHexString(32, lowercase: true), free[GameProcess.Current.Random.Next(free.Length)]);
    }

    /// <summary>What one of them says on coming.</summary>
    public static string Greeting() =>
        DataFile.Read<string[]>("services/greetings") is { Length: > 0 } greetings ? greetings[GameProcess.Current.Random.Next(greetings.Length)] : "";

    /// <summary>The same deck for a match in which little time is lost.</summary>
    public static string InLocalTime(string deck) =>
        DataFile.Read<DeckInformation[]>("decks/Local") is [var quick, ..] ? (DeckInformation.Read(deck) with { Pace = quick.Pace }).Write() : deck;

    public string OutfitOf(Regular regular) => people.Value.First(person => person.displayName == regular.DisplayName).ToJson();
}
