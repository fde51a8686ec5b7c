namespace Tarnwick.Lobby;

/// <summary>Shows badges along the path to new things on a screen, and removes them once the player has been there.</summary>
public sealed class HintController(IReadOnlyList<Hint> hints, IReadOnlyList<HintHud> hintsHud)
{
    /// <summary>The player has reached the end of a path with badges; carries its tag.</summary>
    public event Action<string>? HintReachedEvent;

    public HintHud? FindHintHud(string hintTag) => hintsHud.FirstOrDefault(hud => hud.tag == hintTag);

    public static Hint? FindHint(string directoryTag, IEnumerable<Hint> level) => level.FirstOrDefault(hint => hint.tag == directoryTag);

    /// <summary>Adds a hint to a path. Buttons that the screen doesn't have are skipped.</summary>
    public void ActiveHint(string directory)
    {
        var (level, parts) = (hints, directory.Split('/'));
        foreach (var (i, part) in parts.Index())
        {
            if (FindHint(part, level) is not { } hint) continue;
            hint.Setup(i == parts.Length - 1 ? DirectoryType.Leaf : DirectoryType.Inner, OnHintReached);
            hint.CountUpHint();
            level = hint.hints;
        }
    }

    /// <summary>Removes one hint from a path; unknown paths are ignored.</summary>
    public bool ReachHint(string directory)
    {
        var (level, way) = (hints, new List<Hint>());
        foreach (var part in directory.Split('/'))
        {
            if (FindHint(part, level) is not { } hint) return false;
            way.Add(hint);
            level = hint.hints;
        }
        foreach (var hint in way) hint.CountDownHint();
        return true;
    }

    public void InActiveAllHints() => InActive(hints);

    static void InActive(IEnumerable<Hint> level)
    {
        foreach (var hint in level)
        {
            InActive(hint.hints);
            hint.DeActive();
        }
    }

    public void OnHintReached(string lTag) => HintReachedEvent?.Invoke(lTag);
}
