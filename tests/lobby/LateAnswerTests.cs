using Tarnwick.Scenes;
using Tarnwick.Tests.Services;

namespace Tarnwick.Tests.Lobby;

/// <summary>A player is called to his table while the lobby still waits for answers.</summary>
public sealed class LateAnswerTests : Quarter
{
    [Fact]
    public void LateRepliesShowNothingAfterTheLobbyHasClosed()
    {
        var phone = Phone("مهسا", House.Friend("مهسا"));
        void Leave(Action before)
        {
            phone.Do(() =>
            {
                before();
                phone.Scenes.Load("Street").Detach(this);
            });
            Town.Clock.Run(.5);
            phone.Do(() => phone.Scenes.Load(LobbyScene.Name).Detach(this));
        }

        for (var frames = 0; frames < 30; frames++)
        {
            Town.Clock.Run(frames / 60d);
            Leave(static () => { });
        }
        Town.Clock.Run(2);
        string[] buttons = [.. phone.Scenes.All<Button>().Where(static button => button is { Canvas: not null, Pressed: not null, Interactable: true })
            .Select(static button => button.Name).Distinct()];
        foreach (var name in buttons)
        {
            var before = Town.Errors.Count;
            Leave(() => phone.Scenes.All<Button>().FirstOrDefault(button => button.Name == name && button.Canvas is not null)?.Press());
            Town.Clock.Run(2);
            for (; before < Town.Errors.Count; before++) Town.Errors[before] = $"{name}: {Town.Errors[before]}";
        }
        Assert.True(buttons.Length > 20);
        Assert.Empty(Town.Errors);
    }
}
