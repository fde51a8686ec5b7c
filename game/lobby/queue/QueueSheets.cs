namespace Tarnwick.Lobby;

/// <summary>Tells who can't pay for a table what he lacks, and where there is more.</summary>
public sealed class NotEnoughGoldView : LobbySheet
{
    readonly Label text;
    public readonly Button buttonStore, buttonClose;

    public NotEnoughGoldView() : this(
        Text(), new("کیسه‌ام را ببینم") { Name = "Store", Style = Buttons.Primary, Icon = "icons/coin", Grow = 1 },
        new("باشد برای بعد") { Name = "Close gold", Style = Buttons.Quiet, Grow = 1 })
    {
    }

    NotEnoughGoldView(Label text, Button store, Button close) : base(
        "Not enough gold", Title("سکه‌ات به این میز نمی‌رسد"), text, new Row { Spacing = 20, Across = Across.Stretch, Children = [store, close] }) =>
        (this.text, buttonStore, buttonClose, ClosedBy) = (text, store, close, close);

    public void Tell(int gold, int price) => text.Text = $"یک جا سر میز {price} سکه است و تو {gold} تا داری.";
}

/// <summary>Explains what the lights are that misconduct lights.</summary>
public sealed class WarningLightsView : LobbySheet
{
    const int Lights = 3;

    readonly Column steps;
    readonly Label violations, impact;
    public readonly Button buttonClose;
    public readonly UiContentWarningLight[] uiContentWarningLights;

    public WarningLightsView() : this(
        [.. Enumerable.Range(0, Lights).Select(static _ => new UiContentWarningLight())], new() { Style = Panels.Well, Spacing = 16 }, Text(), Text(Styles.Small),
        new("فهمیدم") { Name = "Close lights", Style = Buttons.Primary })
    {
    }

    WarningLightsView(UiContentWarningLight[] lights, Column steps, Label violations, Label impact, Button close) : base(
        "Warning lights", Title("چراغ‌های هشدار"), new Row { Along = Along.Centre, Spacing = 28, Children = lights }, violations, steps, impact, close) =>
        (uiContentWarningLights, this.steps, this.violations, this.impact, buttonClose, ClosedBy) = (lights, steps, violations, impact, close, close);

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
