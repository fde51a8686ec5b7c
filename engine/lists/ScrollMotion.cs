namespace Tarnwick.Engine;

/// <summary>Gives a scroll area frames, and asks for them only while something is on its way.</summary>
sealed class ScrollMotion(ScrollArea area) : Component, IUpdated
{
    long before;

    public void Wake()
    {
        if (!Enabled) Enabled = true;
    }

    public void Update()
    {
        // After a long frame it moves on slowly instead of leaping.
        var passed = Math.Min(Process.Now - before, 3 * Process.StepTicks);
        before = Process.Now;
        if (passed > 0 && !area.Step(passed / (float)TimeSpan.TicksPerSecond)) Enabled = false;
    }

    protected internal override void OnEnabled() => before = Process.Now;

    protected internal override void OnDisabled() => area.Rest();
}
