namespace Tarnwick.Backend;

/// <summary>Lets players prove their Google account.</summary>
public static class GoogleAuthManager
{
    /// <summary>Lets the player choose his Google account in the browser. Returns a proof for the backend; null if he gave up.</summary>
    public static async Task<string?> StartGoogleAuthAsync(CancellationToken cancel = default)
    {
        var proof = await GameProcess.Current.The<BrowserReturn>().Ask(DataBaseManager.Urls.GetUrlWithTag("GoogleAuth"), cancel: cancel);
        // After cancelling on Google's own page, the browser comes back with an empty code.
        return proof?.Split('&').Contains("code=") == true ? null : proof;
    }
}
