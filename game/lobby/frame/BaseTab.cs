namespace Tarnwick.Lobby;

/// <summary>Data sent with a command to a screen's tabs.</summary>
public interface ITabCommandData;

/// <summary>A page of a screen that shows one page at a time.</summary>
public abstract class BaseTab(View? page = null)
{
    public string TabName { get; init; } = page?.Name ?? "";

    public View? Page => page;

    /// <summary>Asks for a command to be sent to all tabs of the screen.</summary>
    public event Action<string, ITabCommandData?>? RunCommandRequestEvent;

    public virtual void Init() { }

    /// <summary>Each tab gets every command, even its own, and ignores those that it doesn't know.</summary>
    public virtual void RunCommand(string commandName, ITabCommandData? iArgs) { }

    /// <summary>Shows the tab. If it is already shown, it starts again.</summary>
    public virtual void Active() => page?.Show();

    /// <summary>Hides the tab. Also called if it is already hidden.</summary>
    public virtual void InActive() => page?.Hide();

    public virtual void UnInit() { }

    protected virtual void RunCommandRequest(string command, ITabCommandData? commandData) => RunCommandRequestEvent?.Invoke(command, commandData);
}
