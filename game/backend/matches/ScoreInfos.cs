using System.Runtime.InteropServices;

namespace Tarnwick.Backend;

/// <summary>One thing that a player earned or lost in a match.</summary>
public record BaseScore(
    string Name, [Optional, DefaultParameterValue(1)] int Count, int Score, [Optional, DefaultParameterValue(0)] int Gold, string Type,
    float Accuracy)
{
    /// <summary>On whom a role's action was used that earned it. Phones are not told.</summary>
    public string TargetControllerId { get; init; } = "";
}

/// <summary>How well a player judged the others on each day, from 0 to 1; by chance it would be 0.5, and -1 says that nothing is known.</summary>
public sealed record PlayerAccuracy(string Name, IReadOnlyDictionary<int, float> DaysAccuracy)
{
    public float AverageAccuracy => DaysAccuracy.Values.Where(static day => day >= 0).DefaultIfEmpty(0.5f).Average();
}

/// <summary>The accuracy behind a score, by the score's name and type.</summary>
public sealed record StatisticsData(string Name, string Tag, float Value);
