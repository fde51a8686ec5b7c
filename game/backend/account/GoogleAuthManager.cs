namespace Tarnwick.Backend;

/// <summary>Lets players prove who they are by their Google account.</summary>
public static class GoogleAuthManager
{
    /// <summary>Has the player choose his account in the browser. What comes back proves it to the backend; null when he didn't.</summary>
    public static Task<string?> StartGoogleAuthAsync(CancellationToken cancel = default) =>
        GameProcess.Current.The<BrowserReturn>().Ask(DataBaseManager.Urls.GetUrlWithTag("GoogleAuth"), cancel);
}
