namespace Tarnwick.Lobby;

/// <summary>Asks the backend what the player may do. It is asked once he has signed in.</summary>
public readonly record struct MasterJobInitAuthorizationManager : IMasterJobArgs;

/// <param name="Feature">One of <see cref="FeatureName"/>.</param>
/// <param name="ShowWhy">Whether a refusal is explained to the player.</param>
public readonly record struct MasterJobCheckAccessForFeature(string Feature, bool ShowWhy) : IMasterJobArgs<MasterJobCheckAccessForFeatureCallback>;
public readonly record struct MasterJobCheckAccessForFeatureCallback(bool HaveAccess, FeatureAccessData? FeatureAccessData) : IMasterJobCallback;

/// <summary>Asks what the phone itself can tell: whether the player's profile is complete enough.</summary>
/// <param name="ShowResponse">Whether the step that is missing opens.</param>
public readonly record struct MasterJobCheckLocalAccessForFeature(string Feature, bool ShowResponse)
    : IMasterJobArgs<MasterJobCheckLocalAccessForFeatureCallback>;
public readonly record struct MasterJobCheckLocalAccessForFeatureCallback(bool Access) : IMasterJobCallback;

/// <summary>What a screen is to do about a refusal.</summary>
public static class FeatureAccessResponse
{
    public const string
        SHOW_COMPLETE_PROFILE_PHONE_NUMBER = "ShowCompleteProfilePhoneNumber", SHOW_COMPLETE_PROFILE_BIRTH_DATE = "ShowCompleteProfileBirthDate",
        DO_NOTHING = "DoNothing";
}

/// <param name="Response">One of <see cref="FeatureAccessResponse"/>.</param>
public sealed record CheckLocalAccessForFeatureEvent(string Feature, bool Access, string Response) : IMasterWorkerArgs;

public static class AuthorizationManagerExtensions
{
    /// <summary>Whether profile, backend and judged reports all let the player do it. Whoever refuses explains it to him.</summary>
    /// <param name="limitName">One of <see cref="ReportJobName"/>.</param>
    public static async Task<bool> CheckFullAccess(string featureName, string limitName)
    {
        if (featureName != FeatureName.NONE)
        {
            if (!(await MasterJobManager.DoJob(new MasterJobCheckLocalAccessForFeature(featureName, ShowResponse: true))).Access) return false;
            if (!(await MasterJobManager.DoJob(new MasterJobCheckAccessForFeature(featureName, ShowWhy: true))).HaveAccess) return false;
        }
        return limitName == ReportJobName.LIMIT_NONE || !(await MasterJobManager.DoJob(new MasterJobCheckLimitFor(limitName))).Result;
    }
}
