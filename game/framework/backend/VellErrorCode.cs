namespace Tarnwick.Framework;

/// <summary>Error codes of the web API. Unnamed ones stay plain numbers.</summary>
public enum VellErrorCode
{
    Ok = 0, PostFailed = 1, NotRegistered = 41, PhoneNumberNotExist = 50, PhoneNumberUsedBefore = 51,
    PhoneNumberCodeSentBefore = 52, AuthenticationCodeFailed = 57, InternalError = 92, AccountBanned = 101,
    BackendProblem = 102, NotSignedUp = 103, AccountAlreadySignedUp = 104, CantReachDatabase = 105, PlayerNotFound = 106,
    CurrencyIsNotEnough = 107, DontHaveLastMatch = 108, NameIsNotUniq = 109, InvalidCertificate = 110,
    InvalidBundleIdentity = 111, CantAuthenticate = 112, PhoneNumberValidationCodeFailed = 113, RepetitivePhoneNumber = 114,
    CantSendCodeYet = 115, AlreadyHaveItem = 116, MatchMakerIsFull = 118, ErrorInAccess = 119, ServerUpdating = 120,
    YouAreBannedFromMatchQueueInThisSession = 121, GoogleAlreadyAssigned = 122, GoogleAccountNotFound = 123,
    GoogleAccountCanNotValidate = 124, CantLoginWithPhoneNumber = 125, PhoneNumberDoesNotMatch = 126,
    OldTokenFromOwnPlayerPurchaseSuccess = 151, OldTokenFromOwnPlayerPurchaseFail = 152, OldTokenFromOtherPlayer = 153,
    AliveInvoiceWithUnknownStatus = 154, RefundInvoice = 155, InvalidToken = 156, OldToken = 157, CantFindInvoice = 158,
    ItemIsNotAvailable = 191, DuplicateGroupName = 192, HaveNotMoreReviewLeft = 211, AuthAccessDenied = 301,
    InvalidCredentials = 302, InvalidRequest = 311, InvalidAuthRequest = 312, ThereIsNoMoreReportReview = 315,
    DontAllowToReviewReportCases = 316, FileNotExist = 319, CantSigninYet = 321, AccountLocked = 332, OperationFailed = 402,
    AccessDenied = 403, InvalidPhoneNumber = 411, UnAuthenticated = 416, CreditIsOver = 418, TryLater = 420, OldVersion = 421,
    OutOfDateMatchResult = 501, ThereIsNoReward = 899, CustomMessage = 999, InvalidGiftCode = 1002, IllegalRequest = 1003,
    AccessLimited = 1004, Social_GroupNameIsNotUniq = 1009, GroupIsMaxLevelMember = 1013, UserValidationFailed = 1020,
    UserHasNotLastRoundData = 1021, UserHasNotCurrentRoundData = 1022, LimitedMaxGroupCount = 1022, CantAddFriend = 1024,
    InvalidPurchaseToken = 1025, CantAddReferral = 1027, GiftCodeUsedBefore = 1029, InvoiceNotExist = 1031, InvoiceClosedAlready = 1032,
    UsedTokenBefore = 1033, ProfileUnComplete = 1034, StartEndSpace = 2001, TwoOrMoreSpace = 2002, TwoOrMoreHalfSpace = 2003,
    HasSpecialChars = 2004, HasBadWords = 2005, NotEnoughCharacter = 2006,
}
