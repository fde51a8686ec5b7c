namespace Tarnwick.Backend;

/// <summary>What a player can be reported for. The numbers are also those of the web API.</summary>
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
}

/// <summary>A reason as players read it.</summary>
public sealed record ReportScriptableObjectHud(ReportId reportId, string title, string description);

/// <summary>What players of a setup can be reported for, in the order in which it is offered, where it isn't the usual.</summary>
public sealed record SetupReports(string setupId, ReportId[] reportsId);

public static class ReportReasons
{
    /// <summary>All reasons, in the order in which they are offered.</summary>
    public static ReportScriptableObjectHud[] All => DataFile.Read<ReportScriptableObjectHud[]>("reports/Reasons") ?? [];

    /// <summary>Those that are a matter of a match which still runs.</summary>
    public static ReportScriptableObjectHud[] For(string setup) =>
        Array.Find(DataFile.Read<SetupReports[]>("reports/Setups") ?? [], reports => reports.setupId == setup) is { } chosen
            ? [.. chosen.reportsId.Select(static id => Array.Find(All, reason => reason.reportId == id)).OfType<ReportScriptableObjectHud>()]
            : [.. All.Where(static reason => reason.reportId is not (ReportId.ترک_بازي or ReportId.قضاوت_نادرست))];
}
