namespace Tarnwick.Lobby;

/// <summary>What a command brings to the tabs of a screen.</summary>
public interface ITabCommandData;

/// <summary>One of the pages of a screen, of which one is shown at a time.</summary>
public abstract class BaseTab
{
    public string TabName { get; init; } = "";

    /// <summary>Commands that this tab wants all tabs of its screen to hear.</summary>
    public event Action<string, ITabCommandData?>? RunCommandRequestEvent;

    public abstract void Init();

    /// <summary>Every tab hears every command, its own too, and minds those that it knows.</summary>
    public abstract void RunCommand(string commandName, ITabCommandData? iArgs);

    public abstract void Active();

    /// <summary>Also called when the tab is hidden already.</summary>
    public abstract void InActive();

    public virtual void UnInit() { }

    protected virtual void RunCommandRequest(string command, ITabCommandData? commandData) => RunCommandRequestEvent?.Invoke(command, commandData);
}
