using Tarnwick.Lobby;
using Tarnwick.Scenes;

namespace Tarnwick.Tests.Services;

/// <summary>What the news tell players, and which screens they open.</summary>
public sealed class NewsTests
{
    [Fact]
    public void NewsAreShownOnceAfterAMatchAndLeadToTheirSubject()
    {
        using var door = new Doorstep();
        door.EnterAsGuest();
        MenuButton Training() => door.Seen<MenuButton>().First(static way => way.Name == "Training");
        bool IsNew() => Training().Below<Label>().Any(static label => label is { Text: "1", IsActive: true });
        door.Until(IsNew);
        Assert.False(door.Reads("ببینم"));

        var (id, device) = (door.Me.Id, door.Phone.The<Device>().Id);
        door.House.Backend.MatchBegan(new() { MatchId = "m", Port = 0, UniqIds = [id], deviceIds = [device] }, new Dictionary<string, string>());
        door.House.Backend.MatchEnded("m", new("m", TeamNames.Citizen, 60, 1, true, [new() { UniqId = id, CharacterName = CharacterNames.Citizen }], []));
        Return();
        door.Until(() => door.Reads("خبر قهوه‌خانه"));
        door.Clock.Run(.5);
        door.Phone.Do(() => door.Phone.The<Input>().TapOn(door.Seen<Button>().First(static button => button.Text == "ببینم")));
        door.Until(() => door.Seen<TrainingWindow>().Any(static window => window.IsVisible));
        door.Clock.Run(1);

        Return();
        door.Clock.Run(3);
        Assert.False(door.Reads("خبر قهوه‌خانه") || IsNew());
        Assert.Empty(door.Errors);

        void Return()
        {
            door.Phone.Do(() => door.Phone.Scenes.Load(LobbyScene.Name).Detach("test"));
            door.Clock.Run(.5);
        }
    }
}
