using System.Text;

namespace Tarnwick.Tests.Match;

/// <summary>The bytes of messages between phones and the load balancer or a match server: other programs read them, too.</summary>
public class OriginMessageTests
{
    readonly GameProcess process = new("phone", DateTime.UnixEpoch, 1);

    static string Int(int value) => Convert.ToHexString(BitConverter.GetBytes(value));
    static string Text(string text) => Int(Encoding.UTF8.GetByteCount(text)) + Convert.ToHexString(Encoding.UTF8.GetBytes(text));
    static string Bool(bool value) => value ? "01" : "00";

    static readonly LobbySetting setting = new()
    {
        Type = MatchType.Party, Setup = "setup", Deck = "deck", Segment = "segment", MapId = 1, MaxPlayer = 2, MinPlayer = 3, MinWatchMan = 4,
        MaxWatchMan = 5, HavePassword = true, Password = "password", HaveGroupLimit = false, TargetGroupLimit = "group", CanStart = true,
    };

    public static TheoryData<Message, string, string> Packets => new()
    {
        {
            new MessageReceivedCustomCommand { CustomCommand = "RefreshMatchList" },
            "C9C0513ED8068A31", Text("") + Text("RefreshMatchList") + Int(0)
        },
        { new MessageSessionCreated { MatchId = "m" }, "C8E12F0E502E320D", Text("m") },
        {
            new MessageServerReady { MatchId = "m", Ip = "ip", Port = 9050, VoicePort = 9051, Datas = [new("a", "b"), new("number", 5)] },
            "AE4A75962D689A96", Text("m") + Text("ip") + "5A230000" + "5B230000" + Int(2) + Text("a") + Text("b") + Text("number") + Text("")
        },
        {
            new MessageJoinLobbySuccess { LobbyName = "name", LobbyId = "id", LobbySetting = setting },
            "", Text("name") + Text("id") + Int(1) + Text("setup") + Text("deck") + Text("segment") + Int(1) + Int(2) + Int(3) + Int(4) + Int(5)
                + Bool(true) + Text("password") + Bool(false) + Text("group") + Bool(true) + Int(0)
        },
        {
            new MessageLobbySettingChanged { LobbyId = "id", LobbySetting = setting },
            "", Text("id") + Int(1) + Text("password") + Text("segment") + Text("setup") + Text("deck") + Bool(true) + Bool(false) + Text("group")
                + Int(1) + Int(2) + Int(3) + Int(4) + Int(5) + Bool(true)
        },
        {
            new MessageMatchPlayersChanged
            {
                LobbyPlayerGroupInfos = [new("Player", [new("id", "name", new([new("key", true)]))], 4, 10)],
                Joined = new() { ["id"] = "name" }, Kick = true,
            },
            "", Int(1) + Text("Player") + Int(4) + Int(10) + Int(1) + Text("id") + Text("name") + Int(1) + Text("key") + Int(3) + Bool(true)
                + Int(1) + Text("id") + Text("name") + Int(0) + Bool(true)
        },
        {
            new MessageAgentRefreshMatches { Infos = [new("m", MatchType.Tornument, "ip", 7, ["a"])] },
            "", Int(1) + Text("m") + Int(2) + Text("ip") + Int(7) + "0100" + Text("a")
        },
        { new MessagePingAnswer { MatchId = "m", GameStarted = true, PeersCount = 2 }, "", Text("m") + Bool(true) + Int(2) },
        { new MessageMatchPlayersChangedStart { Groups = [new("Player", 4, 10, 7)] }, "", Int(1) + Text("Player") + Int(4) + Int(10) + Int(7) },
        {
            new MessageMatchPlayersChangedEnd { Joined = new() { ["id"] = "name" }, Kicked = true },
            "", Int(1) + Text("id") + Text("name") + Int(0) + Bool(true)
        },

        // From a match server. Some lists have a count of 16 bits, others one of 32.
        {
            new MessageSyncVotes { Data = new() { [3] = [4, 5] }, TargetsControllerIds = ["a"], Tag = VotingTag.Second, Offset = 1 },
            "", Int(1) + Int(3) + "0200" + Int(4) + Int(5) + "0100" + Text("a") + Int(2) + "0000803F"
        },
        {
            new MessageSetPlayerRequest
            {
                EntityId = 3, ControllerId = "a", RequestId = 3, RequestAcceptor = "b", SyncTargetType = SyncTargetType.Player,
                RequestMakerControllerIds = ["c"], Data = [new("key", "text")],
            },
            "", Int(3) + Text("a") + Int(3) + Text("b") + Int(1) + "0100" + Text("c") + Bool(true) + Int(1) + Text("key") + Bool(false) + Int(0) + Int(0) + Text("text")
        },
        {
            new MessageActionSelect { ExecutorEntityId = 3, ExecutorControllerId = "a", IgnoreList = ["b"], ActionName = "Snipe", CanExecute = true, Data = [new("key", "text")] },
            "", Int(3) + Text("a") + "0100" + Text("b") + Text("Snipe") + Bool(true) + Int(1) + Text("key") + Text("text")
        },
        {
            new MessageAddStatusEffectStackOwner { EntityId = 3, ApplierId = "a", StatusName = "Snipe", StatusGroup = "Normal", Appliers = ["a"], TargetIds = ["a"] },
            "", Int(3) + Text("a") + Text("Snipe") + Text("Normal") + Int(1) + Text("a") + Int(0) + "0100" + Text("a")
        },
        { new MessageAddonListVariablesChanged { Id = "add-on", Variables = [new("0", "a")] }, "", Text("add-on") + Int(1) + Text("a") },
        {
            new MessageBelongsListVariablesChanged { Id = "Team", Name = "Mafia", Variables = [new("0", "a"), new("1", "b")] },
            "", Text("Team") + Text("Mafia") + Int(2) + Text("a") + Text("b")
        },
        {
            new MessageAbilityCommandUse { EntityId = 3, Id = "Shot", InstanceId = "one", Command = "Use", Data = [new("Target-Id", "a")] },
            "", Int(3) + Text("Shot") + Text("one") + Text("Use") + Int(1) + Text("Target-Id") + Int(1) + Text("a")
        },
        { new MessageSetActiveCommunicationSenderCommand { ControllerId = "a", EntityId = 3, Active = true }, "", Text("a") + Int(3) + Bool(true) },
    };

    [Theory]
    [MemberData(nameof(Packets))]
    public void MessagesAreWrittenAndReadInTheAgreedFormat(Message message, string id, string fields) => process.Do(() =>
    {
        var wire = Wire.Writer();
        MessageManager.WriteSerialized(wire, message);
        var written = Convert.ToHexString(wire.Written);
        Assert.Equal(fields, written[16..]);
        Assert.StartsWith(id, written);

        var back = (Message)Activator.CreateInstance(message.GetType())!;
        back.Travel(Wire.Reader(wire.Written.ToArray(), sizeof(ulong), wire.Written.Length - sizeof(ulong)));
        wire.Rewind();
        MessageManager.WriteSerialized(wire, back);
        Assert.Equal(written, Convert.ToHexString(wire.Written));
    });
}
