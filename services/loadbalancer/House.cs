using System.Security.Cryptography;
using Tarnwick.Characters;

namespace Tarnwick.Services;

/// <summary>Who comes to this tea-house every day, and takes the seats that are left.</summary>
sealed class House
{
    readonly Lazy<string[]> names = new(static () => [.. new AssetBundle(Content.Root).People.Select(static person => person.displayName)], isThreadSafe: false);

    /// <summary>A regular who isn't among those already there.</summary>
    public Regular Invite(IEnumerable<Regular> present)
    {
        string[] free = [.. names.Value.Except(present.Select(static regular => regular.DisplayName))];
        return new($"regular-{Guid.NewGuid():n}", RandomNumberGenerator.GetHexString(32, lowercase: true), free[GameProcess.Current.Random.Next(free.Length)]);
    }
}
