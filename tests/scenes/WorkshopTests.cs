using System.Numerics;
using Tarnwick.Devtools;
using Tarnwick.Scenes;
using static SDL.SDL3;

namespace Tarnwick.Tests.Scenes;

[Collection("Windows")]
public class WorkshopTests
{
    readonly HandClock clock = new();
    readonly GameProcess process = new("workshop", new(2026, 1, 1, 20, 0, 0), seed: 1);
    readonly List<string> errors = [];

    void Open(INetwork? network = null)
    {
        process.Log.Written.Add(entry => { if (entry.Kind == LogKind.Error) errors.Add($"{entry.Tag}: {entry.Text}"); });
        process.Do(() =>
        {
            process.The<Screen>().Resize(new(450, 1000));
            if (network is not null) process.Use(network);
        });
        DeveloperScenes.Define(process);
        Phone.Begin(process, WorkshopScene.Name);
        clock.Add(process);
        clock.Run(3);
    }

    T Find<T>(string name) where T : SceneObject => process.Scenes.All<T>().First(found => found.Name == name);
    string Text(string under) => string.Join(' ', Find<Widget>(under).Below<Label>().Select(static label => label.Text));
    void Press(string button) => process.Do(Find<Button>(button).Press);

    void Tap(string button)
    {
        process.Do(() => process.The<Input>().TapOn(Find<Button>(button)));
        clock.Run(.5);
    }

    void Hold(Key key, double seconds)
    {
        process.Do(() => process.The<Input>().KeyDown(key));
        clock.Run(seconds);
        process.Do(() => process.The<Input>().KeyUp(key));
    }

    [Fact]
    public void ARealWindowShowsEveryPage()
    {
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "x11,dummy"u8);
        var seen = new List<string>();
        process.Log.Written.Add(entry => errors.Add(entry.Text));
        DeveloperScenes.Define(process);
        Phone.Begin(process, WorkshopScene.Name);
        process.Run(() => LookAround().Detach("test"));

        using (var window = new Window(process, "Test", 450, 1000)) window.Run();

        Assert.Empty(errors);
        Assert.Equal(["Tailor", "Requests", "Network", "Tests", "Yard"], seen);

        async Task LookAround()
        {
            try
            {
                await Wait.NextFrame();
                foreach (var page in new[] { "Tailor", "Requests", "Network", "Tests", "Yard" })
                {
                    var before = Views();
                    process.The<Input>().TapOn(Find<Button>(page + "Tab"));
                    seen.AddRange(Views().Except(before));
                    await Wait.Seconds(.05);
                }
            }
            finally { process.Quit(); }
        }

