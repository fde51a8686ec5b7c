namespace Tarnwick.Lobby;

/// <summary>A sheet on which other screens let the player choose a group.</summary>
public sealed class GroupPicker : LobbySheet
{
    readonly Label title = Title();
    readonly Column lines = new();

    public GroupPicker() : base("Group picker")
    {
        title.AsWritten = true;
        Things = [title, lines, Close("Close groups", "هیچ‌کدام", Buttons.Bare)];
    }

    /// <param name="selected">Id of the highlighted group.</param>
    /// <param name="chosen">Called with the chosen group; not called if the player closes the list.</param>
    public void Ask(string heading, IEnumerable<ApiSocialGroupList> groups, string selected, Action<ApiSocialGroupList> chosen)
    {
        title.Text = heading;
        lines.DestroyChildrenNow();
        foreach (var known in groups)
        {
            var line = new SocialLine(new UiContentSymbol(SocialLine.PictureSize)) { Name = $"Group {known.Group.Id}" };
            line.Show(known.Group, known.Stat);
            if (known.Group.Id == selected) line.Style = LobbyLooks.OwnLine;
            line.Pressed = () =>
            {
                Hide();
                chosen(known);
            };
            lines.Add(line);
        }
        Show();
    }
}
