namespace Tarnwick.Lobby.Account;

/// <summary>For whoever has an account and comes with another phone: by Google, or by his telephone number.</summary>
public sealed class TabAuthenticationLoginSelect(TabAuthenticationLoginSelectInfo info) : BaseAuthenticationTab
{
    const string Unavailable = "Error unavailable number in Recovery Panel";

    static readonly Dictionary<VellErrorCode, Refusal> refusals = new()
    {
        [VellErrorCode.PhoneNumberNotExist] = new("PhoneNumberNotExist") { Event = Unavailable, Code = 1 },
        [VellErrorCode.PhoneNumberDoesNotMatch] = new("InvalidPhoneNumber") { Event = Unavailable, Code = 2 },
        [VellErrorCode.InvalidPhoneNumber] = new("InvalidPhoneNumber") { Event = "Error Wrong number in Recovery Panel" },
    };

    readonly GoogleVisit google = new();

    public override void Active()
    {
        info.buttonGoogle.Pressed = () => ButtonGoogleCallback().Detach(this);
        info.buttonPhoneNumber.Pressed = () => OnChangedTab(AuthenticationTabs.RecoveryStep1);
        info.buttonBack.Pressed = () => OnChangedTab(AuthenticationTabs.Signup);
        info.Show();
    }

    public override void InActive()
    {
        google.End();
        info.Hide();
    }

    async Task ButtonGoogleCallback()
    {
        if (await google.Begin() is not { Length: > 0 } proof) return;
        var answer = await Waiting.For(() => VellApi.SendRequestToRecoveryWithGoogle(proof));
        if (answer.Success)
        {
            EventTracerExtensions.AddEvent("Success Recovery Account", "Location", "Main Menu");
            OnAuthenticationDoneEvent(AuthenticationTabs.InGameRecoveryStep2);
            return;
        }
        var refusal = Refusal.Of(answer.ErrorCode, refusals);
        refusal.Tell();
        if (refusal.Next.Length > 0) OnChangedTab(refusal.Next);
    }
}
