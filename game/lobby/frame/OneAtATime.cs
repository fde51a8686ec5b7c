namespace Tarnwick.Lobby;

/// <summary>Work that a player sets off. A second touch changes nothing while the first is still being answered.</summary>
public sealed class OneAtATime
{
    bool isUnderWay;

    public async Task Do(Func<Task> work)
    {
        // A keyboard reaches the screen through the popup that asks for patience.
        if (isUnderWay) return;
        isUnderWay = true;
        try { await work(); }
        finally { isUnderWay = false; }
    }
}
