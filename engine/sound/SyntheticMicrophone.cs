namespace Tarnwick.Engine;

/// <summary>A microphone that repeats the same samples, for players without a person.</summary>
public sealed class SyntheticMicrophone(float[] samples) : Microphone
{
    readonly GameProcess process = GameProcess.Current;
    CancellationTokenSource stop = new();

    public override IReadOnlyList<string> Names => ["Synthetic"];

    protected override bool Open(int rate, string? name)
    {
        stop = new();
        Speak(rate, stop.Token).Detach(this);
        return true;
    }

    protected override void Close() => stop.Cancel();

    async Task Speak(int rate, CancellationToken end)
    {
        var start = process.Now;
        for (var said = 0L; ;)
        {
            await process.Seconds(0.02, end);
            var piece = new float[(process.Now - start) * rate / TimeSpan.TicksPerSecond - said];
            for (var i = 0; i < piece.Length; i++) piece[i] = samples[said++ % samples.Length];
            Hear(piece);
        }
    }
}
