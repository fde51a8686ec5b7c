namespace Tarnwick.Engine;

/// <summary>Has the text of its label come letter by letter, whenever the label comes. Nothing around it moves meanwhile.</summary>
public sealed class LetterByLetterAppearAnim : Component
{
    /// <summary>So many letters at the end come and go, again and again, as the dots of something that goes on. With 0 all of the text comes once.</summary>
    public int dynamicPart { get; init; }

    /// <summary>The seconds for each letter.</summary>
    public double stepFreezeTime { get; init; } = .25;

    Label Label => (Label)Object;

    protected internal override void OnEnabled() => Run(dynamicPart > 0 ? Repeat : Once);
    protected internal override void OnDisabled() => Label.SeenLetters = int.MaxValue;

    async Task Once(Routine me)
    {
        // By the clock: a letter may take less than a frame.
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

    /// <summary>Shows the whole text at once; false when it was there.</summary>
    public bool Finish()
    {
        if (dynamicPart > 0 || Label.SeenLetters == int.MaxValue) return false;
        StopRoutines();
        Label.SeenLetters = int.MaxValue;
        return true;
    }
}
