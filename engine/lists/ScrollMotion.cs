namespace Tarnwick.Engine;

/// <summary>Updates a scroll area each frame, but only while something moves.</summary>
sealed class ScrollMotion(ScrollArea area) : Component, IUpdated
{
    long lastFrame;

    public void Wake()
    {
        if (!Enabled) Enabled = true;
    }

    public void Update()
    {
        // After a long frame, goes on slowly instead of jumping.
        var passed = Math.Min(Process.Now - lastFrame, 3 * Process.StepTicks);
        lastFrame = Process.Now;
        if (passed > 0 && !area.Step(passed / (float)TimeSpan.TicksPerSecond)) Enabled = false;
    }

    protected internal override void OnEnabled() => lastFrame = Process.Now;

    protected internal override void OnDisabled() => area.Rest();
}
