namespace Tarnwick.Match.Systems;

/// <summary>Decides when a scenario is over, and who has won.</summary>
public class BaseScenario : Asset
{
    public string sName { get; init; } = "";

    /// <summary>If several checks are added, only the last one counts.</summary>
    public Func<bool>? endGameCheckingEvent { get; set; }
    public string winnerTeam { get; protected set; } = "";

    public virtual void Init() { }

    public bool IsGameEnded()
    {
        if (endGameCheckingEvent is { } ends) return ends();
        GameProcess.Current.Log.Error("End Game Event Didnt Subscribe",
            $"Please Subscribe \"endGameCheckingEvent\" in Your Scenario Init Function.(Scenario Name: {sName})");
        return true;
    }
}

public sealed class ClassicScenario : BaseScenario
{
    public bool cWin { get; set; }
    public bool mWin { get; set; }

    public override void Init() => endGameCheckingEvent += CheckForEndGame;

    public bool CheckForEndGame()
    {
        if (cWin || mWin) winnerTeam = cWin ? "CitizenTeam" : "MafiaTeam";
        return cWin || mWin;
    }
}
