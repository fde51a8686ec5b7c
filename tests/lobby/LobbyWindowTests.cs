using System.Numerics;
using Tarnwick.Lobby;
using Tarnwick.Look;
using Tarnwick.Scenes;

namespace Tarnwick.Tests.Lobby;

public class LobbyWindowTests
{
    readonly HandClock clock = new();
    readonly GameProcess phone = new("phone");
    readonly Canvas canvas = new();

    public LobbyWindowTests()
    {
        phone.Scenes.Define("windows", () => [.. WorkerScene.Of([new MasterWorkerCharacterCatcherHud()]), canvas]);
        Phone.Begin(phone, "windows");
        clock.Add(phone);
        clock.Run(.1);
    }

    /// <summary>Each window names him, and its pages and buttons must leave him room. On a phone there is none.</summary>
    [Fact]
    public void SomebodyStandsBehindTheButtonsOfEveryWideWindow()
    {
        foreach (var type in typeof(LobbyWindow).Assembly.GetTypes().Where(static type =>
            type.IsSubclassOf(typeof(LobbyWindow)) && type != typeof(AccountWindow) && type.GetConstructor([]) is not null))
        {
            LobbyWindow window = null!;
            phone.Do(() =>
            {
                canvas.Add(window = (LobbyWindow)Activator.CreateInstance(type)!);
                window.ShowNow();
            });
            foreach (var size in (Vector2[])[new(450, 1000), new(1280, 800), new(360, 640)])
            {
                phone.Do(() => phone.The<Screen>().Resize(size));
                phone.Do(canvas.LayoutNow);
                clock.Run(.1);
                phone.Do(canvas.LayoutNow);
                var (head, figure) = ((Widget)window.Below<Frame>().Single().Children[0], window.Foot.Below<Portrait>().SingleOrDefault());
                Assert.True(size.X > size.Y ? figure?.OnCanvas.Y > head.OnCanvas.Bottom : figure is null, $"{window.Name} in {size}");
            }
            phone.Do(window.DestroyNow);
        }
    }

    /// <summary>The narrator begins to speak while the menu is still open. When the queue has opened, its chat is there.</summary>
    [Fact]
    public void TheNarratorLeavesAPageThatOpensBelowHim()
    {
        var (page, narrator) = (default(View)!, default(View)!);
        phone.Do(() =>
        {
            phone.The<Screen>().Resize(new(1280, 800));
            canvas.Add(page = new QueueView());
            canvas.Add(narrator = PopupWindows.OfLobby().Single(static group => group.groupName == PopupGroupName.RulingMessageCitizen).View);
            narrator.Show();
        });
        foreach (var isOpen in new[] { false, true, false })
        {
            phone.Do(isOpen ? page.ShowNow : page.HideNow);
            clock.Run(.1);
            phone.Do(canvas.LayoutNow);
            phone.Do(() => Assert.Equal(isOpen, narrator.OnCanvas.X >= canvas.Room.X - Frame.Side));
        }
    }

    /// <summary>Two variants have a godfather, with other powers.</summary>
    [Fact]
    public void CardsOfRolesWithOtherPowersHaveOtherNames()
    {
        var known = clock.Ask(phone, new MasterJobGetAllCharacterInfos());
        (string Name, string Powers)[] cards = [];
        phone.Do(() => cards = [.. known.CharacterObjectInfos.Select(role => RoleSheet.Args(role, known))
            .Select(static card => (card.CharacterDisplayName, card.Informations)).Distinct()]);
        Assert.Equal(cards.Length, cards.DistinctBy(static card => card.Name).Count());
        Assert.Contains(cards, static card => card.Name == "پدرخوانده، چهارسو");
    }
}
