namespace Tarnwick.Lobby;

/// <param name="Activation">Whether the badge is visible.</param>
public readonly record struct UiContentHintArgs(bool Activation, int Count);
public readonly record struct UiContentHintCallback;

/// <summary>A badge on a button that shows how much is new behind it.</summary>
public sealed class UiContentHint(Action<int> show) : BaseUiContent<UiContentHintArgs, UiContentHintCallback>
{
    public override void Setup(UiContentHintArgs args, Action<UiContentHintCallback>? clickCallback = null)
    {
        base.Setup(args, clickCallback);
        SetCount(args.Activation ? args.Count : 0);
    }

    public void SetCount(int count) => show(count);

    /// <summary>Called when the player has opened the screen behind it.</summary>
    public void Reach() => ClickedCallback(default);

    protected override void OnContentClicked() => Reach();
}

public enum DirectoryType { Root, Inner, Leaf }

/// <summary>A node in the tree of hints: a button that leads to something new, and the nodes behind it.</summary>
/// <param name="content">The node's badge; null for the root.</param>
public sealed class Hint(string tag, UiContentHint? content, params Hint[] hints)
{
    DirectoryType _type;
    int _numberOfActiveHintInSubDirectory;
    Action<string>? _reachCallback;

    public string tag { get; } = tag;
    public IReadOnlyList<Hint> hints { get; } = hints;

    /// <summary>Whether the node has no badge and only contains others.</summary>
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

    /// <summary>Only the last node of a path counts as seen; those before it may also lead to other hints.</summary>
    void OnReachHint()
    {
        if (_type is DirectoryType.Leaf && IsLit) _reachCallback?.Invoke(tag);
    }
}

/// <summary>A hint, and the path to it.</summary>
/// <param name="directory">Tags of the buttons that lead there, separated by "/"; the last one is its own.</param>
public sealed record HintHud(string tag, string directory);
