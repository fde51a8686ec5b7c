namespace Tarnwick.Backend;

/// <summary>The ways into an account. It keeps no key: whoever asked stores what he gets.</summary>
public sealed class MasterWorkerAuthAPI : AccountWorker
{
    static readonly string[] program = [.. Program, "bundle_version"];

    public override void ActiveMasterWorker()
    {
        Serve((VellKnockKnockJob job) => Post("KnockKnock", Program, job));
        Serve((VellDirectSigninJob job) => SignIn("DirectSignin", program, job));
        Serve((VellTryToSignupJob job) => SignIn("RequestToSignup", program, job));
        Serve((VellTryToSignupWithGoogleJob job) => SignIn("GoogleSignup", program, job));
        Serve((VellTryToTutorialSignupJob job) => SignIn("RequestToTutorialSignup", program, job));
        Serve((VellRequestToSigninJob job) => Post("RequestToSignin", Program, job));
        Serve((VellRequestToForceSigninJob job) => Post("RequestToForceSignin", Program, job));
        Serve((VellCompleteSigninJob job) => SignIn("CompleteSignin", [.. Device, "bundle_version"], job));
    }
}
