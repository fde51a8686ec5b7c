namespace Tarnwick.Backend;

/// <summary>The reasons of reports, with the web API's numbers.</summary>
public enum ReportId
{
    اطلاق_نقش = 0,
    بي_احترامي = 1,
    تباني_کردن = 2,
    صحبت_هاي_نا_مرتبط = 3,
    ترک_بازي = 4,
    رده_سني_اشتباه = 5,
    گفتو_گو_نامناسب = 20,
    قسم_خوردن = 7,
    صحبت_نکردن = 6,
    قضاوت_نادرست = 40,
    اسم_نامناسب_ميز = 54,
}

/// <summary>A reason as players read it.</summary>
public sealed record ReportScriptableObjectHud(ReportId reportId, string title, string description);

/// <summary>The reasons offered in a setup, in order.</summary>
public sealed record SetupReports(string setupId, ReportId[] reportsId);

public static class ReportReasons
{
    /// <summary>All reasons, in the order in which they are offered.</summary>
    public static ReportScriptableObjectHud[] All => DataFile.Read<ReportScriptableObjectHud[]>("reports/Reasons") ?? [];

    /// <summary>The reasons that are offered during a match.</summary>
    public static ReportScriptableObjectHud[] For(string setup) =>
        Array.Find(DataFile.Read<SetupReports[]>("reports/Setups") ?? [], reports => reports.setupId == setup) is { } chosen
            ? [.. chosen.reportsId.Select(static id => Array.Find(All, reason => reason.reportId == id)).OfType<ReportScriptableObjectHud>()]
            : [.. All.Where(static reason => reason.reportId is not (ReportId.ترک_بازي or ReportId.قضاوت_نادرست or ReportId.اسم_نامناسب_ميز))];
}
