using Tarnwick.Scenes;
using Tarnwick.Tests.Backend;

namespace Tarnwick.Tests.Lobby;

/// <summary>Whether a player's phone can notify him when his table is ready.</summary>
public sealed class NotificationTests : IDisposable
{
    readonly BackendClient client = new();

    public void Dispose() => client.Dispose();

    sealed class Phone : Device, IPushService
    {
        public override IPushService Push => this;
        public Signal<string> TokenReceived { get; } = new();
        public Signal<string> MessageReceived { get; } = new();
        public Task<string> Prepare() => Task.FromResult("");
    }

    string[] SignIn()
    {
        client.SignIn();
        client.Clock.Run(2);
        return [.. client.Server.Requests.Select(static request => request.Path).Where(static path => path.Contains("RegID"))
            .Select(static path => path[..path.IndexOf("&Hash", StringComparison.Ordinal)])];
    }

    [Fact]
    public void APhoneIsRegisteredWhenItsPlayerSignsIn()
    {
        Phone phone = null!;
        client.Process.Do(() =>
        {
            DataBaseManager.Setup(DataBaseManager.Urls with { Push = new(new(client.Server.Root), "salt") });
            client.Process.Use<Device>(phone = new());
            client.Process.Scenes.Kept.Add(StarterScene.Lasting());
        });
        client.Clock.Run(.1);
        Assert.Empty(SignIn());
        client.Process.Do(() => phone.TokenReceived.Raise("t 1"));
        client.Process.Do(() => phone.TokenReceived.Raise(""));
        Assert.Equal(["/?RegID=t%201&UserID=u1"], SignIn());
        Assert.DoesNotContain("t 1", $"{client.Log}");
    }
}
