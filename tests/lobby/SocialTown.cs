using System.Runtime.CompilerServices;
using Tarnwick.Lobby;
using Tarnwick.Services.Api;
using Tarnwick.Tests.Services;
using Tarnwick.Tests.Services.Api;

namespace Tarnwick.Tests.Lobby;

/// <summary>Players who meet in the lobby, connected to the social server.</summary>
sealed class SocialTown(ApiContent? content = null) : Quarter(content)
{
    int phones;

    public const string Key = HostKey;
    public House Books => House;
    public HandClock Clock => Town.Clock;
    public MemoryNetwork Network => Town.Network;
    public IReadOnlyList<string> Errors => Town.Errors;

    /// <summary>The servers of running matches.</summary>
    public IReadOnlyList<GameProcess> Servers => Town.Servers;

    /// <summary>A player who has given the phone number and birthday that friends need.</summary>
    public Guest Member(string name)
    {
        var guest = House.Guest(name);
        var token = guest.Get("RequestToAuthenticateDevice", ("phone_number", $"091212345{10 + phones++}"))["request_token"]!;
        guest.Key = $"{guest.Get("CompleteDeviceAuth", ("request_token", token), ("code", House.Code))["auth_key"]}";
        guest.Get("CompleteProfileAge", ("birth_date", "1380-5-5"), ("age", 25));
        return guest;
    }

    /// <summary>A phone whose player hasn't given them yet.</summary>
    public SocialPhone Newcomer(string name)
    {
        var guest = House.Guest(name);
        return new(this, guest, Phone(name, guest));
    }

    /// <summary>A phone on which a member sees the menu.</summary>
    public SocialPhone Phone(string name) => Phone(Member(name));

    public SocialPhone Phone(Guest guest)
    {
        var phone = new SocialPhone(this, guest, Phone(guest.Name, guest));
        Until(() => phone.Client.IsConnected, what: $"{guest.Name} is connected");
        return phone;
    }

    /// <summary>Moves the clock of the web API, which is separate from the phones'.</summary>
    public void Pass(double seconds) => House.Now = House.Now.AddSeconds(seconds);

    /// <summary>Whether the player sits in a match.</summary>
    public static bool IsInMatch(SocialPhone phone) => IsInMatch(phone.Process);

    public void Until(Func<bool> test, double seconds = 5, [CallerArgumentExpression(nameof(test))] string what = "") =>
        Assert.True(Clock.Until(test, seconds), $"Did not happen in time: {what}\n{string.Join('\n', Errors)}");
}

/// <summary>A player's phone, worked by touches.</summary>
sealed record SocialPhone(SocialTown Town, Guest Guest, GameProcess Process)
{
    public MasterWorkerSocialApi Client => Process.Scenes.Find<MasterWorkerSocialApi>()!;

    /// <summary>Draws the screen first, because lists only create the rows that are drawn.</summary>
    public IReadOnlyList<T> Seen<T>() where T : Widget
    {
        List<T> seen = [];
        Process.Do(() =>
        {
            foreach (var canvas in Process.The<Screen>().Canvases().ToArray()) canvas.LayoutNow();
            seen.AddRange(Process.Scenes.All<T>().Where(static widget => widget.Canvas is not null && widget.IsActive));
        });
        return seen;
    }

    public bool ShowsText(string text) => Seen<Label>().Any(label => label.Text.Contains(text, StringComparison.Ordinal));

    /// <summary>How many labels show a text.</summary>
    public int Count(string text) => Seen<Label>().Count(label => label.Text.Contains(text, StringComparison.Ordinal));

    static bool Shows(SceneObject widget, string text) =>
        text.Length == 0 || widget.Below<Label>().Any(label => label.Text.Contains(text, StringComparison.Ordinal));

    /// <summary>Touches something as soon as it is there and no longer moves. Meanwhile, a list that was loaded again may have replaced it.</summary>
    void Touch<T>(string what, Func<T?> find) where T : Widget
    {
        T? found = null;
        void Wait() => Town.Until(() => (found = find()) is not null, what: $"{what} for {Guest.Name}");
        Wait();
        Town.Clock.Run(.4);
        Wait();
        Process.Do(() =>
        {
            for (var above = found!.Parent; above is not null; above = above.Parent)
                if (above is ScrollView { Vertical: true } list) list.BringIntoView(found);
            Process.The<Input>().TapOn(found);
        });
        Town.Clock.Run(.2);
    }

    /// <summary>Touches a button as soon as it appears.</summary>
    /// <param name="beside">A text on the same line as the button.</param>
    public void Tap(string button, string beside = "")
    {
        Touch($"A button \"{button}\"", () => Seen<Button>().LastOrDefault(one => (one.Name == button || one.Text == button) && Shows(Line(one), beside)));

        static SceneObject Line(SceneObject from)
        {
            for (var at = from; at is not null; at = at.Parent)
                if (at is SocialLine) return at;
            return from;
        }
    }

    /// <summary>Lets the guide lead the player to a part of the menu.</summary>
    public void Goto(string way)
    {
        Process.Do(() => MasterJobManager.DoJob(new MasterJobGoGoGuider(way)).Detach(way));
        Town.Clock.Run(1);
    }

    /// <summary>Answers the question on top of the screen.</summary>
    public void Answer(string answer) =>
        Touch($"An answer \"{answer}\"", () => Seen<Button>().FirstOrDefault(one => one.Text == answer && one.Canvas!.Name == "Popups"));

    /// <summary>Closes the popup on top of the screen.</summary>
    public void ClosePopup()
    {
        Process.Do(() => Process.Scenes.All<PopupGroup>().First(static popup => popup.Request is not null).PressBackground());
        Town.Clock.Run(.5);
    }

    /// <summary>Touches the list line that shows a text.</summary>
    public void TapLine(string text) => Touch($"A line \"{text}\"", () => Seen<SocialLine>().FirstOrDefault(line => Shows(line, text)));

    public void Type(string input, string text)
    {
        Process.Do(() =>
        {
            var found = Seen<TextInput>().Last(found => found.Name == input);
            found.Text = "";
            found.Focus();
            Process.The<Input>().Type(text);
        });
        Town.Clock.Run(.1);
    }

    public void Write(string text)
    {
        Type("Write", text);
        Tap("Send");
    }

    /// <summary>Closes the explanations for new players.</summary>
    public void CloseExplanations()
    {
        while (Seen<Widget>().Any(static widget => widget.Get<PopupGroup>() is { groupName: PopupGroupName.RulingMessageCitizen, Request: not null }))
        {
            // A touch could also reach the menu behind.
            Process.Do(() =>
                MasterJobManager.DoJob(new MasterJobRemoveQueuedPopups(static told => told is RulingMessageRequest, AlsoShown: true)).Detach(this));
            Town.Clock.Run(1);
        }
    }

    public void SavePicture(string file) => Process.Do(() => File.WriteAllBytes(file, Process.The<Screen>().ToPng()));
}
