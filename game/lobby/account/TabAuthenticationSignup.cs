namespace Tarnwick.Lobby;

/// <summary>The first page on a phone without an account: play as a guest, sign up, or return to an old account.</summary>
public sealed class TabAuthenticationSignup(Component owner, TabAuthenticationSignupInfo info) : TabSignupForm(owner, info, info.form)
{
    protected override string Opened => "Open Signup Panel";

    public override void SetDeviceStatusInfo(DeviceStatusInfo status)
    {
        base.SetDeviceStatusInfo(status);
        info.PhoneNumber = status.PhoneNumber;
    }

    public override void Active()
    {
        info.buttonGotoSignin.Pressed = () =>
        {
            EventTracerExtensions.AddEvent("Tap Recovery Account btn", "Location", "Login");
            OnChangedTab(AuthenticationTabs.SigninSelect);
        };
        info.buttonSignupWithGoogle.Pressed = () => SignUpWithGoogleCallback().Detach(this);
        Form.togglePrivacyPolicy.Changed -= Accepted;
        Form.togglePrivacyPolicy.Changed += Accepted;
        base.Active();
    }

    static void Accepted(bool isOn) => EventTracerExtensions.AddEvent("Accept rules");

    async Task SignUpWithGoogleCallback()
    {
        if (await ProveGoogle() is not { Length: > 0 } proof) return;
        RunCommandRequest(AuthenticationTabs.CollectGoogleToken, new TabCommandCustom([proof]));
    }

    protected override async Task<IKeyTaken> Request(string requestKey)
    {
        var answer = await VellApi.TryToSignup(requestKey, Form.AgeIsGT16, Form.Gender, Form.DisplayName);
        OfferedNames = answer.OfferedNames ?? "";
        return answer;
    }

    protected override void Finished()
    {
        OnAuthenticationDoneEvent(TabName);
        EventTracerExtensions.AddEvent("Finish Signup Successfully", "Gender", Form.Gender);
    }
}
