namespace Tarnwick.Lobby;

/// <summary>Has the player's phone registered for push messages once he has signed in, so that he can be called to his table.</summary>
public sealed class MasterWorkerNotification : MasterWorkerAsync
{
    const string Key = "NotificationId";

    IPushService? service;
    TivFCM? registration;

    string Token
    {
        get => Process.The<Preferences>().Get(Key);
        set => Process.The<Preferences>().Set(Key, value);
    }

    public override Task ActiveMasterWorker()
    {
        service = Process.The<Device>().Push;
        if (service is null) return Task.CompletedTask;
        service.TokenReceived.Add(OnTokenReceived);
        service.MessageReceived.Add(OnMessageReceived);
        MasterBroadcast.SubscripBroadcast(this, (VellLoggedInEvent _) =>
        {
            Config(service).Detach(this);
            SyncToken().Detach(this);
        });
        return Task.CompletedTask;
    }

    protected override void OnDestroyed()
    {
        service?.TokenReceived.Remove(OnTokenReceived);
        service?.MessageReceived.Remove(OnMessageReceived);
        base.OnDestroyed();
    }

    async Task Config(IPushService push)
    {
        if (await push.Prepare() is { Length: > 0 } missing) Process.Log.Warning("Push", $"The phone lacks what push messages need: {missing}");
    }

    void OnTokenReceived(string token)
    {
        if (token.Length > 0) Token = token;
    }

    void OnMessageReceived(string sender) => Process.Log.Info("Push", $"Received a new message from: {sender}");

    /// <summary>A name that comes too late for this sign-in is there for the next.</summary>
    async Task SyncToken()
    {
        if (Token.Length == 0 || DataBaseManager.Urls.Push is not { } settings) return;
        if ((await VellApi.GetProfile())?.Display is not { NotificationId.Length: 0 } me) return;
        if (registration is null) Object.Add(new SceneObject("Registration") { Components = [registration = new() { Settings = settings }] });
        (registration.RegID, registration.UserID, registration.DoSendRegID) = (Token, me.UniqId, true);
    }
}
