namespace Tarnwick.Scenes.Scripts;

/// <summary>The godfather lights his water pipe, and no inquiry works that night.</summary>
static class Smoke
{
    static readonly Stat pipe = new() { Name = "Smoke" };

    public static readonly Template<Ability> Ability = new NightPower
    {
        Id = "Ability-Smoke", DisplayName = "دود قلیان", Icon = "icons/smoke", Point = "Second", Costs = pipe,
    }.Build();
}
