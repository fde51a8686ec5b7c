using System.Runtime.InteropServices;

namespace Tarnwick.Backend;

/// <summary>A line of a player's score in a match.</summary>
public record BaseScore(
    string Name, [Optional, DefaultParameterValue(1)] int Count, int Score, [Optional, DefaultParameterValue(0)] int Gold, string Type,
    float Accuracy)
{
    /// <summary>The target of the action that earned it. Phones aren't told.</summary>
    public string TargetControllerId { get; init; } = "";
}

/// <summary>A player's accuracy on each day, from 0 to 1: 0.5 is chance, -1 unknown.</summary>
public sealed record PlayerAccuracy(string Name, IReadOnlyDictionary<int, float> DaysAccuracy)
{
    public float AverageAccuracy => DaysAccuracy.Values.Where(static day => day >= 0).DefaultIfEmpty(0.5f).Average();
}

/// <summary>The accuracy behind a score, by the score's name and type.</summary>
public sealed record StatisticsData(string Name, string Tag, float Value);
