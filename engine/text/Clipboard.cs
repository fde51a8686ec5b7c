namespace Tarnwick.Engine;

/// <summary>The last copied text. This class is limited to the process; a window uses the system's clipboard.</summary>
public class Clipboard
{
    public virtual string Text { get; set; } = "";
}
