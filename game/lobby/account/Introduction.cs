namespace Tarnwick.Lobby;

/// <summary>Asks a new guest two questions.</summary>
public sealed class Introduction : DoorPage
{
    readonly Label question = Title("");
    readonly Button first = new() { Style = Buttons.Second, Grow = 1 }, second = new() { Style = Buttons.Second, Grow = 1 };

    public Introduction() : base("Introduction") =>
        Fill(new Label("مش رحیم") { Style = Styles.Caption, Side = TextSide.Centre }, question, Line(first, second));

    public void Run()
    {
        Ask("خوش آمدی! خانم صدایت کنم یا آقا؟", ("Female", "خانم"), ("Male", "آقا"),
            gender => Ask("چند سالت است؟", ("Up to 16", "تا ۱۶"), ("Older", "بیشتر"),
                age => MasterBroadcast.Broadcast(new OnTutorialEndsEvent(gender, age == "Older" ? 20 : 16)).Detach(this)));
        Show();
    }

    void Ask(string what, (string Name, string Text) one, (string Name, string Text) other, Action<string> answered)
    {
        question.Text = what;
        foreach (var (button, (name, text)) in new[] { (first, one), (second, other) })
        {
            button.Name = name;
            button.Text = text;
            button.Pressed = () => answered(name);
        }
    }
}
