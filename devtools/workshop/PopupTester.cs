using static Tarnwick.Devtools.GalleryPage;

namespace Tarnwick.Devtools;

/// <summary>Shows all popups one by one: first the texts, then the buttons.</summary>
sealed class PopupTester
{
    readonly (string Group, string Name, PopupMessage Message)[] messages;
    readonly Label place = new() { Style = Styles.Small, AsWritten = true, MaxLines = 1 }, text = new() { Style = Styles.Body };
    int step;

    public PopupTester(IReadOnlyDictionary<string, Dictionary<string, PopupMessage>> groups)
    {
        messages = [.. from popups in groups from message in popups.Value select (popups.Key, message.Key, message.Value)];
        Go(0);
    }

    public string Shown => text.Text;

    public Widget Compose() => Card("همه‌ی پیام‌ها", place, text, Line(
        new Button("بعدی") { Name = "ShowNext", Style = Buttons.Second, Grow = 1, Pressed = ShowNext },
        new Button("قبلی") { Name = "ShowPrevious", Style = Buttons.Quiet, Grow = 1, Pressed = ShowPrevious },
        new Button { Name = "ShowPopup", Style = Buttons.Round, Icon = "icons/eye", Pressed = Open },
        new Button { Name = "SaveTexts", Style = Buttons.Round, Icon = "icons/copy", Pressed = () => SaveToFile(DefaultFile) }));

    static string DefaultFile => GameProcess.Current.The<DataFolder>().PathOf("popups.txt");

    public void ShowNext() => Go(1);
    public void ShowPrevious() => Go(-1);

    void Go(int by)
    {
        step = (step + by + messages.Length * 2) % (messages.Length * 2);
        var (group, name, message) = messages[step / 2];
        place.Text = $"{group} / {name}";
        text.Text = (step % 2 == 0 ? message.texts : message.buttons) is [_, ..] told ? string.Join('\n', told.Select(static one => one.GetText())) : "—";
    }

    /// <summary>Shows the popup as players see it.</summary>
    void Open()
    {
        var (group, name, message) = messages[step / 2];
        Popups.Ask(group, name, new Action?[message.buttons.Length]).Detach(name);
    }

    /// <summary>Writes all texts into a file, to read them in one go.</summary>
    public void SaveToFile(string path)
    {
        string[] texts =
        [
            .. messages.SelectMany(static one => one.Message.texts).Select(static text => text.GetText() is { Length: > 0 } told ? told : " Not Exist"),
        ];
        File.WriteAllLines(path, texts);
        GameProcess.Current.Log.Info(nameof(PopupTester), $"Saved {texts.Length} texts to {path}");
    }
}
