namespace Tarnwick.Backend;

/// <summary>Lets players prove who they are by their Google account.</summary>
public static class GoogleAuthManager
{
    /// <summary>Lets the player choose his Google account in the browser. Answers a proof for the backend; null when he gave up.</summary>
    public static Task<string?> StartGoogleAuthAsync(CancellationToken cancel = default) =>
        GameProcess.Current.The<BrowserReturn>().Ask(DataBaseManager.Urls.GetUrlWithTag("GoogleAuth"), cancel);
}
