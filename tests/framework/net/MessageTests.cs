using System.Numerics;

namespace Tarnwick.Tests.Framework;

public class MessageTests
{
    readonly GameProcess process = new("phone", DateTime.UnixEpoch, 1);
    readonly List<string> log = [];

    public MessageTests() => process.Log.Written.Add(entry => log.Add($"{entry.Tag}: {entry.Text}"));

    /// <summary>One field of each kind that can be sent.</summary>
    [Message("", Direction.ToServer)]
    sealed class Everything : Message
    {
        public bool Bool = true;
        public int Int = -2;
        public float Float = 1;
        public DayOfWeek Enum = DayOfWeek.Friday;
        public string Text = "سabc", Nothing = null!;
        public string[] Texts = ["a", "", "b"], NoTexts = null!;
        public Vector2 Vector2 = new(1, 2);
        public Vector3[] Vectors = [new(1, 2, 3)];
        public Quaternion Quaternion = new(1, 2, 3, 4);
        public CustomDynamicData[] Data = [new("a", 5), new("b", "x"), new("b", true)];
        public CustomDynamicDataHandler Store = new([new("a", 1f), new("b", 2), new("a", Vector3.One)]);

        public override void Travel(Wire wire)
        {
            wire.Bool(ref Bool);
            wire.Int(ref Int);
            wire.Float(ref Float);
            wire.Enum(ref Enum);
            wire.Text(ref Text);
            wire.Text(ref Nothing);
            wire.Texts(ref Texts);
            wire.Texts(ref NoTexts);
            wire.Vector2(ref Vector2);
            wire.List(ref Vectors, 12, static (Wire w, ref Vector3 v) => w.Vector3(ref v));
            wire.Quaternion(ref Quaternion);
            wire.Data(ref Data);
            wire.Data(Store);
        }
    }

    byte[] Write(params Message[] messages)
    {
        var wire = Wire.Writer();
        process.Run(() => { foreach (var message in messages) MessageManager.WriteSerialized(wire, message); });
        return wire.Written.ToArray();
    }

    void Read(byte[] packets, Direction accepted = Direction.ToServer) =>
        process.Run(() => MessageManager.ReadAllOfPackets(Wire.Reader(packets, 0, packets.Length), 3, accepted));

    [Fact]
    public void FieldsAreWrittenInTheAgreedFormat()
    {
        const string Zero = "00000000", One = "0000803F", Two = "00000040", Three = "00004040", Four = "00008040";
        Assert.Equal(string.Concat([
            "25232284E49CF2CB", "01", "FEFFFFFF", One, "05000000", "05000000D8B3616263", Zero,
            "0300", "0100000061", Zero, "0100000062", "0000",
            One, Two, "01000000", One, Two, Three, One, Two, Three, Four,
            "03000000", "0100000061", Zero, "05000000", "0100000062", "01000000", "0100000078", "0100000062", "03000000", "01",
            "03000000", "0100000061", "02000000", One, "0100000062", Zero, "02000000", "0100000061", "04000000", One, One, One,
        ]), Convert.ToHexString(Write(new Everything())));

        Everything? arrived = null;
        process.Run(() => MessageManager.SubscribeReusable<Everything>(this, message => arrived = message));
        var sent = new Everything { Text = "", Texts = [], Vectors = [], Data = [], Int = 7 };
        Read(Write(sent));
        Assert.Equal(("", "", 7, DayOfWeek.Friday), (arrived!.Text, arrived.Nothing, arrived.Int, arrived.Enum));
        Assert.Equal(new Quaternion(1, 2, 3, 4), arrived.Quaternion);
        Assert.Empty(arrived.NoTexts);
        // A key that is set twice keeps its first position and its last value.
        Assert.Equal([("a", Vector3.One), ("b", Vector3.Zero)], arrived.Store.data.Select(entry => (entry.key, entry.value.vector3Value)));
    }

    [Fact]
    public void OlderPeersUnderstandTheFirstMessage()
    {
        var hello = Write(new MessageConnectionData { BlackList = null! });
        Assert.Equal("50BA34B55377A1BA", Convert.ToHexString(hello.AsSpan(0, 8)));
        Assert.Equal(38, hello.Length);
        Assert.Equal(8, Write(new MessageConnectionCustomMatchData()).Length);
    }

    [Fact]
    public void EachMessageReachesTheLastReceiverOfItsClass()
    {
        var heard = new List<string>();
        object before = new(), now = new();
        process.Run(() =>
        {
            MessageManager.SubscribeReusable<MessageConnectionData>(before, _ => heard.Add("before"));
            MessageManager.SubscribeNetSerializableByPeer(now, (MessageConnectionData hello, int peer) =>
                heard.Add($"{hello.UniqId} from {peer}"));
            MessageManager.SubscribeReusable<MessageConnectionCustomMatchData>(now, _ => throw new InvalidOperationException("broken"));
            MessageManager.RemoveSubscriptions(before);
        });
        MessageConnectionData a = new() { UniqId = "a" }, b = new() { UniqId = "b" };
        Read(Write(a, b));
        Read(Write(new MessageConnectionCustomMatchData()));
        Read(Write(new Everything()));
        Read(Write(a), Direction.ToPhone);
        Read([.. Write(b), 1, 2]);
        Assert.Equal(["a from 3", "b from 3", "b from 3"], heard);
        Assert.Equal(5, log.Count);
        Assert.StartsWith("Second Receiver: MessageConnectionData", log[0]);
        Assert.StartsWith("Receive Packet Error from 3: System.InvalidOperationException: broken", log[1]);
        process.Run(() => MessageManager.RemoveSubscription<MessageConnectionData>());
        Read(Write(a));
        Assert.Equal(3, heard.Count);
    }
}
