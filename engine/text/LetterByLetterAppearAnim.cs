namespace Tarnwick.Engine;

/// <summary>Shows its label's text letter by letter whenever the label appears. The layout doesn't change meanwhile.</summary>
public sealed class LetterByLetterAppearAnim : Component
{
    /// <summary>Number of letters at the end that appear again and again, such as the dots of "loading..."; with 0 the whole text appears once.</summary>
    public int dynamicPart { get; init; }

    /// <summary>Seconds for each letter.</summary>
    public double stepFreezeTime { get; init; } = .25;

    /// <summary>Whether it starts by itself.</summary>
    public bool runAtStart { get; init; } = true;

    Label Label => (Label)Object;

    protected internal override void OnEnabled()
    {
        if (runAtStart) Run();
    }

    public void Run() => Run(dynamicPart > 0 ? Repeat : Once);

    public void AddLetter(char letter) => Label.Text += letter;

    protected internal override void OnDisabled() => Label.SeenLetters = int.MaxValue;

    async Task Once(Routine me)
    {
        // By time, as a letter may take less than a frame.
        for (var start = Process.Time; ; await me.NextFrame())
        {
            var letters = (int)((Process.Time - start) / stepFreezeTime);
            if (letters >= Label.Text.Length) break;
            Label.SeenLetters = letters;
        }
        Label.SeenLetters = int.MaxValue;
    }

    async Task Repeat(Routine me)
    {
        for (var letters = 1; ; letters = letters % dynamicPart + 1)
        {
            Label.SeenLetters = Label.Text.Length - dynamicPart + letters;
            await me.Seconds(stepFreezeTime);
        }
    }

    /// <summary>Shows the whole text at once; false if it was already complete.</summary>
    public bool Finish()
    {
        if (dynamicPart > 0 || Label.SeenLetters == int.MaxValue) return false;
        StopRoutines();
        Label.SeenLetters = int.MaxValue;
        return true;
    }
}
