namespace Tarnwick.Lobby;

/// <summary>Asks a player with a new Google account for his name. Opens itself when Google has answered.</summary>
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
