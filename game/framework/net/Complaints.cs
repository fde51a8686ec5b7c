namespace Tarnwick.Framework;

/// <summary>Logs invalid packets: up to ten at once, then one a second, so that a flood can't fill the log.</summary>
public sealed class Complaints
{
    readonly Allowance lines = new(atOnce: 10, TimeSpan.FromSeconds(1));
    int unsaid;

    public void Write(LogKind kind, string tag, object what)
    {
        if (!lines.TryTake())
        {
            unsaid++;
            return;
        }
        var text = unsaid == 0 ? $"{what}" : $"{what}\n({unsaid} more were left out before this one)";
        unsaid = 0;
        GameProcess.Current.Log.Write(kind, tag, text);
    }
}
