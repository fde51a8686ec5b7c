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
        Anchor = Anchor.AcrossMiddle;
        MaxSize = new(820, float.PositiveInfinity);
        Inset = new(60, 0);
        Spacing = 24;
        Across = Across.Centre;
        Active = false;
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
        picture.Picture = shown;
        picture.Tint = tint;
        title.Text = heading;
        text.Text = more;
        action.Text = todo;
        action.Pressed = act;
        text.Active = more.Length > 0;
        action.Active = act is not null;
        Active = true;
    }
}
