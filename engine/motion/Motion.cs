namespace Tarnwick.Engine;

/// <summary>Animates properties of its object. Needs frames only while something moves.</summary>
sealed class Motion : Component, IUpdated
{
    readonly List<Tween> running = [];
    long lastFrame;

    public void Start(Tween tween)
    {
        var replaced = running.Find(t => t.Property == tween.Property);
        if (replaced is not null) running.Remove(replaced);
        if (running.Count == 0) lastFrame = Process.Now;
        running.Add(tween);
        if (!Enabled) Enabled = true;
        replaced?.Stop();
    }

    public void Update()
    {
        // A long frame, such as the first drawing of a new object, must not skip a short movement.
        var passed = Math.Min(Process.Now - lastFrame, 3 * Process.StepTicks);
        lastFrame = Process.Now;
        foreach (var tween in running.ToArray()) tween.Advance(passed);
        running.RemoveAll(static t => !t.IsRunning);
        if (running.Count == 0) Enabled = false;
    }

    /// <summary>Invisible objects reach their goals at once.</summary>
    protected internal override void OnDisabled()
    {
        var left = running.ToArray();
        running.Clear();
        foreach (var tween in left) Process.Run(tween.Finish);
    }
}
