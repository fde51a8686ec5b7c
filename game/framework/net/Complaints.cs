namespace Tarnwick.Framework;

/// <summary>Logs invalid packets: up to ten at once, then one a second, so that a flood can't fill the log.</summary>
public sealed class Complaints
{
    readonly Allowance lines = new(atOnce: 10, TimeSpan.FromSeconds(1));
    int leftOut;

    public void Write(LogKind kind, string tag, object what)
    {
        if (!lines.TryTake())
        {
            leftOut++;
            return;
        }
        var text = leftOut == 0 ? $"{what}" : $"{what}\n({leftOut} more were left out before this one)";
        leftOut = 0;
        GameProcess.Current.Log.Write(kind, tag, text);
    }
}
