namespace Tarnwick.Lobby;

/// <summary>Asks the backend what the player may do. Sent once he has signed in.</summary>
public readonly record struct MasterJobInitAuthorizationManager : IMasterJobArgs;

/// <param name="Feature">One of <see cref="FeatureName"/>.</param>
/// <param name="ShowWhy">Whether a refusal is explained to the player.</param>
public readonly record struct MasterJobCheckAccessForFeature(string Feature, bool ShowWhy) : IMasterJobArgs<MasterJobCheckAccessForFeatureCallback>;
public readonly record struct MasterJobCheckAccessForFeatureCallback(bool HaveAccess, FeatureAccessData? FeatureAccessData) : IMasterJobCallback;

/// <summary>Asks whether the player's profile is complete enough.</summary>
/// <param name="ShowResponse">Whether he is asked for what is missing. Then the answer waits for his.</param>
public readonly record struct MasterJobCheckLocalAccessForFeature(string Feature, bool ShowResponse)
    : IMasterJobArgs<MasterJobCheckLocalAccessForFeatureCallback>;
public readonly record struct MasterJobCheckLocalAccessForFeatureCallback(bool Access) : IMasterJobCallback;

/// <summary>Behaviour of a screen when a feature is refused.</summary>
public static class FeatureAccessResponse
{
    public const string
        SHOW_COMPLETE_PROFILE_PHONE_NUMBER = "ShowCompleteProfilePhoneNumber", SHOW_COMPLETE_PROFILE_BIRTH_DATE = "ShowCompleteProfileBirthDate",
        DO_NOTHING = "DoNothing";
}

/// <param name="Response">One of <see cref="FeatureAccessResponse"/>.</param>
public sealed record CheckLocalAccessForFeatureEvent(string Feature, bool Access, string Response) : IMasterWorkerArgs;

/// <summary>Helps a player who can't pay for a seat to get gold.</summary>
/// <param name="Price">Gold that he needs.</param>
public readonly record struct MasterJobHelpWithGold(int Price) : IMasterJobArgs<MasterJobHelpWithGoldCallback>;
public readonly record struct MasterJobHelpWithGoldCallback(bool HasEnough) : IMasterJobCallback;

public static class AuthorizationManagerExtensions
{
    /// <summary>Whether the player's profile, the backend and judged reports all allow something. He is told the reason for a refusal.</summary>
    /// <param name="limitName">One of <see cref="ReportJobName"/>.</param>
    public static Task<bool> CheckFullAccess(string featureName, string limitName) => new Gates(featureName, limitName).Pass();
}
