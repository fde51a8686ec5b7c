namespace Tarnwick.Lobby;

/// <summary>Lights the way to what is new on a screen, and puts the lights out behind the player.</summary>
public sealed class HintController(IReadOnlyList<Hint> hints, IReadOnlyList<HintHud> hintsHud)
{
    /// <summary>The player has gone to the end of a lit way.</summary>
    public event Action<string>? HintReachedEvent;

    public HintHud? FindHintHud(string hintTag) => hintsHud.FirstOrDefault(hud => hud.tag == hintTag);

    public static Hint? FindHint(string directoryTag, IEnumerable<Hint> level) => level.FirstOrDefault(hint => hint.tag == directoryTag);

    /// <summary>A control that the screen lacks is passed over.</summary>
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

    /// <summary>Takes one hint off a way; unknown ways change nothing.</summary>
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
