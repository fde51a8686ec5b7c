using System.Diagnostics.CodeAnalysis;

namespace Tarnwick.Match.Systems;

/// <summary>Sorts players into the order in which they speak.</summary>
public sealed class MasterWorkerTalkingHead : MasterWorkerAsync
{
    readonly IBaseTalkingHeadAlgorithm[] algorithms =
        [new TalkingHeadAlgorithmIrregular(), new TalkingHeadAlgorithmRegular(), new TalkingHeadAlgorithmJumpStep()];

    public override Task ActiveMasterWorker() => Task.CompletedTask;

    public bool FindAlgorithm(int id, [NotNullWhen(true)] out IBaseTalkingHeadAlgorithm? algorithm) =>
        (algorithm = Array.Find(algorithms, known => known.Id == id)) is not null;

    /// <summary>Sorts the players by the algorithm with this id. If it is unknown or doesn't apply, the first that does is used.</summary>
    public List<EntityPlayer> CalculateAlgorithm(
        int algorithmId, List<EntityPlayer> playerIds, string? lastTalkingHeadId, int nightCount, string speakTag)
    {
        if (!FindAlgorithm(algorithmId, out var wished) || !Applies(wished)) wished = algorithms.First(Applies);
        return wished.Calculate([.. playerIds.OrderBy(static player => player.PlayerNumber())], lastTalkingHeadId, nightCount, speakTag);

        bool Applies(IBaseTalkingHeadAlgorithm algorithm) => algorithm.Check(playerIds, lastTalkingHeadId, nightCount, speakTag);
    }
}

/// <summary>Sorts players, given in the order of their seats, into the order in which they speak.</summary>
/// <remarks>The tag is the purpose of their speeches. None of the present algorithms uses it.</remarks>
public interface IBaseTalkingHeadAlgorithm
{
    int Id { get; }
    string Tag { get; }
    bool Check(List<EntityPlayer> players, string? lastTalkingHeadId, int nightCount, string speakTag);
    List<EntityPlayer> Calculate(List<EntityPlayer> seated, string? lastTalkingHeadId, int nightCount, string speakTag);
}

/// <summary>Starts with a random player, in a random direction.</summary>
sealed class TalkingHeadAlgorithmIrregular : IBaseTalkingHeadAlgorithm
{
    public int Id => 0;
    public string Tag => "Irregular";
    public bool Check(List<EntityPlayer> players, string? lastTalkingHeadId, int nightCount, string speakTag) => true;

    public List<EntityPlayer> Calculate(List<EntityPlayer> seated, string? lastTalkingHeadId, int nightCount, string speakTag)
    {
        var random = GameProcess.Current.Random;
        return seated.GetSpeakingOrder(random.Next(Math.Max(1, seated.Count)), clockwise: random.NextDouble() < .5);
    }
}

/// <summary>Starts at either end or in the middle, in turn. Only for the first nights.</summary>
sealed class TalkingHeadAlgorithmRegular : IBaseTalkingHeadAlgorithm
{
    public int Id => 1;
    public string Tag => "Regular";
    public bool Check(List<EntityPlayer> players, string? lastTalkingHeadId, int nightCount, string speakTag) => nightCount <= 4;

    public List<EntityPlayer> Calculate(List<EntityPlayer> seated, string? lastTalkingHeadId, int nightCount, string speakTag) => nightCount switch
    {
        0 or 1 => seated.GetSpeakingOrder(seated.Count - 1, clockwise: false),
        3 => seated.GetSpeakingOrder(seated.Count / 2, clockwise: true),
        4 => seated.GetSpeakingOrder(seated.Count / 2, clockwise: false),
        _ => seated.GetSpeakingOrder(0, clockwise: true),
    };
}

/// <summary>Goes backwards and starts three seats further each time. Players who have left don't change the order of the others.</summary>
sealed class TalkingHeadAlgorithmJumpStep : IBaseTalkingHeadAlgorithm
{
    int lastNumber;

    public int Id => 2;
    public string Tag => "Jump-Step";
    public bool Check(List<EntityPlayer> players, string? lastTalkingHeadId, int nightCount, string speakTag) => players.Count > 3;

    public List<EntityPlayer> Calculate(List<EntityPlayer> seated, string? lastTalkingHeadId, int nightCount, string speakTag)
    {
        if (string.IsNullOrEmpty(lastTalkingHeadId) || seated.Count == 0) return seated.GetSpeakingOrder(seated.Count - 1, clockwise: false);
        var last = seated.FindIndex(player => player.ControllerId == lastTalkingHeadId);
        var start = last >= 0 ? last + 2 : Math.Max(0, seated.FindIndex(player => player.PlayerNumber() > lastNumber)) + 1;
        var order = seated.GetSpeakingOrder(start % seated.Count, clockwise: false);
        lastNumber = order[^1].PlayerNumber();
        return order;
    }
}

static class TalkingHeadSortingUtility
{
    /// <summary>All players once around the table, starting from one seat.</summary>
    public static List<EntityPlayer> GetSpeakingOrder(this List<EntityPlayer> seated, int startingIndex, bool clockwise) =>
        [.. Enumerable.Range(0, seated.Count).Select(i => seated[(startingIndex + (clockwise ? i : seated.Count - i)) % seated.Count])];
}
