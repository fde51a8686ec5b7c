namespace Tarnwick.Engine;

/// <summary>Lives on an input while that has the focus, and gives the focus up when the input is switched off.</summary>
sealed class BlinkingCaret(Action changed) : Component
{
    const double Beat = .55;

    public bool IsLit { get; private set; } = true;

    /// <summary>Lights it anew, so that it is seen while it moves.</summary>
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
            await me.Seconds(Beat);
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
