namespace Tarnwick.Backend;

/// <summary>Signs a phone in by its device id alone.</summary>
sealed class MasterWorkerAuthentication : AccountWorker
{
    public override void ActiveMasterWorker()
    {
        Serve((VellLoginJob job) => SignIn("Login", [.. Program, .. VellApi.DeviceFacts], job));
        Serve((VellSignUpJob job) => SignIn("Signup", Device, job));
        Serve((VellProjectStatusJob job) => Post("ProjectStatus", Phone, job));
        Serve((VellLogoutJob job) => Post("Logout", [.. Player, "login_public_ip", "current_public_ip", "release_store", "version"], job));
    }
}
