namespace Tarnwick.Lobby.Account;

/// <summary>The introduction is over, and told this much of the new player.</summary>
/// <param name="Gender">"Male" or "Female".</param>
/// <param name="Age">In years.</param>
public sealed record OnTutorialEndsEvent(string Gender, int Age, int HowManyToPlay = 0) : IMasterWorkerArgs;

/// <summary>Makes an account for a guest out of what he has answered in the introduction. He types nothing, his name is drawn.</summary>
/// <param name="textVersion">Is not to be seen meanwhile.</param>
public sealed class TabAuthenticationTutorialSignup(Introduction introduction, Widget textVersion, Func<Task> deviceStatusSync) : DoorTab(deviceStatusSync)
{
    static readonly Dictionary<VellErrorCode, Refusal> refusals = new()
    {
        [VellErrorCode.NameIsNotUniq] = new("ErrorOnTutorialSignup"),
        [VellErrorCode.AuthAccessDenied] = new("InvalidRequestAuth"),
        [VellErrorCode.InvalidRequest] = new("InvalidRequestAuth"),
        [VellErrorCode.OldVersion] = new("VersionIncorrect"),
    };

    bool isAsking;

    public override void Init() =>
        MasterBroadcast.SubscripBroadcast(this, (OnTutorialEndsEvent told) => OnTutorialEndsCallback(told));

    public override void Active()
    {
        textVersion.Active = false;
        introduction.Run();
    }

    public override void InActive() => introduction.Hide();

    Task OnTutorialEndsCallback(OnTutorialEndsEvent told)
    {
        textVersion.Active = true;
        return TryToSignup(told.Gender, told.Age);
    }

    async Task TryToSignup(string gender, int age)
    {
        if (isAsking) return;
        isAsking = true;
        try
        {
            var answer = await Waiting.For(() => Ask(key => VellApi.TryToTutorialSignup(key, age, gender), static answer => answer.ErrorCode));
            // A login that fails at its very end still brings the key, without which nobody gets back in.
            if (answer.AuthKey is { Length: > 0 } key) UpdateAuthKey(key);
            if (answer.Success)
            {
                OnAuthenticationDoneEvent(AuthenticationTabs.Signup);
                EventTracerExtensions.AddEvent("Finish Signup Successfully", "Gender", gender);
                return;
            }
            GameProcess.Current.Log.Warning(TabName, $"Error TryToSignup {answer.ErrorCode}");
            // Behind whatever he is told, he stands at the beginning again.
            OnChangedTab(AuthenticationTabs.Signup);
            if (answer.ErrorCode == VellErrorCode.PostFailed) Connection.Retry(() => TryToSignup(gender, age).Detach(this)).Detach(this);
            else (refusals.GetValueOrDefault(answer.ErrorCode) ?? new("ErrorOnTutorialSignupDefault")).Tell();
        }
        finally { isAsking = false; }
    }
}
