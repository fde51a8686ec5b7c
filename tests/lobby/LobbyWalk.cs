using Tarnwick.Scenes;
using Tarnwick.Tests.Services;
using Tarnwick.Tests.Services.Api;

namespace Tarnwick.Tests.Lobby;

/// <summary>
/// A player who touches everything within reach on each screen of the lobby, and returns to what he has left out. New screens are included as soon as a way
/// leads to them.
/// </summary>
public sealed class LobbyWalk(ITestOutputHelper output) : Quarter(House.Read(static () => new() { Groups = House.Content.Groups with { Price = 0 } }))
{
    const string Escape = nameof(Escape);

    /// <summary>Of many similar things, only the first ones are touched.</summary>
    const int Many = 8, Enough = 2;

    const int Most = 3000, Tries = 3;

    /// <summary>After these the player is signed out, and the walk would end.</summary>
    static readonly string[] leadAway = ["Log out"];

    /// <summary>Things seen on each screen; and for each thing touched, where it last led.</summary>
    readonly Dictionary<string, HashSet<string>> seen = [];
    readonly Dictionary<string, string> touched = [];

    /// <summary>Where a touch led from a screen, and how often it was tried.</summary>
    readonly Dictionary<(string Screen, string Touch), (string To, int Times)> ways = [];

    readonly SortedSet<string> vain = [];

    /// <summary>The current screen.</summary>
    /// <param name="Things">Everything on it that can be touched, by name; ways back come last.</param>
    sealed record Sight(string Screen, Dictionary<string, Widget?> Things);

    [Fact]
    public void EveryButtonWorksWithoutUnhandledJobsOrUnreadableTexts()
    {
        var phone = Phone("مهسا", Sociable("مهسا"));
        phone.FramesASecond = 12;
        phone.Log.Written.Add(entry =>
        {
            // Matches are checked by a test of their own.
            if (!IsInLobby(phone)) return;
            if (entry.Tag is MasterJobManager.Unanswered or MasterBroadcast.Unheard || entry.Tag.StartsWith("Second ", StringComparison.Ordinal))
                vain.Add($"{entry.Tag}: {entry.Text}");
        });
        var touches = 0;
        for (var here = Look(phone); Next(here) is { } touch && touches < Most; touches++)
        {
            Touch(phone, here.Things[touch]);
            var there = Look(phone);
            ways[(here.Screen, touch)] = (touched[touch] = there.Screen, ways.GetValueOrDefault((here.Screen, touch)).Times + 1);
            output.WriteLine($"{here.Screen}: {touch} -> {there.Screen}");
            here = there;
        }
        string[] left = [.. seen.Values.SelectMany(static things => things).Except(touched.Keys)];
        output.WriteLine($"{touched.Count} things touched in {touches} steps on {seen.Count} screens. Not met again: {string.Join(", ", left)}");
        Assert.Empty(vain);
        Assert.Empty(Town.Errors);
        Assert.True(left.Length * 10 < touched.Count, "He got stuck.");
    }

    /// <summary>A player with a match in his history, a friend and a group, and with a stranger who asks to join both.</summary>
    Guest Sociable(string name)
    {
        var (me, friend, stranger) = (House.Friend(name), House.Friend("بابک"), House.Friend("نگار"));
        foreach (var other in (Guest[])[friend, stranger]) other.Get("FriendRequest", ("request", "Add"), ("target_unique_id", me.Id));
        me.Get("FriendRequest", ("request", "Accept"), ("target_unique_id", friend.Id));
        var group = me.Get("RequestToCreateGroup", ("group_name", "رفیقان"))["group_id"]!;
        foreach (var other in (Guest[])[friend, stranger]) other.Get("GroupRequest", ("request", "Join"), ("group_id", group));
        me.Get("GroupRequest", ("request", "Accept"), ("group_id", group), ("target_unique_id", friend.Id));
        House.Backend.MatchBegan(new() { MatchId = "old", Port = 0, SetupName = "Classic", UniqIds = [me.Id], deviceIds = [me.Device] },
            new Dictionary<string, string>());
        House.Backend.MatchEnded("old", new("old", TeamNames.Citizen, 1800, 3, true,
        [
            new()
            {
                UniqId = me.Id, DisplayName = name, Place = 1, Rank = 1, UniqueRank = 1, CharacterName = CharacterNames.Doctor,
                Team = TeamNames.Citizen, Score = 50,
                Scores = [new("Health", Score: 7, Type: "Character", Accuracy: -1)],
            },
        ], []));
        friend.Get("WriteMessage", ("channel_id", friend.Get("JoinChannel", ("kind", 2), ("target", me.Id))["channel_id"]!), ("text", "سلام"));
        return me;
    }

    /// <summary>Something not touched yet, or else the first step towards it.</summary>
    string? Next(Sight here)
    {
        if (here.Things.Keys.FirstOrDefault(thing => !touched.ContainsKey(thing)) is { } unknown) return unknown;
        var first = new Dictionary<string, string?> { [here.Screen] = null };
        var queue = new Queue<string>(first.Keys);
        while (queue.TryDequeue(out var screen))
            foreach (var touch in screen == here.Screen ? here.Things.Keys : seen[screen].AsEnumerable())
            {
                if ((ways.GetValueOrDefault((screen, touch)).To ?? touched.GetValueOrDefault(touch)) is not { } there
                    || !first.TryAdd(there, first[screen] ?? touch)) continue;
                if (HasNews(there)) return first[there];
                queue.Enqueue(there);
            }
        // If no way is known, such as to the second of two gifts, the least tried touch is repeated.
        return !seen.Keys.Any(HasNews) ? null
            : here.Things.Keys.Where(touch => ways.GetValueOrDefault((here.Screen, touch)).Times < Tries)
                .MinBy(touch => ways.GetValueOrDefault((here.Screen, touch)).Times);
    }

