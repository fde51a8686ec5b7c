namespace Tarnwick.Framework;

/// <summary>Counts down an offer's time, and closes at its end.</summary>
public sealed class PopupGroupOffer : PopupGroup
{
    /// <summary>Index of the label for the time.</summary>
    const int Time = 2;

    protected override void OnEnabled()
    {
        if (CustomDynamicDataHandler is not { } data || texts.ElementAtOrDefault(Time) is not { } label) return;
        // Hours, minutes and seconds; the hours can exceed 24.
        var left = data.Text("ExpiredTime").Split(':').Aggregate(0, static (sum, part) => int.TryParse(part, out var number) ? sum * 60 + number : sum);
        if (left <= 0) return;
        label.Active = true;
        Run(async me =>
        {
            await me.EachSecond(() =>
            {
                label.Text = left >= 86400 ? $"تا {(left + 43200) / 86400} روز دیگر" : left >= 3600 ? $"{left / 3600}:{left / 60 % 60:00}:{left % 60:00}"
                    : $"{left / 60}:{left % 60:00}";
                return left-- > 0;
            });
            await MasterJobManager.DoJob(new MasterJobHidePopup(groupName));
        });
    }
}
