namespace Tarnwick.Lobby;

/// <summary>Asks whoever comes with a new Google account how he wants to be called. It asks to be opened when Google's answer is there.</summary>
public sealed class TabAuthenticationCompleteGoogleSignup(Component owner, View page, SignupForm form, Button buttonBack) : TabSignupForm(owner, page, form)
{
    string googleToken = "";

    protected override string Opened => "Open Complete Signup Google";

    public override void RunCommand(string commandName, ITabCommandData? iArgs)
    {
        if (commandName != AuthenticationTabs.CollectGoogleToken || iArgs is not TabCommandCustom { Data: [string token, ..] }) return;
        googleToken = token;
        OnChangedTab(TabName);
    }

    public override void Active()
    {
        buttonBack.Pressed = () => OnChangedTab(AuthenticationTabs.Signup);
        base.Active();
    }

    protected override async Task<IKeyTaken> Request(string requestKey) =>
        await VellApi.TryToSignupWithGoogle(requestKey, Form.DisplayName, Form.Gender, Form.AgeIsGT16, googleToken);

    protected override void Finished()
    {
        OnAuthenticationDoneEvent(AuthenticationTabs.Signup);
        EventTracerExtensions.AddEvent("Finish Signup Successfully", new Dictionary<string, object>());
    }
}
