namespace Tarnwick.Lobby;

/// <summary>Explains the warning lights for misconduct.</summary>
public sealed class WarningLightHud : LobbySheet
{
    const int Lights = 3;

    readonly Column steps = new() { Style = Panels.Well, Spacing = 16 };
    readonly Label violations = Text(), impact = Text(Styles.Small);
    public readonly UiContentWarningLight[] uiContentWarningLights = [.. Enumerable.Range(0, Lights).Select(static _ => new UiContentWarningLight())];

    public WarningLightHud() : base("Warning lights")
    {
        Things =
        [
            Title("چراغ‌های هشدار"), new Row { Along = Along.Centre, Spacing = 28, Children = uiContentWarningLights }, violations, steps, impact,
            Close("Close lights", "بستن", Buttons.Quiet),
        ];
    }

    public void ShowRules(WarningLightInfo? rules)
    {
        steps.DestroyChildrenNow();
        foreach (var step in rules?.StepsText ?? []) steps.Add(new Label(step.StepText) { Style = Styles.Body });
        steps.Active = rules is { StepsText.Length: > 0 };
        (violations.Text, impact.Text) = (rules?.ViolationsText ?? "هر بدرفتاری سر میز یکی را روشن می‌کند؛ هر چه بیشتر شود، بیشتر بیرون می‌مانی.",
            rules?.ImpactText ?? "");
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
