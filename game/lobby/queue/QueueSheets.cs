namespace Tarnwick.Lobby;

/// <summary>Comes up from the foot of the screen, with something to read and what to do about it.</summary>
public abstract class QueueSheet : View
{
    protected QueueSheet(string name, string title, params Widget[] things) : base(name)
    {
        (Anchor, Style, Transition) = (Anchor.Fill, Panels.Curtain, Transition.Rise);
        Children =
        [
            new Column
            {
                Anchor = Anchor.AcrossBottom, Inset = new(0, 0, 0, -64), MaxSize = LobbyLooks.Readable, Style = Panels.Sheet, Spacing = 28,
                Children = [new Label(title) { Style = Styles.Heading, Side = TextSide.Centre }, .. things],
            },
        ];
    }
}

/// <summary>Tells who can't pay for a table what he lacks, and where there is more.</summary>
public sealed class NotEnoughGoldView : QueueSheet
{
    readonly Label text;
    public readonly Button buttonStore, buttonClose;

    public NotEnoughGoldView() : this(
        new() { Style = Styles.Body, Side = TextSide.Centre },
        new("برویم بازارچه") { Name = "Store", Style = Buttons.Primary, Icon = "icons/coin", Grow = 1 },
        new("باشد برای بعد") { Name = "Close gold", Style = Buttons.Quiet, Grow = 1 })
    {
    }

    NotEnoughGoldView(Label text, Button store, Button close) : base(
        "Not enough gold", "سکه‌ات به این میز نمی‌رسد", text, new Row { Spacing = 20, Across = Across.Stretch, Children = [store, close] }) =>
        (this.text, buttonStore, buttonClose) = (text, store, close);

    public void Tell(int gold, int price) => text.Text = $"یک جا سر میز {price} سکه است و تو {gold} تا داری.";
}

/// <summary>Explains what the lights are that misconduct lights.</summary>
public sealed class WarningLightsView : QueueSheet
{
    const int Lights = 3;

    readonly Column steps;
    readonly Label violations, impact;
    public readonly Button buttonClose;
    public readonly UiContentWarningLight[] uiContentWarningLights;

    public WarningLightsView() : this(
        [.. Enumerable.Range(0, Lights).Select(static _ => new UiContentWarningLight())], new() { Style = Panels.Well, Spacing = 16 },
        new() { Style = Styles.Body, Side = TextSide.Centre }, new() { Style = Styles.Small, Side = TextSide.Centre },
        new("فهمیدم") { Name = "Close lights", Style = Buttons.Primary })
    {
    }

    WarningLightsView(UiContentWarningLight[] lights, Column steps, Label violations, Label impact, Button close) : base(
        "Warning lights", "چراغ‌های هشدار", new Row { Along = Along.Centre, Spacing = 28, Children = lights }, violations, steps, impact, close) =>
        (uiContentWarningLights, this.steps, this.violations, this.impact, buttonClose) = (lights, steps, violations, impact, close);

    public void Tell(WarningLightInfo? rules)
    {
        foreach (var old in steps.Children.ToArray()) old.DestroyNow();
        foreach (var step in rules?.StepsText ?? []) steps.Add(new Label(step.StepText) { Style = Styles.Body });
        steps.Active = rules is { StepsText.Length: > 0 };
        (violations.Text, impact.Text) = (rules?.ViolationsText ?? "هر بدرفتاری سر میز یکی را روشن می‌کند؛ پر که شد، مدتی بیرون می‌مانی.", rules?.ImpactText ?? "");
    }
}

public sealed class UiContentWarningLight : Panel
{
    readonly Image imageLight = new("icons/warning") { Size = new(88), Tint = Palette.PomegranateLight };

    public UiContentWarningLight()
    {
        (Size, Style) = (new(120), new() { Fill = Palette.SurfaceSunken, Border = new(Palette.Border, 2), Radius = 99 });
        Children = [imageLight];
    }

    public bool LightOn { get => imageLight.Active; set => imageLight.Active = value; }
}
