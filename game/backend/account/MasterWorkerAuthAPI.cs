namespace Tarnwick.Backend;

/// <summary>Signs players up and in. It doesn't store keys; the caller does.</summary>
sealed class MasterWorkerAuthAPI : AccountWorker
{
    static readonly string[] program = [.. Program, "bundle_version"], owner = [.. Device, "unique_id", "bundle_identity"];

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
        Serve((VellRequestToRecoveryAccountJob job) => Post("RequestToRecoveryAccount", [.. Program, "unique_id"], job));
        Serve((VellRequestToRecoveryAccountWithGoogleJob job) => SignIn("RecoveryAccountWithGoogle", Device, job));
        Serve((VellRequestToRecoveryAccountWithGoogleInGameJob job) => SignIn("RecoveryAccountWithGoogle_InGame", Device, job));
        Serve((VellRequestToAuthenticateDeviceJob job) => Post("RequestToAuthenticateDevice", owner, job));
        Serve((VellRequestToAuthenticateDeviceWithGoogleJob job) => Post("RequestToAuthenticateDeviceWithGoogle", owner, job));
        Serve((VellCompleteDeviceAuthJob job) => SignIn("CompleteDeviceAuth", [.. Device, "unique_id"], job));
    }
}
