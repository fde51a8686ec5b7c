namespace Tarnwick.Framework.Achievements;

/// <summary>An achievement's reward and its amount.</summary>
public sealed record AchievementReward(string reward, int value);

/// <summary>A goal that is reached step by step. The progress is lost when the program ends.</summary>
public sealed class BaseAchievementData : Asset
{
    public required string id { get; init; }
    public string description { get; init; } = "";
    public string rewardDescription { get; init; } = "";
    public required int maxPoints { get; init; }
    public AchievementReward[] rewards { get; init; } = [];

    public int CurPoints { get; private set; }
    public bool Claimed { get; private set; }
    public bool AchievementComplete => CurPoints >= maxPoints;

    /// <summary>Carries the achievement's id.</summary>
    public event Action<string>? Done;

    /// <summary>Carries the achievement's id, its points, and the points needed.</summary>
    public event Action<string, int, int>? Changed;

    /// <summary>Adds points; false if it was already complete.</summary>
    public bool AddPoints(int point)
    {
        if (AchievementComplete) return false;
        CurPoints = Math.Min(CurPoints + point, maxPoints);
        if (AchievementComplete) Done?.Invoke(id);
        else Changed?.Invoke(id, maxPoints, CurPoints);
        return true;
    }

    public void SetPoints(int point) => CurPoints = point;

    /// <summary>Claims the reward; false if that was done before.</summary>
    public bool Claim()
    {
        if (Claimed) return false;
        Claimed = true;
        return true;
    }
}

/// <summary>Achievements from the program's own data. There are none until they are loaded.</summary>
public static class AchievementsManager
{
    static Known Current => GameProcess.Current.The<Known>();

    public static bool Loaded => Current.Achievements is not null;

    public static void LoadAchievements() => Current.Achievements = [.. GameProcess.Current.The<Resources>().All<BaseAchievementData>()];

    public static void UnloadAchievements()
    {
        Current.Achievements = null;
        GameProcess.Current.The<Resources>().UnloadUnused();
    }

    public static BaseAchievementData[]? GetAchievements() => Current.Achievements;

    /// <summary>Copies of all achievements, without any progress.</summary>
    public static BaseAchievementData[]? GetCloneAchievements() => Current.Achievements?.Select(static one => new BaseAchievementData
    {
        id = one.id, description = one.description, rewardDescription = one.rewardDescription, maxPoints = one.maxPoints, rewards = one.rewards,
    }).ToArray();

    /// <param name="id">A part of the id is enough.</param>
    public static BaseAchievementData? GetAchievement(string id) => Current.Achievements?.FirstOrDefault(one => one.id.Contains(id, StringComparison.Ordinal));

    sealed class Known
    {
        public BaseAchievementData[]? Achievements { get; set; }
    }
}
