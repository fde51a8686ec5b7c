using System.Security.Cryptography;
using Tarnwick.Voice;

namespace Tarnwick.Services;

/// <summary>Where the talk service is, and how it recognises players.</summary>
public sealed record TalkSettings(int Port)
{
    /// <summary>Shared only with the web API. It is new at each start, so older keys no longer work.</summary>
    public string Secret { get; } = RandomNumberGenerator.GetHexString(64);

    public TalkRooms Rooms { get; } = new();

    /// <summary>The address and key with which only this player can connect.</summary>
    /// <param name="host">Name by which he reaches the services.</param>
    public CommunicationLineInfo LineOf(string uniqueId, string host) => new($"{host}:{Port}", "tarnwick", "local", TalkToken.KeyOf(Secret, uniqueId));
}

/// <summary>Lets the members of a channel talk and write to each other: those of a lobby, or of a finished match.</summary>
public sealed class TalkServer : Component
{
    const int LongestId = 64;

    /// <summary>Most connections for one player. A new one closes the oldest.</summary>
    const int MostLines = 4;

    sealed class Member(int peer, int speaker, string account)
    {
        readonly TextAllowance texts = new();

        public int Peer => peer;
        public int Speaker => speaker;
        public string Account => account;
        public string Channel { get; set; } = "";
        public bool Hears { get; set; }
        public bool Reads { get; set; }
        public bool MaySay(string text) => texts.Allows(text);
    }

    readonly TalkSettings settings;
    readonly NetworkTransportUdp transport = new() { IsPatient = true };
    readonly Dictionary<int, Member> members = [];

    /// <summary>Limits how often a player joins, whichever connection he uses, because everybody there is told.</summary>
    readonly Allowance<string> joins = new(atOnce: 10, TimeSpan.FromSeconds(5));

    int speakers;

    TalkServer(TalkSettings settings) => this.settings = settings;

    /// <summary>Makes a process the talk service. It needs a process of its own, because other servers would take its connections for theirs.</summary>
    public static void Begin(GameProcess process, TalkSettings settings)
    {
        var server = new TalkServer(settings);
        process.Run(() => process.Scenes.Kept.Add(new SceneObject("Talk") { Components = [server.transport, server] }));
    }

    protected override void OnStart()
    {
        transport.OnServerDisconnectedEvent += peer =>
        {
            if (members.Remove(peer, out var gone)) Leave(gone);
        };
        MessageManager.SubscribeNetSerializableByPeer<MessageTalkLogin>(this, Login);
        MessageManager.SubscribeNetSerializableByPeer<MessageTalkJoin>(this, Join);
        MessageManager.SubscribeNetSerializableByPeer<MessageTalkSay>(this, Say);
        _ = new VoiceRelay(transport.NetManager, peer => members.GetValueOrDefault(peer) is { Hears: true } speaker
            ? new(speaker.Speaker, Others(speaker).Where(static other => other.Hears).Select(static other => other.Peer))
            : null);
        if (transport.StartListening((ushort)settings.Port)) Process.Log.Info("Talk", $"Port {settings.Port}");
        else Process.Quit(code: 1);
    }

    long Now => TalkToken.Seconds(Process.Date);

    IEnumerable<Member> Others(Member member) =>
        !Belongs(member) ? [] : members.Values.Where(other => other != member && other.Channel == member.Channel && Belongs(other));

    /// <summary>A player who has left or was removed can neither speak nor hear from that moment on.</summary>
    bool Belongs(Member member) => settings.Rooms.Admits(member.Channel, member.Account);

    void Tell(Member member, Message message) => MessageManager.SendPacketToTarget(message, member.Peer, transport.NetManager);

    void Login(MessageTalkLogin hello, int peer)
    {
        if (members.ContainsKey(peer)) return;
        if (hello.Account.Length is 0 or > LongestId
            || !TalkToken.IsGood(hello.Token, TalkToken.KeyOf(settings.Secret, hello.Account), hello.Account, "", Now))
        {
            Process.Log.Warning("Refused Guest", $"Connection {peer} is not who it claims to be.");
            transport.Disconnect(peer);
            return;
        }
        if (members.Values.Where(member => member.Account == hello.Account).ToArray() is { Length: >= MostLines } his) transport.Disconnect(his[0].Peer);
        transport.MarkIdentified(peer);
        members[peer] = new(peer, ++speakers, hello.Account);
        Tell(members[peer], new MessageTalkLoggedIn());
    }

    void Join(MessageTalkJoin wish, int peer)
    {
        if (!members.TryGetValue(peer, out var member)) return;
        Leave(member);
        if (wish.Channel.Length == 0 || !joins.TryTake(member.Account) || !settings.Rooms.Admits(wish.Channel, member.Account)
            || !TalkToken.IsGood(wish.Token, TalkToken.KeyOf(settings.Secret, member.Account), member.Account, wish.Channel, Now)) return;
        member.Channel = wish.Channel;
        member.Hears = wish.Audio;
        member.Reads = wish.Text;
        Member[] all = [.. Others(member), member];
        foreach (var other in all)
        {
            Tell(other, About(member, all.Length));
            if (other != member) Tell(member, About(other, all.Length));
        }
    }

    void Leave(Member member)
    {
        Member[] others = [.. Others(member)];
        foreach (var other in others) Tell(other, About(member, others.Length + 1, leaves: true));
        member.Channel = "";
        member.Hears = false;
        member.Reads = false;
    }

    static MessageTalkParticipant About(Member member, int count, bool leaves = false) => new()
    {
        Channel = member.Channel, Account = member.Account, Speaker = member.Speaker, Count = count, Leaves = leaves,
    };

    void Say(MessageTalkSay said, int peer)
    {
        if (!members.TryGetValue(peer, out var member) || !member.Reads || !member.MaySay(said.Text)
            || settings.Rooms.NameOf(member.Channel, member.Account) is not { } name) return;
        foreach (var other in Others(member).Append(member))
            if (other.Reads) Tell(other, new MessageTalkSaid { Account = member.Account, DisplayName = name, Text = said.Text });
    }
}
