namespace Tarnwick.Devtools;

/// <summary>A message with many players and much data about each, to notice its cost.</summary>
abstract class TestMessage : Message
{
    const int Players = 20;

    public LobbyPlayerInfo[] PlayerInfos = [];

    public override void Travel(Wire wire) => wire.List(ref PlayerInfos, 12, LobbyPlayerInfo.Travel);

    protected static LobbyPlayerInfo[] Full(string filler, int times)
    {
        var custom = string.Concat(Enumerable.Repeat(filler, times));
        return [.. Enumerable.Range(0, Players).Select(i => new LobbyPlayerInfo($"UniqId-{i}", $"Name-{i}", new([new("Custom", custom)])))];
    }
}

[Message("_Test.TestNetwork.TestMessageClient", Direction.ToServer)]
sealed class TestMessageClient : TestMessage
{
    public static TestMessageClient Filled() => new() { PlayerInfos = Full("SADADASDASDASDAS", 28) };
}

[Message("_Test.TestNetwork.TestMessageServer", Direction.ToPhone)]
sealed class TestMessageServer : TestMessage
{
    public static TestMessageServer Filled() => new() { PlayerInfos = Full("AWDAWDAWDAWDWAD", 44) };
}
