namespace Tarnwick.Match.Systems;

/// <summary>Puts players into the order in which they speak.</summary>
public sealed class MasterWorkerTalkingHead : MasterWorkerAsync
{
    readonly IBaseTalkingHeadAlgorithm[] algorithms =
        [new TalkingHeadAlgorithmIrregular(), new TalkingHeadAlgorithmRegular(), new TalkingHeadAlgorithmJumpStep()];

    public override Task ActiveMasterWorker() => Task.CompletedTask;

    /// <summary>Orders the players by one of the known ways; an unknown one, or one that doesn't apply, gives way to the first that does.</summary>
    public List<EntityPlayer> CalculateAlgorithm(int algorithmId, List<EntityPlayer> playerIds, string? lastTalkingHeadId, int nightCount)
    {
        var wished = Array.Find(algorithms, algorithm => algorithm.Id == algorithmId);
        if (wished?.Check(playerIds, nightCount) != true) wished = algorithms.First(algorithm => algorithm.Check(playerIds, nightCount));
        return wished.Calculate([.. playerIds.OrderBy(static player => player.PlayerNumber())], lastTalkingHeadId, nightCount);
    }
}

/// <summary>One way of putting players, who come sorted by their seats, into the order in which they speak.</summary>
public interface IBaseTalkingHeadAlgorithm
{
    int Id { get; }
    bool Check(List<EntityPlayer> players, int nightCount);
    List<EntityPlayer> Calculate(List<EntityPlayer> seated, string? lastTalkingHeadId, int nightCount);
}

/// <summary>From anybody in either direction, as chance will have it.</summary>
sealed class TalkingHeadAlgorithmIrregular : IBaseTalkingHeadAlgorithm
{
    public int Id => 0;
    public bool Check(List<EntityPlayer> players, int nightCount) => true;

    public List<EntityPlayer> Calculate(List<EntityPlayer> seated, string? lastTalkingHeadId, int nightCount)
    {
        var random = GameProcess.Current.Random;
        return seated.GetSpeakingOrder(random.Next(Math.Max(1, seated.Count)), clockwise: random.NextDouble() < .5);
    }
}

/// <summary>From both ends and from the middle, night by night; only for the first nights.</summary>
sealed class TalkingHeadAlgorithmRegular : IBaseTalkingHeadAlgorithm
{
    public int Id => 1;
    public bool Check(List<EntityPlayer> players, int nightCount) => nightCount <= 4;

    public List<EntityPlayer> Calculate(List<EntityPlayer> seated, string? lastTalkingHeadId, int nightCount) => nightCount switch
    {
        0 or 1 => seated.GetSpeakingOrder(seated.Count - 1, clockwise: false),
        3 => seated.GetSpeakingOrder(seated.Count / 2, clockwise: true),
        4 => seated.GetSpeakingOrder(seated.Count / 2, clockwise: false),
        _ => seated.GetSpeakingOrder(0, clockwise: true),
    };
}

/// <summary>Backwards, and three seats further each time; whoever has left in the meantime does not change the order of the others.</summary>
sealed class TalkingHeadAlgorithmJumpStep : IBaseTalkingHeadAlgorithm
{
    int lastNumber;

    public int Id => 2;
    public bool Check(List<EntityPlayer> players, int nightCount) => players.Count > 3;

    public List<EntityPlayer> Calculate(List<EntityPlayer> seated, string? lastTalkingHeadId, int nightCount)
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
    /// <summary>Everybody once, from one seat on around the table.</summary>
    public static List<EntityPlayer> GetSpeakingOrder(this List<EntityPlayer> seated, int startingIndex, bool clockwise) =>
        [.. Enumerable.Range(0, seated.Count).Select(i => seated[(startingIndex + (clockwise ? i : seated.Count - i)) % seated.Count])];
}
