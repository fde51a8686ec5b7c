namespace Tarnwick.Lobby.Account;

/// <summary>A tab's way over Google's page in the browser. What comes back is only taken while the tab still wants it.</summary>
sealed class GoogleVisit
{
    CancellationTokenSource visit = new();

    /// <summary>What proves the player's Google account to the backend; null when he came back without it.</summary>
    public Task<string?> Begin()
    {
        End();
        visit = new();
        return GoogleAuthManager.StartGoogleAuthAsync(visit.Token);
    }

    public void End() => visit.Cancel();
}
