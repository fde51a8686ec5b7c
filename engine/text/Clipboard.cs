namespace Tarnwick.Engine;

/// <summary>What was copied last. By itself it is known to this process only; a window brings the machine's.</summary>
public class Clipboard
{
    public virtual string Text { get; set; } = "";
}
