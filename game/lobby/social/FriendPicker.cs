namespace Tarnwick.Lobby;

/// <summary>Lets the player choose among his friends, for other screens. A friend who was invited can't be invited again for a while.</summary>
public sealed class FriendPicker : LobbySheet
{
    const double Cooldown = 30;

    readonly RecyclingList<Friend, SocialLine> lines;
    readonly Panel list = new() { Size = new(0, 900) };
    readonly Note note = new();
    readonly Button buttonApply = new("دعوتشان کن") { Name = "Invite", Style = Buttons.Primary, Icon = "icons/check" };
    readonly HashSet<string> chosen = [];
    readonly Dictionary<string, double> asked = [];
    bool isSingle;
    Action<string[]>? apply;

    public FriendPicker() : base("Friend picker")
    {
        lines = new(static () => new(new Face(SocialLine.PictureSize, Palette.Border) { Anchor = Anchor.Fill }), Bind) { Anchor = Anchor.Fill };
        list.Add(lines);
        list.Add(note);
        buttonApply.Pressed = Apply;
        Things = [Title("چه کسی را صدا کنیم؟"), list, buttonApply, Close("Close picker", "هیچ‌کس", Buttons.Bare)];
    }

    /// <param name="told">Called with the chosen friends; not called if the player closes the list.</param>
    public void Ask(IEnumerable<Friend> friends, EnumFriendStatus relation, bool single, Action<string[]> told)
    {
        isSingle = single;
        apply = told;
        chosen.Clear();
        // Only friends who are online can be invited.
        Friend[] shown = [.. friends.Where(one => one.Relation == relation && (one.Online || relation != EnumFriendStatus.Friend))];
        lines.SetAll(shown);
        note.Clear();
        if (shown.Length == 0) note.Empty("هیچ‌کس این‌جا نیست", Connection.Solitude ?? "دوستانت که بیایند، از همین‌جا صدایشان کن.");
        Refresh();
        Show();
        Wake().Detach(this);
    }

    void Bind(SocialLine line, Friend friend)
    {
        var rests = CoolDownOf(friend.UniqueId) > 0;
        var isChosen = chosen.Contains(friend.UniqueId);
        line.Show(friend);
        line.About = friend.Whereabouts();
        line.Chip =
            rests ? "تازه دعوت شد"
            : isChosen ? "دعوت می‌شود"
            : "";
        line.Style = isChosen ? LobbyLooks.OwnLine : LobbyLooks.Line;
        // Players in a match aren't told of invitations.
        line.Interactable = !rests && (isSingle || friend.Status != Friend.InMatch);
        line.Pressed = () => Choose(friend.UniqueId);
    }

    /// <summary>Seconds until a friend can be invited again. A single choice is no invitation and needs no pause.</summary>
    double CoolDownOf(string id) => !isSingle && asked.TryGetValue(id, out var last) ? last + Cooldown - Process.Time : 0;

    /// <summary>Updates the list when the first friend can be invited again.</summary>
    async Task Wake()
    {
        while (IsVisible && asked.Keys.Select(CoolDownOf).Where(static rest => rest > 0).DefaultIfEmpty().Min() is > 0 and var rest)
        {
            await Wait.Seconds(rest);
            if (!IsDestroyed) lines.NotifyChanged();
        }
    }

    static GameProcess Process => GameProcess.Current;

    void Choose(string id)
    {
        if (!chosen.Remove(id))
        {
            if (isSingle) chosen.Clear();
            chosen.Add(id);
        }
        Refresh();
    }

    void Refresh()
    {
        lines.NotifyChanged();
        buttonApply.Interactable = chosen.Count > 0;
    }

    void Apply()
    {
        foreach (var id in chosen) asked[id] = Process.Time;
        Hide();
        apply?.Invoke([.. chosen]);
    }
}
