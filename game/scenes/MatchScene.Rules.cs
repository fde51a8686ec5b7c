namespace Tarnwick.Scenes;

// The rules that decide a match, and the announcements to everybody.
public sealed partial class MatchScene
{
    readonly MasterWorkerCalculator calculator = new();
    readonly MasterWorkerGameStatus gameStatus = new() { Links = [new MasterWorkerLinkGameStatus()] };
    readonly MasterWorkerGameLog gameLog = new();
    readonly MasterWorkerScore scores = new();
    readonly MasterWorkerScoreLogCalculator accuracies = new();
    readonly MasterWorkerGameOver gameOver = new() { Links = [new MasterWorkerGameOverLink(), new OutcomeTeller()] };
    readonly MasterWorkerLinkGameStatusNetwork statusNetwork;
    readonly MasterWorkerGameOverLinkNetwork gameOverNetwork = new();

    void BindRules()
    {
        var logLink = new MasterWorkerLinkGameLog();
        var scoreLink = new MasterWorkerLinkScore();
        gameLog.Links = [logLink];
        scores.Links = [scoreLink];

        gameStatus.onGameStatusChangedEvent.Add(statusNetwork.OnGameStatusChangedCallback);
        gameStatus.onStatusMessageChangedEvent.Add(statusNetwork.OnStatusMessageChangedCallback);
        gameStatus.onGameStatusVisualEffectChange.Add(statusNetwork.OnGameVisualEffectChangeCallback);
        gameOver.onGameEndedEvent.Add(scoreLink.GameOverCallback);
        gameOver.onGameEndedEvent.Add(logLink.EndGame);
        gameOver.onGameOverEvent.Add(gameOverNetwork.GameOveredEventCallback);
    }
}
