namespace Tarnwick.Lobby;

/// <param name="Activation">Whether the badge is seen.</param>
public readonly record struct UiContentHintArgs(bool Activation, int Count);
public readonly record struct UiContentHintCallback;

/// <summary>Tells on a control how much is new behind it. It sits on the button that leads there.</summary>
public sealed class UiContentHint(Action<int> show) : BaseUiContent<UiContentHintArgs, UiContentHintCallback>
{
    public override void Setup(UiContentHintArgs args, Action<UiContentHintCallback>? clickCallback = null)
    {
        base.Setup(args, clickCallback);
        SetCount(args.Activation ? args.Count : 0);
    }

    public void SetCount(int count) => show(count);

    /// <summary>The player is where it leads.</summary>
    public void Reach() => ClickedCallback(default);

    protected override void OnContentClicked() => Reach();
}

public enum DirectoryType { Root, Inner, Leaf }

/// <summary>A control on the way to something new, and what lies behind it.</summary>
/// <param name="content">Its badge; a root has none.</param>
public sealed class Hint(string tag, UiContentHint? content, params Hint[] hints)
{
    DirectoryType _type;
    int _numberOfActiveHintInSubDirectory;
    Action<string>? _reachCallback;

    public string tag { get; } = tag;
    public IReadOnlyList<Hint> hints { get; } = hints;

    /// <summary>Whether the node only leads on and is never lit.</summary>
    public bool root { get; init; }

    bool IsLit => _numberOfActiveHintInSubDirectory > 0;

    public void Setup(DirectoryType type, Action<string> reachCallback)
    {
        if (IsLit || root) return;
        (_type, _reachCallback) = (type, reachCallback);
        content?.Setup(default, _ => OnReachHint());
    }

    public void CountUpHint() => Count(_numberOfActiveHintInSubDirectory + 1);
    public void CountDownHint() => Count(_numberOfActiveHintInSubDirectory - 1);
    public void DeActive() => Count(0);

    void Count(int count)
    {
        if (root) return;
        _numberOfActiveHintInSubDirectory = Math.Max(count, 0);
        content?.SetCount(_numberOfActiveHintInSubDirectory);
    }

    /// <summary>Only the end of a way counts as reached; the nodes before it stay lit for others.</summary>
    void OnReachHint()
    {
        if (_type is DirectoryType.Leaf && IsLit) _reachCallback?.Invoke(tag);
    }
}

/// <summary>The way to something new.</summary>
/// <param name="directory">The tags of the controls that lead there, with "/" between them; the last one is its own.</param>
public sealed record HintHud(string tag, string directory);
