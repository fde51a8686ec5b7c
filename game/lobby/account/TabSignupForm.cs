namespace Tarnwick.Lobby.Account;

public readonly record struct SignedUp(bool Success, VellErrorCode ErrorCode, string AuthKey, string OfferedNames = "") : IVellAnswer;

/// <summary>Makes an account from what the player has said of himself.</summary>
public abstract class TabSignupForm(Component owner, View page, SignupForm form) : BaseAuthenticationTab(owner, page)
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

    string offeredNames = "";

    protected SignupForm Form => form;
    protected override IReadOnlyDictionary<VellErrorCode, Refusal> Refusals => refusals;

    /// <summary>What is reported when the player comes to the form.</summary>
    protected abstract string Opened { get; }

    protected abstract Task<SignedUp> Request(string requestKey);

    /// <summary>The account's key is kept already.</summary>
    protected abstract void Finished();

    public override void Active()
    {
        form.buttonSignup.Pressed = () => TryToSignup().Detach(this);
        if (Page is { IsHidden: true }) EventTracerExtensions.AddEvent(Opened);
        base.Active();
    }

    async Task TryToSignup()
    {
        var answer = await Ask(async () =>
        {
            var answer = await WithKey(Request);
            UpdateAuthKey(answer.AuthKey);
            offeredNames = answer.OfferedNames ?? "";
            return answer;
        });
        if (answer.Success) Finished();
    }

    protected override void Refuse(VellErrorCode error)
    {
        form.SuggestedName = offeredNames;
        if (offeredNames.Length > 0) EventTracerExtensions.AddEvent("Error Duplicate name", "SignUp", "Rename");
        base.Refuse(error);
    }
}
