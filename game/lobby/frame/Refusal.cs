namespace Tarnwick.Lobby;

/// <summary>The popup for an error code from the backend.</summary>
/// <param name="Popup">Name of the popup in the group "Login".</param>
public sealed record Refusal(string Popup)
{
    static readonly Dictionary<VellErrorCode, Refusal> usual = new()
    {
        [VellErrorCode.PostFailed] = new("FailedConnection") { IsSilence = true },
        [VellErrorCode.BackendProblem] = new("FailedConnection"),
        [VellErrorCode.PhoneNumberNotExist] = new("PhoneNumberNotExist"),
        [VellErrorCode.AuthenticationCodeFailed] = new("PhoneNumberValidationCodeFailed"),
        [VellErrorCode.PhoneNumberValidationCodeFailed] = new("PhoneNumberValidationCodeFailed"),
        [VellErrorCode.CantAuthenticate] = new("PhoneNumberIsInAuthProcess"),
        [VellErrorCode.RepetitivePhoneNumber] = new("ProfileComplete_NumberUsedBefore") { Group = "Lobby" },
        [VellErrorCode.CantSendCodeYet] = new("CantSendCodeYet"),
        [VellErrorCode.GoogleAlreadyAssigned] = new("GoogleAlreadyAssigned") { Next = AuthenticationTabs.Signup },
        [VellErrorCode.GoogleAccountNotFound] = new("GmailUserNotFound"),
        [VellErrorCode.GoogleAccountCanNotValidate] = new("GoogleAccountCanNotValidate"),
        [VellErrorCode.CantLoginWithPhoneNumber] = new("CantLoginWithPhoneNumber"),
        [VellErrorCode.PhoneNumberDoesNotMatch] = new("InvalidPhoneNumber"),
        [VellErrorCode.AuthAccessDenied] = new("TooMuchInvalidRequest"),
        [VellErrorCode.InvalidCredentials] = new("InvalidCredentials"),
        [VellErrorCode.InvalidAuthRequest] = new("CodeIsOver"),
        [VellErrorCode.CantSigninYet] = new("CantSigninYet"),
        [VellErrorCode.AccountLocked] = new("AccountLocked"),
        [VellErrorCode.InvalidPhoneNumber] = new("InvalidPhoneNumber"),
        [VellErrorCode.AccessLimited] = new("ProfileComplete_AccessLimited") { Group = "Lobby" },
        [VellErrorCode.ThereIsNoReward] = new("CantTakeRewardInThisTime") { Group = "Lobby" },
        [VellErrorCode.NameIsNotUniq] = new("NameIsNotUniq"),
        [VellErrorCode.StartEndSpace] = new("StartEndSpace") { Group = "Profile" },
        [VellErrorCode.TwoOrMoreSpace] = new("TwoOrMoreSpace") { Group = "Profile" },
        [VellErrorCode.TwoOrMoreHalfSpace] = new("TwoOrMoreHalfSpace") { Group = "Profile" },
        [VellErrorCode.HasSpecialChars] = new("HasSpecialChars") { Group = "Profile" },
        [VellErrorCode.HasBadWords] = new("HasBadWords") { Group = "Profile" },
        [VellErrorCode.NotEnoughCharacter] = new("NotEnoughCharacter") { Group = "Profile" },
    };

    public string Group { get; init; } = "Login";

    /// <summary>Analytics event for the refusal, and the screen's number for this case.</summary>
    public string Event { get; init; } = "";
    public int? Code { get; init; }

    /// <summary>Whether the form also shows its hint about other help.</summary>
    public bool Notice { get; init; }

    /// <summary>Whether nobody has answered. That can be the fault of a friend's services.</summary>
    public bool IsSilence { get; init; }

    /// <summary>Name of the tab to open afterwards.</summary>
    public string Next { get; init; } = "";

    /// <summary>The popup for an error: the screen's own, or else the usual one. There is one for every error.</summary>
    /// <param name="other">The popup for unknown errors.</param>
    public static Refusal Of(VellErrorCode error, IReadOnlyDictionary<VellErrorCode, Refusal>? own = null, string other = "InvalidRequest") =>
        own?.GetValueOrDefault(error) ?? usual.GetValueOrDefault(error) ?? new(other);

    public void Tell()
    {
        Popups.Tell(Group, Popup, IsSilence ? Connection.SilenceTexts : []).Detach(this);
        if (Event.Length == 0) return;
        if (Code is { } code) EventTracerExtensions.AddEvent(Event, "Code", code);
        else EventTracerExtensions.AddEvent(Event);
    }
}