    bool HasNews(string screen) => !seen[screen].IsSubsetOf(touched.Keys);

    static bool IsInLobby(GameProcess phone) => phone.Scenes.Loaded.Any(static scene => scene.Name == LobbyScene.Name);

    void Touch(GameProcess phone, Widget? thing)
    {
        phone.Do(() =>
        {
            var input = phone.The<Input>();
            if (thing is null)
            {
                input.KeyDown(Key.Escape);
                input.KeyUp(Key.Escape);
                return;
            }
            if (thing is Button { Pressed: null, Held: null } && thing.Get<IClicked>() is null) vain.Add($"Nothing hears the button {NameOf(thing)}.");
            foreach (var list in Above(thing).OfType<ScrollView>().Where(static list => list.Vertical)) list.BringIntoView(thing);
            input.TapOn(thing);
            if (thing is TextInput { Text: "" }) input.Type("سلام");
        });
        Town.Clock.Run(.2);
        // Closes the narrator's bubbles.
        foreach (var talk in phone.Scenes.All<PopupGroupHasTimer>().ToArray()) phone.Do(talk.PressBackground);
        Town.Clock.Until(() => !phone.Scenes.All<View>().Any(static view => view.State is ViewState.Showing or ViewState.Hiding), 3);
        // Leaves a match that a touch has started.
        if (IsInLobby(phone)) return;
        phone.Do(() => phone.Scenes.Load(LobbyScene.Name).Detach(this));
        Town.Clock.Run(2);
    }

    static IEnumerable<SceneObject> Above(SceneObject thing)
    {
        for (var above = thing.Parent; above is not null; above = above.Parent) yield return above;
    }

    Sight Look(GameProcess phone)
    {
        var (screen, things) = ("", new Dictionary<string, Widget?>());
        phone.Do(() =>
        {
            bool IsReached(Widget thing) =>
                phone.The<Input>().Under(thing.Canvas!.ToScreen(thing.OnCanvas.Centre)) is { } hit && (hit == thing || Above(hit).Contains(thing));
            foreach (var canvas in phone.The<Screen>().Canvases()) canvas.LayoutNow();
            var pages = phone.Scenes.All<ScrollView>().FirstOrDefault(static view => view.Name == "Menu");
            var menu = $"Menu {pages?.ContentPosition.X / pages?.Rect.Width:0}";
            var views = phone.Scenes.All<View>().Where(static view => view.IsVisible && view.Canvas is not null
                && view.Get<PopupGroupHasTimer>() is null).ToArray();
            screen = string.Join('+', views.Select(NameOf).Prepend(menu));
            var found = phone.Scenes.All<Widget>().Where(static thing => thing.Canvas is not null && CanBeTouched(thing))
                .GroupBy(static thing => thing.Parent).SelectMany(static here => here.Count() > Many
                    ? here.GroupBy(Kind).SelectMany(static alike => alike.Take(Enough)) : here)
                .Where(thing => IsReached(thing) || Above(thing).OfType<ScrollView>().Any(list => list.Vertical && IsReached(list)));
            // Questions are answered last: a yes may end the walk.
            var top = views.LastOrDefault(static view => view.Escaped is not null);
            if (top?.Get<PopupGroup>() is not null) things[$"{NameOf(top)}/{Escape}"] = null;
            foreach (var thing in found.OrderBy(static thing => thing.Name is "Back" || thing.Name.StartsWith("Close", StringComparison.Ordinal)))
                things.TryAdd($"{(Above(thing).OfType<View>().FirstOrDefault() is { } view ? NameOf(view) : "")}/{NameOf(thing)}", thing);
            things[$"{(top is null ? menu : NameOf(top))}/{Escape}"] = null;
        });
        if (!seen.ContainsKey(screen))
        {
            phone.Do(() => vain.UnionWith(Album.Unreadable(phone)));
            Album.Keep(Town.Clock, phone, screen);
        }
        seen[screen] = [.. things.Keys];
        return new(screen, things);
    }

    static bool CanBeTouched(Widget thing) => thing switch
    {
        Button button => button.Interactable && !leadAway.Contains(button.Name),
        View => false,
        _ => thing is IClicked || thing.Get<IClicked>() is not null,
    };

    static string NameOf(View view) => view.Get<PopupGroup>()?.Request is { } popup ? $"{popup.GetGroupName()} {popup.GetPopupName()}" : Kind(view.Name);

    static string NameOf(Widget thing) =>
        Kind(thing.Name.Length > 0 ? thing.Name : thing is Button { Text.Length: > 0 } button ? button.Text : thing.GetType().Name);

    /// <summary>The name up to its first digit: numbers only distinguish things of one kind.</summary>
    static string Kind(string name) => string.Concat(name.TakeWhile(static c => !char.IsDigit(c)));

    static string Kind(Widget thing) => string.Concat(thing.Below<Widget>().Select(static part => part.GetType().Name));
}
