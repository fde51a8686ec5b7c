using Tarnwick.Voice;

namespace Tarnwick.Lobby;

/// <summary>The numbers are those of the blackboard's "CommunicationStatus".</summary>
public enum TalkState { LoggedOut, LoggedIn, LoggingIn, LoggingOut }

/// <summary>A phone's connection to the talk service: one account, in one channel.</summary>
public sealed class TalkClient : Component
{
    /// <summary>Seconds to wait for a login or for joining a channel.</summary>
    const double Timeout = 1;

    /// <summary>Days for which a token is valid. The service looks at its own clock, and a phone's may be late, or have stood still while the machine slept.</summary>
    const double TokenTime = 7;

    readonly Dictionary<int, string> participants = [];
    CommunicationLineInfo? service;
    string account = "", channel = "";

    public required NetworkTransportUdp transport { get; init; }
    public required VoiceLine line { get; init; }

    public TalkState State
    {
        get;
        private set
        {
            if (field == value) return;
            field = value;
            StateChanged.Raise(value);
        }
    }

    /// <summary>The name by which the service knows this phone; empty before its first login.</summary>
    public string Account => account;

    /// <summary>Whether the player is in a channel.</summary>
    public bool HasJoined => channel.Length > 0;

    public Signal<TalkState> StateChanged { get; } = new();
    public Signal<MessageTalkParticipant> ParticipantChanged { get; } = new();

    /// <summary>Raised when a participant, named by his account, begins or stops to speak.</summary>
    public Signal<(string Account, bool Speaks)> SpeakingChanged { get; } = new();

    public Signal<MessageTalkSaid> Said { get; } = new();

    protected override void OnCreated()
    {
        transport.OnClientConnectedEvent += () => Send(new MessageTalkLogin { Account = account, Token = Token("") });
        transport.OnClientDisconnectedEvent += Forget;
        MessageManager.SubscribeReusable<MessageTalkLoggedIn>(this, _ => State = TalkState.LoggedIn);
        MessageManager.SubscribeReusable<MessageTalkParticipant>(this, UpdateParticipant);
        MessageManager.SubscribeReusable<MessageTalkSaid>(this, Said.Raise);
        line.SpeakingChanged.Add(told =>
        {
            var speaker = told.Speaker == VoiceLine.Self ? account : participants.GetValueOrDefault(told.Speaker);
            if (speaker is not null) SpeakingChanged.Raise((speaker, told.Speaks));
        });
    }

    protected override void OnDestroyed() => MessageManager.RemoveSubscriptions(this);

    void Send(Message message) => MessageManager.SendPacket(message, transport.NetManager);

    string Token(string purpose) =>
        TalkToken.Make(service!.TokenKey, account, purpose, TalkToken.Seconds(Process.Date.AddDays(TokenTime)));

    void UpdateParticipant(MessageTalkParticipant told)
    {
        if (told.Leaves)
        {
            line.Hush(told.Speaker);
            participants.Remove(told.Speaker);
        }
        else participants[told.Speaker] = told.Account;
        if (told.Account == account) channel = told.Channel;
        ParticipantChanged.Raise(told);
    }

    /// <summary>Logs in; false if the service doesn't answer in time. It may still do so later, which the next call would notice.</summary>
    public async Task<bool> Login(CommunicationLineInfo service, string account)
    {
        if (State == TalkState.LoggedIn && this.account == account) return true;
        if (State != TalkState.LoggingIn)
        {
            LogOut();
            if (service.ServerUrl.Split(':') is not [var ip, var port] || !ushort.TryParse(port, out var number)) return false;
            (this.service, this.account) = (service, account);
            (transport.Ip, transport.Port) = (ip, number);
            State = TalkState.LoggingIn;
            transport.Connect().Detach(this);
        }
        return await WaitFor(() => State != TalkState.LoggingIn) && State == TalkState.LoggedIn;
    }

    static async Task<bool> WaitFor(Func<bool> test)
    {
        var end = Process.Time + Timeout;
        await Wait.Until(() => test() || Process.Time > end);
        return test();
    }

    /// <summary>The microphone stays closed, because nobody should be heard without knowing it.</summary>
    public async Task<bool> Join(string name, bool audio, bool text)
    {
        if (State != TalkState.LoggedIn) return false;
        Leave();
        Send(new MessageTalkJoin { Channel = name, Token = Token(name), Audio = audio, Text = text });
        if (!await WaitFor(() => channel == name)) return false;
        line.IsOpen = false;
        if (audio) line.Begin(transport.NetManager);
        return true;
    }

    public void Say(string text)
    {
        if (channel.Length > 0) Send(new MessageTalkSay { Text = text });
    }

    public void Leave()
    {
        if (State == TalkState.LoggedIn && channel.Length > 0) Send(new MessageTalkJoin());
        line.End();
        participants.Clear();
        channel = "";
    }

    public void LogOut()
    {
        if (State == TalkState.LoggedOut) return;
        Leave();
        transport.Disconnect();
        State = TalkState.LoggedOut;
    }

    void Forget()
    {
        line.End();
        participants.Clear();
        (channel, State) = ("", TalkState.LoggedOut);
    }
}
