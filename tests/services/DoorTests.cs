using Tarnwick.Lobby.Account;
using Tarnwick.Scenes;

namespace Tarnwick.Tests.Services;

/// <summary>From the start of the program to the lobby.</summary>
public sealed class DoorTests
{
    [Fact]
    public void AGuestIsInAfterThreeTouchesAndIsKnownFromThenOn()
    {
        using var door = new Doorstep();
        foreach (var button in (string[])["Guest", "Female", "Older"]) door.Tap(button);
        door.Until(() => door.Scene == LobbyScene.Name);
        var (id, name) = Me();
        Assert.StartsWith("مهمان ", name);
        Assert.True(door.House.Backend.Knows(id, door.Phone.The<Device>().Id, out var account));
        Assert.Equal(name, account!.DisplayName);

        // The next start of the program asks him nothing.
        var asked = false;
        door.Phone.Do(() => door.Phone.Scenes.Load(RestarterScene.Name).Detach("test"));
        door.Until(() => door.Scene == LoginScene.Name);
        door.Until(() =>
        {
            asked |= door.Phone.Scenes.Find<Door>() is { IsVisible: true };
            return door.Scene == LobbyScene.Name;
        });
        Assert.False(asked);
        Assert.Equal((id, name), Me());
        Assert.Empty(door.Errors);

        (string, string) Me()
        {
            var known = door.Phone.Scenes.Find<PublicData>()!.dataHandler;
            return (known.Text(PublicDataKeys.UniqId), known.Text(PublicDataKeys.DisplayName));
        }
    }
}
