using System.Globalization;

namespace Tarnwick.Lobby;

/// <summary>A condition that ends a limit once it is met.</summary>
public abstract class BaseLimitCondition(LimitConditionInfo told, string icon)
{
    protected int currentValue = told.CurrentValue, targetValue = told.TargetValue;

    public string GetName => told.Name;
    public string GetIcon => icon;

    public abstract string GetContent();

    /// <summary>Counts one step. Time counts by itself.</summary>
    public virtual string CountUp() => GetContent();

    public abstract bool Completed { get; }

    /// <summary>Adds the same kind of condition from another report.</summary>
    public abstract void Merge(BaseLimitCondition other);
}

/// <summary>A limit that ends after some hours.</summary>
public sealed class TimeLimitCondition : BaseLimitCondition
{
    Date timeLeft;

    public TimeLimitCondition(LimitConditionInfo told, string icon, Date now) : base(told, icon) =>
        timeLeft = currentValue >= targetValue ? default : told.CreatedAt.AddHour(targetValue) - now;

    /// <summary>Time left until the limit ends.</summary>
    public Date RemainingTime => timeLeft.LessThanAppRunTime ? default : timeLeft.CurrentRemaining();

    /// <summary>Share of the time that is left, from 1 to 0.</summary>
    public float Share => Math.Clamp(RemainingTime.TotalSeconds / (targetValue * 3600f), 0, 1);

    public Date GetRemainingValue() => RemainingTime;
    public override string GetContent() => $"{RemainingTime}";
    public override bool Completed => RemainingTime.IsNegative;

    public override void Merge(BaseLimitCondition other)
    {
        if (other is not TimeLimitCondition { Completed: false } longer) return;
        (timeLeft, targetValue) = Completed ? (longer.RemainingTime, longer.targetValue) : (RemainingTime + longer.RemainingTime, targetValue + longer.targetValue);
    }
}

/// <summary>A limit that ends after some won matches.</summary>
public sealed class CountLimitCondition(LimitConditionInfo told, string icon) : BaseLimitCondition(told, icon)
{
    public override string GetContent() => string.Create(CultureInfo.InvariantCulture, $"{(Completed ? targetValue : currentValue)}/{targetValue}");
    public override bool Completed => currentValue >= targetValue;
    public int GetRemainingValue() => targetValue - currentValue;
    public void AddTargetValue(int more) => targetValue += more;

    public override string CountUp()
    {
        currentValue++;
        return GetContent();
    }

    public override void Merge(BaseLimitCondition other)
    {
        if (other is CountLimitCondition more) AddTargetValue(more.GetRemainingValue());
    }
}

/// <summary>A limit, which may result from several reports. The first one decides its reason and type.</summary>
public sealed class LimitsData(int reasonId, string name, string type)
{
    public const string Forever = "Forever", Temporary = "Temporary";

    readonly List<BaseLimitCondition> limitConditions = [];
    bool finished;

    public int ReasonId => reasonId;
    public string Name => name;
    public string Type => type;

    /// <summary>The limit's conditions, one of each kind.</summary>
    public IReadOnlyList<BaseLimitCondition> Conditions => limitConditions;
    public BaseLimitCondition[] GetConditions(string condition) => [.. limitConditions.Where(one => one.GetName == condition)];

    /// <summary>The backend's time when it sent the limit's first report.</summary>
    public Date? Now { get; private set; }

    public void SetNowTime(Date now)
    {
        if (Now is not { } first || now.CompareTo(first) < 0) Now = now;
    }

    /// <summary>Adds a condition; true if it was merged with an existing one of the same kind.</summary>
    public bool AddCondition(BaseLimitCondition condition)
    {
        var known = limitConditions.Find(other => other.GetName == condition.GetName);
        if (known is null) limitConditions.Add(condition);
        else known.Merge(condition);
        return known is not null;
    }

    /// <summary>Whether the limit has ended. Once true, it stays so.</summary>
    public bool Finished => finished |= type != Forever && limitConditions.TrueForAll(static condition => condition.Completed);

    public Date GetMaxTimeLimit => limitConditions.OfType<TimeLimitCondition>().FirstOrDefault()?.RemainingTime ?? default;
}
