namespace Tarnwick.Lobby;

/// <summary>Fills a page with a list that is loaded in parts while the player scrolls.</summary>
sealed class LongList<T>
{
    const float NearEnd = .05f;

    readonly LinesPage<T> page;
    readonly Func<string, Task<(bool Success, T[] Items, string Cursor)>> load;
    readonly Action<Note> showEmpty;
    string cursor = "";
    object newest = new();

    /// <param name="load">Loads a part of the list, from this position; empty for the start.</param>
    public LongList(LinesPage<T> page, Func<string, Task<(bool Success, T[] Items, string Cursor)>> load, Action<Note> showEmpty)
    {
        this.page = page;
        this.load = load;
        this.showEmpty = showEmpty;
        page.Lines.Moved.Add(at =>
        {
            if (at <= NearEnd && cursor.Length > 0) LoadMore().Detach(page);
        });
    }

    /// <summary>Loads the list from its start. The present lines stay until the answer comes.</summary>
    public async Task Begin()
    {
        var mine = newest = new();
        if (page.Lines.Count == 0) page.Note.Loading();
        var (success, items, next) = await load("");
        if (page.IsDestroyed || mine != newest) return;
        if (success)
        {
            cursor = next;
            page.Show(items, showEmpty);
        }
        else if (page.Lines.Count == 0) page.Note.Offline(() => Begin().Detach(page));
    }

    async Task LoadMore()
    {
        var (mine, from) = (newest, cursor);
        cursor = "";
        var (success, items, next) = await load(from);
        if (page.IsDestroyed || mine != newest) return;
        cursor = success ? next : from;
        if (success) page.Lines.Insert(page.Lines.Count, items);
    }

    /// <summary>Empties the list, before another one of the same kind is shown.</summary>
    public void Clear()
    {
        (newest, cursor) = (new(), "");
        page.Lines.Clear();
    }
}
