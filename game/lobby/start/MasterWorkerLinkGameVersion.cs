namespace Tarnwick.Lobby;

/// <summary>Sends players with an old program to the download page, and has old bundles downloaded again.</summary>
public sealed class MasterWorkerLinkGameVersion : MasterWorkerLink<MasterWorkerGameVersion>
{
    /// <summary>Checks the version after a sign-in by the device alone.</summary>
    public void LoginCompleteCallback(LoginCompleteEvent login) => Worker.CheckVersion(sync: true).Detach(this);

    /// <summary>Tells the player that his program is too old. He can't go on without an update.</summary>
    public void IncorrectVersionCallback(GetCustomDataEvent wanted)
    {
        // The sign-in page says why.
        if (wanted.IsNewer) return;
        EventTracerExtensions.AddEvent("Force Update msg");
        if (!wanted.BundleVersionIsCorrect) Worker.OnBundleVersionInvalid();
        else
            MasterJobManager.DoJob(new MasterJobAddPopupMaster(
                "Login", "VersionIncorrect", PopupGroupName.Message, BackgroundButton: false, [() => Worker.GotoDownloadPage(wanted.VersionUrl)])).Detach(this);
    }

    /// <summary>The program has become out of date while the player was in the lobby.</summary>
    public void IncorrectVersionInLobbyCallback(GetCustomDataEvent wanted)
    {
        // The host has gone back to an older version, as the sign-in page says.
        if (wanted.IsNewer) Process.Scenes.Load("Login").Detach(this);
        else if (!wanted.BundleVersionIsCorrect) Worker.OnBundleVersionInvalid();
        else
            MasterJobManager.DoJob(new MasterJobAddPopupMessage("Login", "VersionIncorrectInLobby", BackgroundButton: false, [new("بیرون رفتن", Leave)]))
                .Detach(this);

        void Leave()
        {
            Worker.GotoDownloadPage(wanted.VersionUrl);
            Process.Scenes.Load("Login").Detach(this);
        }
    }
}
