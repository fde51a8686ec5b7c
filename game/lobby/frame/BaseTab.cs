namespace Tarnwick.Lobby;

/// <summary>Data of a command to a screen's tabs.</summary>
public interface ITabCommandData;

/// <summary>Works one of the pages of a screen, of which one is shown at a time.</summary>
public abstract class BaseTab(View? page = null)
{
    public string TabName { get; init; } = page?.Name ?? "";

    public View? Page => page;

    /// <summary>Commands that this tab wants all tabs of its screen to hear.</summary>
    public event Action<string, ITabCommandData?>? RunCommandRequestEvent;

    public virtual void Init() { }

    /// <summary>Every tab hears every command, its own too, and minds those that it knows.</summary>
    public virtual void RunCommand(string commandName, ITabCommandData? iArgs) { }

    /// <summary>Shows the tab. A tab that is shown already begins anew.</summary>
    public virtual void Active() => page?.Show();

    /// <summary>Hides the tab; also called when it is hidden already.</summary>
    public virtual void InActive() => page?.Hide();

    public virtual void UnInit() { }

    protected virtual void RunCommandRequest(string command, ITabCommandData? commandData) => RunCommandRequestEvent?.Invoke(command, commandData);
}
