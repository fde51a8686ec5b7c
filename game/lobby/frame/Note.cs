namespace Tarnwick.Lobby;

/// <summary>Stands in for content: loading, nothing there yet, or offline.</summary>
public sealed class Note : Column
{
    readonly Image picture = new() { Size = new(260) };
    readonly Label title = new() { Style = Styles.Heading, Side = TextSide.Centre };
    readonly Label text = new() { Style = Styles.Body with { Colour = Palette.CreamMuted }, Side = TextSide.Centre };
    readonly Button action = new() { Name = "Try", Style = Buttons.Second };

    public Note()
    {
        (Anchor, MaxSize, Inset) = (Anchor.AcrossMiddle, new(820, float.PositiveInfinity), new(60, 0));
        (Spacing, Across, Active) = (24, Across.Centre, false);
        Children = [picture, title, text, action];
    }

    public void Loading() => Show("room/tea-glass", Colour.White, "چای دم می‌کشد…", "", "", null);

    public void Empty(string what, string hint, string todo = "", Action? act = null) =>
        Show("room/tea-glass-empty", Colour.White, what, hint, todo, act);

    public void Offline(Action again)
    {
        var (what, hint) = Connection.SilenceTexts is [var title, var why] ? (title, why) : ("اینترنت قطع است", "وصل که شدی، همین‌جا منتظرت هستیم.");
        Show("icons/wifi-off", Palette.CreamMuted, what, hint, "دوباره امتحان کن", again);
    }

    public void Clear() => Active = false;

    void Show(string shown, Colour tint, string heading, string more, string todo, Action? act)
    {
        (picture.Picture, picture.Tint, title.Text, text.Text, action.Text, action.Pressed) = (shown, tint, heading, more, todo, act);
        (text.Active, action.Active, Active) = (more.Length > 0, act is not null, true);
    }
}
