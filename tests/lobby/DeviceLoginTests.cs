using Tarnwick.Lobby;

namespace Tarnwick.Tests.Lobby;

public class DeviceLoginTests
{
    [Theory]
    [InlineData(" مهسا", "StartEndSpace")]
    [InlineData(" ", "StartEndSpace")]
    [InlineData("a  b", "TwoOrMoreSpace")]
    [InlineData("می\u200c\u200cرود", "TwoOrMoreHalfSpace")]
    [InlineData("می\u200cرود", "HasSpecialChars")]
    [InlineData("a@b", "HasSpecialChars")]
    [InlineData("زكي", "HasSpecialChars")]
    [InlineData("ab", "NotEnoughCharacter")]
    [InlineData("abcdefghijklm", "NotEnoughCharacter")]
    [InlineData("ABC", "")]
    public void NamesAreCheckedBeforeTheyAreSent(string name, string popup)
    {
        new GameProcess("phone").Do(() =>
        {
            var login = new MasterWorkerLogin { signInView = new(), signInButton = new(), inputField = new(), ruleToggle = new() };
            Assert.Equal(popup, login.Fault(name));
        });
    }

    /// <summary>A new phone's player is asked for a name. The next start asks him nothing.</summary>
    [Fact]
    public void AKnownPhoneSignsInWithoutAQuestion()
    {
        using var door = new Tests.Services.Doorstep();
        door.Until(() => door.Find("Guest") is not null);
        var (complete, view) = (0, default(View)!);
        MasterWorkerLogin login = null!;
        door.Phone.Do(() =>
        {
            login = new() { signInView = view = new(), signInButton = new(), inputField = new("مهسا"), ruleToggle = new() };
            login.onLoginCompleteEvent.Add(_ => complete++);
            door.Phone.Scenes.Kept.Add(new Canvas { Components = [login], Children = [view] });
            login.ActiveMasterWorker().Detach("test");
            login.LoginStart();
        });
        door.Until(() => view.IsVisible);
        Assert.False(login.signInButton.Interactable);
        door.Phone.Do(() => login.ruleToggle.IsOn = true);
        door.Phone.Do(login.signInButton.Press);
        door.Until(() => complete == 1);
        Assert.Equal("مهسا", door.Me.Name);
        Assert.True(view.IsHidden);
        door.Phone.Do(login.LoginStart);
        door.Until(() => complete == 2);
        Assert.Empty(door.Errors);
    }
}