        List<string> Views() => [.. process.Scenes.All<View>().Where(static v => v.IsVisible && v.Name != "Shade").Select(static v => v.Name)];
    }

    [Fact]
    public void AWalkerLeavesTracksAndIsSlowedByAHeavyChest()
    {
        Open();
        var walker = Find<SceneObject>("Walker");
        int Tracks() => process.Scenes.All<Sprite>().Count(static sprite => sprite.Name == "Track" && sprite.IsActive);
        var (start, screen) = (walker.WorldPosition, process.The<Screen>());

        // A touch beside the stick moves it there, and pushes it to its edge.
        process.Do(() => process.The<Input>().Press(new(300, 800)));
        process.Do(() => process.The<Input>().Move(new(100, 800)));
        clock.Run(.5);
        Assert.InRange(start.X - walker.WorldPosition.X, 1.9f, 2.2f);
        process.Do(() => process.The<Input>().Release(new(100, 800)));
        clock.Run(.1);
        var rest = walker.WorldPosition;
        clock.Run(.5);
        Assert.Equal(rest, walker.WorldPosition);
        Assert.True(Tracks() > 0);

        for (var i = 0; i < 3; i++)
        {
            Hold(Key.S, 1.5);
            Hold(Key.Up, 2.5);
        }
        clock.Run(3);
        Assert.Equal(0, Tracks());
        Hold(Key.A, 2);
        var plate = Find<Widget>("Plate");
        process.Do(() =>
        {
            plate.LayoutNow();
            var below = Camera.Main!.ToScreen(walker.WorldPosition);
            Assert.InRange(Vector2.Distance(plate.Canvas!.ToScreen(plate.OnCanvas.Centre), below), 1, 40);
        });

        // The chest on the left is heavy and slows the player down.
        Assert.True(Find<Button>("Take").Interactable);
        Tap("Take");
        var slow = walker.WorldPosition;
        Hold(Key.D, 1);
        Assert.InRange(walker.WorldPosition.X - slow.X, 1.9f, 2.1f);
        Tap("GiveBack");
        Hold(Key.S, 1);
        Assert.InRange(slow.Y - walker.WorldPosition.Y, 3.9f, 4.1f);
        Assert.Empty(errors);
    }

    [Fact]
    public void PhonesAndAServerExchangeMessages()
    {
        Open(new MemoryNetwork(clock));
        Tap("NetworkTab");
        Press("Connect");
        clock.Run(3.6);
        Assert.Contains("3 گوشی آمده، سرور 9 پیام گرفته و گوشی‌ها 9 پیام.", Text("Network"), StringComparison.Ordinal);
        Tap("YardTab");
        clock.Run(1);
        Assert.DoesNotContain(process.Scenes.All<SceneObject>(), static found => found.Name.StartsWith("Client", StringComparison.Ordinal));
        Assert.Empty(errors);
    }

    [Fact]
    public void ATourLeadsThroughItsPagesAndCanBeRestarted()
    {
        Open();
        var said = new List<string>();
        for (var round = 0; round < 2; round++)
        {
            Tap("TestsTab");
            process.Do(Find<Button>("Tour").Press);
            foreach (var page in new[] { "Tailor", "Tests", "Yard" })
            {
                clock.Run(.1);
                said.Add($"{Find<Panel>("Bubble").Offset} {Text("Bubble")}");
                Tap(page + "Tab");
            }
            Assert.DoesNotContain(process.Scenes.All<View>(), static view => view.Name == "Tour");
        }
        Assert.Equal(3, said.Distinct().Count());
        Assert.Equal(said[..3], said[3..]);
        Assert.Empty(errors);
    }

    [Fact]
    public void TheTailorExportsAValidOutfitFile()
    {
        Open();
        Tap("TailorTab");
        process.Do(Find<Button>("hat").Press);
        process.Do(Find<Button>("figures/hat/fedora").Press);
        Press("CopyOutfit");
        process.Do(() =>
        {
            var outfit = DataFile.Read<OutfitCustom>("outfit", System.Text.Encoding.UTF8.GetBytes(process.The<Clipboard>().Text))!;
            Assert.True(outfit.IsPerson);
            Assert.Contains(outfit.slots, static slot => slot.type == OutfitSlotType.Helmet
                && slot.elements!.Any(static piece => piece?.Path == "figures/hat/fedora"));
        });
        Assert.Empty(errors);
    }

    [Fact]
    public void ItsOwnTestsPassAndPopupsCanBeBrowsed()
    {
        Open();
        Tap("TestsTab");
        Press("RunTests");
        foreach (var test in new[] { "DateTest", "PopupTest", "ItemTest" }) Assert.EndsWith("درست", Find<Label>(test).Text, StringComparison.Ordinal);
        var first = Text("همه‌ی پیام‌ها");
        Press("ShowPrevious");
        Assert.NotEqual(first, Text("همه‌ی پیام‌ها"));
        Press("ShowNext");
        Assert.Equal(first, Text("همه‌ی پیام‌ها"));
        Press("ShowPopup");
        clock.Run(.5);
        Assert.Contains(process.Scenes.All<PopupGroup>(), static popup => popup.Request is not null);
        Assert.Empty(errors);
    }
}
