using System.Globalization;

namespace Tarnwick.Lobby;

/// <summary>Popups that explain why something is closed to the player, and what would help.</summary>
public static class LimitPopups
{
    public static PopupGroup[] All() => [Access(), Show(new PopupGroupLimitFeature()), Show(new PopupGroupMiniShop())];

    /// <summary>Shows the conditions of a feature.</summary>
    public static PopupGroup Access() => Show(new PopupGroupAccessFeature());

    static PopupGroup Show(LimitPopupGroup group)
    {
        var view = new View($"{group.groupName}") { Anchor = Anchor.Fill, Style = Panels.Curtain, Transition = Transition.Pop, IgnoresEarlyTouches = true };
        view.Add(group);
        view.Add(new Column { Style = Panels.Popup, Size = new(920, 0), Spacing = 32, Children = [.. group.Content, group.buttons!] });
        return group;
    }
}

public abstract class LimitPopupGroup : PopupGroup
{
    protected LimitPopupGroup()
    {
        buttons = new Row { Spacing = 28 };
        buttonStyles = [Buttons.Primary, Buttons.Quiet];
    }

    public abstract IEnumerable<Widget> Content { get; }
    protected static Label Title(string text = "") => new(text) { Style = Styles.Title with { Size = 60 }, Side = TextSide.Centre };
    protected static Label Body() => new() { Style = Styles.Body, Side = TextSide.Centre };
}

/// <summary>Shows the conditions of a feature, and how far the player has met them.</summary>
public sealed class PopupGroupAccessFeature : LimitPopupGroup
{
    readonly Label title = Title(), body = Body(), feature = new() { Style = Styles.Caption, Side = TextSide.Centre };
    readonly Column parent = new() { Style = Panels.Well, Spacing = 16 };

    [System.Diagnostics.CodeAnalysis.SetsRequiredMembers]
    public PopupGroupAccessFeature() => (groupName, texts) = (PopupGroupName.Authorization, [title, body]);

    public override IEnumerable<Widget> Content => [title, feature, body, parent];

    protected override void OnEnabled()
    {
        if (CustomDynamicDataHandler is not { } data) return;
        feature.SetOriginalText(data.Text("FAFeature"));
        parent.DestroyChildren();
        var isLacking = false;
        for (var i = 0; i < data.Int("ConditionsCount"); i++)
        {
            var pass = data.Bool($"Pass{i}");
            parent.Add(new UiContentAccessListRequirement(data.Text($"FAName{i}"), data.Text($"CurrentValue{i}"), data.Text($"TargetValue{i}"), pass));
            isLacking |= !pass;
        }
        parent.Active = isLacking;
        // The backend doesn't tell all reasons.
        if (!isLacking) body.SetOriginalText("فعلاً برایت بسته است. کمی بعد دوباره بیا.");
    }
}

public sealed class UiContentAccessListRequirement : Row
{
    public UiContentAccessListRequirement(string name, string current, string target, bool pass)
    {
        Spacing = 20;
        Children =
        [
            new Image(pass ? "icons/check" : "icons/close") { Size = new(48), Tint = pass ? Palette.Success : Palette.PomegranateLight },
            new Label(name) { Style = Styles.Body, Grow = 1 },
            new Label(pass ? "" : HowFar(current, target)) { Style = Styles.Small with { Colour = Palette.PomegranateLight } },
        ];
    }

    /// <summary>Shows no "0 of 1", because the mark already says it.</summary>
    static string HowFar(string current, string target) =>
        !decimal.TryParse(current, CultureInfo.InvariantCulture, out _) || !decimal.TryParse(target, CultureInfo.InvariantCulture, out var number)
            ? $"{current}، نه {target}"
        : number > 1 ? $"{current} از {target}"
        : "";
}

/// <summary>Shows what a penalty forbids, why, and for how long. Closes by itself when it is over.</summary>
public sealed class PopupGroupLimitFeature : LimitPopupGroup
{
    readonly Label reasons = Body(), time = new() { Style = Styles.Counter with { Size = 72 }, Side = TextSide.Centre };
    readonly Label points = new() { Style = Styles.Small, Side = TextSide.Centre };
    readonly Image band = new() { Size = new(90) };
    Date remainingTime;

    [System.Diagnostics.CodeAnalysis.SetsRequiredMembers]
    public PopupGroupLimitFeature() => groupName = PopupGroupName.Limit;

    public override IEnumerable<Widget> Content => [Title("این برایت بسته است"), reasons, time, band, points];

    protected override void OnEnabled()
    {
        if (CustomDynamicDataHandler is not { } data) return;
        reasons.SetOriginalText(data.Text("Reasons") is { Length: > 0 } told ? $"دلیلش: {told}" : "");
        points.Text = $"امتیاز اخلاقت: {data.Int("BP")}";
        (points.Colour, band.Active) = (null, false);
        ShowBand(data.Int("BP")).Detach(this);
        if (!data.Bool("IsTemporary"))
        {
            time.Text = "برای همیشه";
            return;
        }
        remainingTime = new(data.Int("Year"), data.Int("Month"), data.Int("Day"), data.Int("Hour"), data.Int("Minute"), data.Int("Second"));
        Run(me => me.EachSecond(CountDown));
    }

    async Task ShowBand(int bp)
    {
        if ((await MasterJobManager.DoJob(new MasterJobGetBpRangeData(bp))).Data is not { } data)
        {
            Process.Log.Error("Cant found bpData!", $"{bp}");
            return;
        }
        points.Colour = data.color;
        band.Picture = data.icon;
        band.Tint = data.color;
        band.Active = true;
    }

    bool CountDown()
    {
        if (remainingTime.IsNegative)
        {
            PressBackground();
            return false;
        }
        time.Text = TimeLeft.Text(remainingTime);
        remainingTime = remainingTime.CountDown();
        return true;
    }
}
