namespace Tarnwick.Engine;

/// <summary>Writes the end of a label letter by letter, over and over.</summary>
public sealed class LetterByLetterAppearAnim : Component
{
    public required string constantPart { get; init; }
    public string dynamicPart { get; init; } = "";

    /// <summary>Seconds for each letter.</summary>
    public double stepFreezeTime { get; init; } = .25;

    public bool runAtStart { get; init; }

    protected internal override void OnEnabled()
    {
        if (runAtStart) Run();
    }

    public void Run()
    {
        StopRoutines();
        Run(async me =>
        {
            Write(0);
            for (var next = 0; dynamicPart.Length > 0; next = (next + 1) % dynamicPart.Length)
            {
                Write(next + 1);
                await me.Seconds(stepFreezeTime);
            }
        });
    }

    void Write(int letters) => ((Label)Object).Text = constantPart + dynamicPart[..letters];
}
