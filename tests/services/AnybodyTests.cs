using System.Diagnostics.CodeAnalysis;
using System.Reflection;
using Tarnwick.Services;
using Tarnwick.Tests.Framework;
using Tarnwick.Tests.Match;

namespace Tarnwick.Tests.Services;

/// <summary>What anybody can do to a server whose port he knows, without an account, a seat or a ticket.</summary>
public sealed class AnybodyTests : IAccounts, ISociety
{
    const string Member = "player-1", Ticket = "ticket", Channel = "lobby";

    /// <summary>Each message with each of these in all its texts: what strangers can know.</summary>
    static readonly string[] texts = ["", "Core", Member, "stranger", Channel, CustomCommandNames.CreateLobby, CustomCommandNames.JoinRandom];

    [Theory]
    [InlineData("match")]
    [InlineData("load balancer")]
    [InlineData("talk")]
    [InlineData("friends")]
    public void NoMessageBringsMoreThanARefusal(string which)
    {
        var (server, network, clock, port) = Open(which);
        var process = new GameProcess("strangers", new(2026, 1, 1, 20, 0, 0), seed: 5);
        process.Use<INetwork>(network);
        List<string> news = [];
        network.Sent.Add(sent =>
        {
            if (sent.From == server) news.AddRange(SentMessages.Read(sent.Bytes).Select(message => $"{message.GetType().Name} to {sent.To.Name}"));
        });
        network.SentOnce.Add(sent =>
        {
            if (sent.From == server) news.Add($"a voice to {sent.To.Name}");
        });
        // News that members get again and again while nothing happens.
        clock.Run(5);
        HashSet<string> usual = [.. news];

        List<string> faults = [];
        foreach (var type in Messages.All.Where(static type => type.GetCustomAttribute<MessageAttribute>()!.Direction == Direction.ToServer))
            foreach (var text in texts)
            {
                news.Clear();
                process.Do(() =>
                {
                    var stranger = network.Open();
                    stranger.Connect("", port);
                    Run(stranger, .2);
                    var wire = Wire.Writer();
                    MessageManager.WriteSerialized(wire, Fill(type, text));
                    stranger.Send(0, wire.Written);
                    stranger.SendOnce(0, wire.Written);
                    Run(stranger, .3);
                    stranger.Stop();
                });
                news.RemoveAll(usual.Contains);
                if (news is not ([] or [$"{nameof(MessageClientDisconnectData)} to strangers"])) faults.Add($"{type.Name} \"{text}\": {string.Join(", ", news)}");
            }
        Assert.Empty(faults);

        void Run(IEndpoint stranger, double seconds)
        {
            for (var end = clock.Time + seconds; clock.Time < end; clock.Run(.05)) stranger.Poll();
        }
    }

    static Message Fill(Type type, string text)
    {
        var message = (Message)Activator.CreateInstance(type)!;
        foreach (var field in type.GetFields())
            if (field.IsLiteral) continue;
            else if (field.FieldType == typeof(string)) field.SetValue(message, text);
            else if (field.FieldType == typeof(string[])) field.SetValue(message, new[] { text });
            else if (field.FieldType == typeof(CustomDynamicData[])) field.SetValue(message, new CustomDynamicData[] { new("Type", "Random"), new("UniqId", text) });
        return message;
    }

    /// <summary>A server at which members are connected.</summary>
    (GameProcess Server, MemoryNetwork Network, HandClock Clock, int Port) Open(string which)
    {
        if (which == "match")
        {
            var table = new ScriptedTable().Table;
            return (table.Server, table.Network, table.Clock, Table.Port);
        }
        var town = new Town();
        if (which == "load balancer")
        {
            town.Balancer.Use<IAccounts>(this);
            var phone = town.Phone(1);
            phone.Queue();
            town.Until(() => phone.IsQueued);
            return (town.Balancer, town.Network, town.Clock, Town.Port);
        }
        const int port = 7300;
        var server = town.Make(which);
        var talk = new TalkSettings(port);
        talk.Rooms.Open(Channel, [(Member, "مهسا")]);
        if (which == "talk") TalkServer.Begin(server, talk);
        else SocialServer.Begin(server, this, port);
        town.Clock.Add(server);
        town.Clock.Run(.1);
        var (until, key) = (TalkToken.Seconds(server.Date) + 60, TalkToken.KeyOf(talk.Secret, Member));
        Enter(town, port, which == "friends"
            ? [new MessageSocialLogin { Ticket = Ticket }]
            :
            [
                new MessageTalkLogin { Account = Member, Token = TalkToken.Make(key, Member, "", until) },
                new MessageTalkJoin { Channel = Channel, Token = TalkToken.Make(key, Member, Channel, until), Audio = true, Text = true },
            ]);
        return (server, town.Network, town.Clock, port);
    }

    void Enter(Town town, int port, Message[] hello)
    {
        var member = town.Make(Member);
        var transport = new NetworkTransportUdp { Port = port };
        member.Do(() => member.Scenes.Kept.Add(new SceneObject("Network") { Components = [transport] }));
        town.Clock.Add(member);
        var heard = 0;
        transport.OnClientDataReceivedEvent += _ => heard++;
        member.Do(() => transport.Connect().Detach(Member));
        town.Until(() => transport.GetClients().Length > 0);
        foreach (var message in hello) member.Do(() => MessageManager.SendPacket(message, transport.NetManager));
        town.Until(() => heard == hello.Length);
    }

    bool IAccounts.Knows(string uniqId, string deviceId, [NotNullWhen(true)] out PlayerAccount? account) =>
        (account = uniqId == Member && deviceId == $"device of {Member}" ? new("مهسا", 1, 1, MayQueue: true, HasNumber: true) : null) is not null;

    void IAccounts.MatchBegan(MatchData match, IReadOnlyDictionary<string, string> regularNames) { }
    void IAccounts.MatchEnded(string matchId, MatchOutcome? outcome) { }
    bool IAccounts.IsFull { set { } }
    void IAccounts.SetOpenLobbies(IReadOnlyList<OpenLobby> lobbies) { }
    void IAccounts.Wrote(string uniqId, string text, IReadOnlyCollection<string> readers) { }

    (int Port, bool IsSecure) ISociety.ServerAddress { set { } }
    string? ISociety.UseTicket(string ticket) => ticket == Ticket ? Member : null;
    void ISociety.PhoneConnected(string uniqId) { }
    void ISociety.PhoneDisconnected(string uniqId) { }
    void ISociety.SetStatus(string uniqId, string status, string details) { }
    Action<string, string, string>? ISociety.OnNews { set { } }
}
