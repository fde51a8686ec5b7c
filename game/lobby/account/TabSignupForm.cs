namespace Tarnwick.Lobby.Account;

public readonly record struct SignedUp(bool Success, VellErrorCode ErrorCode, string AuthKey, string OfferedNames = "");

/// <summary>Makes an account from what the player has said of himself.</summary>
public abstract class TabSignupForm(Func<Task> deviceStatusSync) : DoorTab(deviceStatusSync)
{
    static readonly Dictionary<VellErrorCode, Refusal> refusals = new()
    {
        [VellErrorCode.NameIsNotUniq] = new("NameIsNotUniq"),
        [VellErrorCode.AuthAccessDenied] = new("FailedConnection"),
        [VellErrorCode.InvalidRequest] = new("InvalidRequest"),
        [VellErrorCode.OldVersion] = new("VersionIncorrect"),
        [VellErrorCode.StartEndSpace] = new("StartEndSpace") { Group = "Profile" },
        [VellErrorCode.TwoOrMoreSpace] = new("TwoOrMoreSpace") { Group = "Profile" },
        [VellErrorCode.TwoOrMoreHalfSpace] = new("TwoOrMoreHalfSpace") { Group = "Profile" },
        [VellErrorCode.HasSpecialChars] = new("HasSpecialChars") { Group = "Profile" },
        [VellErrorCode.HasBadWords] = new("HasBadWords") { Group = "Profile" },
        [VellErrorCode.NotEnoughCharacter] = new("NotEnoughCharacter") { Group = "Profile" },
    };

    bool isAsking;

    protected abstract View Panel { get; }
    protected abstract SignupForm Form { get; }

    /// <summary>What is reported when the player comes to the Form.</summary>
    protected abstract string Opened { get; }

    protected abstract Task<SignedUp> Request(string requestKey);

    /// <summary>The account's key is kept already.</summary>
    protected abstract void Finished();

    public override void Active()
    {
        Form.buttonSignup.Pressed = () => TryToSignup().Detach(this);
        if (Panel.IsVisible) return;
        Panel.Show();
        EventTracerExtensions.AddEvent(Opened);
    }

    public override void InActive() => Panel.Hide();

    async Task TryToSignup()
    {
        if (isAsking) return;
        isAsking = true;
        try
        {
            var answer = await Waiting.For(() => Ask(Request, static answer => answer.ErrorCode));
            // A login that fails at its very end still brings the key, without which nobody gets back in.
            if (answer.AuthKey is { Length: > 0 } key) UpdateAuthKey(key);
            if (answer.Success) Finished();
            else ErrorReaction(answer);
        }
        finally { isAsking = false; }
    }

    void ErrorReaction(SignedUp answer)
    {
        var refusal = Refusal.Of(answer.ErrorCode, refusals);
        refusal.Tell();
        Form.SuggestedName = answer.OfferedNames ?? "";
        if (Form.SuggestedName.Length > 0) EventTracerExtensions.AddEvent("Error Duplicate name", "SignUp", "Rename");
        if (refusal.Next.Length > 0) OnChangedTab(refusal.Next);
    }
}
