namespace Tarnwick.Services.Api;

/// <summary>Features and limits as phones call them. Any other name would have no effect.</summary>
static class KnownNames
{
    public static readonly string[] Features = Of(typeof(FeatureName)), Limits = Of(typeof(ReportJobName));

    static string[] Of(Type constants) => [.. constants.GetFields().Select(static name => (string)name.GetRawConstantValue()!)];
}
