namespace Tarnwick.Engine;

/// <summary>Blinks while its input has the focus. Gives up the focus when the input is disabled.</summary>
sealed class BlinkingCaret(Action changed) : Component
{
    const double BlinkTime = .55;

    public bool IsLit { get; private set; } = true;

    /// <summary>Shows the caret at once, so that it stays visible while it moves.</summary>
    public void Restart()
    {
        StopRoutines();
        IsLit = true;
        if (IsActive) Run(Blink);
    }

    async Task Blink(Routine me)
    {
        for (; ; changed())
        {
            await me.Seconds(BlinkTime);
            IsLit = !IsLit;
        }
    }

    protected internal override void OnEnabled() => Restart();

    protected internal override void OnDisabled()
    {
        var input = Process.The<Input>();
        if (input.Focus == Object) input.Focus = null;
    }
}
