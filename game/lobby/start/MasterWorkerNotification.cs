namespace Tarnwick.Lobby;

/// <summary>Registers the phone for push messages after the sign-in.</summary>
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
        Process.Log.Info("Push", "Registering for push messages.");
        try
        {
            service.TokenReceived.Add(OnTokenReceived);
            service.MessageReceived.Add(OnMessageReceived);
        }
        catch (Exception e) { Process.Log.Error("Notif Init Failed: ", e); }
        Process.Log.Info("Push", "Registered.");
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
        if (await push.Prepare() is not { Length: > 0 } missing) Process.Log.Info("Push", "The phone has what push messages need.");
        else Process.Log.Warning("Push", $"The phone lacks what push messages need: {missing}");
    }

    void OnTokenReceived(string token)
    {
        Process.Log.Info("Push", "A token has arrived.");
        if (token.Length > 0) Token = token;
    }

    void OnMessageReceived(string sender) => Process.Log.Info("Push", $"Received a new message from: {sender}");

    /// <summary>If the token arrives too late for this sign-in, it is used at the next.</summary>
    async Task SyncToken()
    {
        if (Token.Length == 0 || (await VellApi.GetProfile())?.Display is not { NotificationId.Length: 0 } me) return;
        await VellApi.SetNotificationId(Token, Process.The<Device>().AppVersion);
        if (DataBaseManager.Urls.Push is not { } settings) return;
        if (registration is null) Object.Add(new SceneObject("Registration") { Components = [registration = new() { Settings = settings }] });
        registration.RegID = Token;
        registration.UserID = me.UniqId;
        registration.DoSendRegID = true;
    }
}
