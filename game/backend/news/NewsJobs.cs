namespace Tarnwick.Backend;

public static partial class VellApi
{
    public static Task<VellSyncNewsJobCallback> SyncNews() => Ask(new VellSyncNewsJob());
    public static async Task<NewsInfo[]?> GetNewses() => (await Ask(new VellGetNewsesJob())).Newses;

    /// <param name="interact">What the player did with it: "Open" or "Reject".</param>
    public static Task<VellSeenNewsJobCallback> SeenNews(string newsId, string interact) => Ask(new VellSeenNewsJob(newsId, interact));

    /// <summary>Loads the tips shown in the queue.</summary>
    public static Task<VellSyncTipsJobCallback> SyncTips() => Ask(new VellSyncTipsJob());
    public static async Task<TipsDetail?> GetTips() => (await Ask(new VellGetTipsJob())).TipsData;

    /// <summary>Loads the texts about the rules for behaviour.</summary>
    public static Task<VellSyncStaticInfoJobCallback> SyncStaticInfo() => Ask(new VellSyncStaticInfoJob());
    public static async Task<StaticInfo?> GetStaticInfo() => (await Ask(new VellGetStaticInfoJob())).Info;
}

/// <summary>Opened by a touch on the news: a web page, or a place in the menu.</summary>
public enum NewsBehaviorType { Url, MenuNavigate }

/// <summary>How insistently the news is shown.</summary>
public enum NewsType { UnNecessary, Necessary, Force }

public sealed record NewsInfo(
    [Key("id")] string NewsId, string Status, [Key("image_url")] string NewsImageUrl, NewsBehaviorType BehaviorType, string BehaviorData, NewsType Type)
{
    public bool Seen => Status == "Seen";
}

/// <param name="ShowPeriod">Seconds for which each tip is shown.</param>
public sealed record TipsDetail(int ShowPeriod, [Key("tips")] TipInfo[] TipsInfo);
public sealed record TipInfo(int Id, string Title, string Description);

public sealed record StaticInfo([Key("warning_light")] WarningLightInfo WarningLightInfo);

/// <summary>The texts about warning lights: violations, steps and consequences.</summary>
public sealed record WarningLightInfo(string ViolationsText, LightStep[] StepsText, string ImpactText);
public sealed record LightStep(string StepText);

public readonly record struct VellSyncNewsJob : IMasterJobArgs<VellSyncNewsJobCallback>;
public readonly record struct VellSyncNewsJobCallback(bool Success, VellErrorCode ErrorCode, [Key("news")] NewsInfo[] Newses) : IVellAnswer;

public readonly record struct VellGetNewsesJob : IMasterJobArgs<VellGetNewsesJobCallback>;
public readonly record struct VellGetNewsesJobCallback(NewsInfo[]? Newses) : IMasterJobCallback;

public readonly record struct VellSeenNewsJob(string NewsId, [Key("interact")] string InterAct) : IMasterJobArgs<VellSeenNewsJobCallback>;
public readonly record struct VellSeenNewsJobCallback(bool Success, VellErrorCode ErrorCode) : IVellAnswer;

public readonly record struct VellSyncTipsJob : IMasterJobArgs<VellSyncTipsJobCallback>;
public readonly record struct VellSyncTipsJobCallback(bool Success, VellErrorCode ErrorCode, [Key("tips_data")] TipsDetail? TipsDetail)
    : IVellAnswer;

public readonly record struct VellGetTipsJob : IMasterJobArgs<VellGetTipsJobCallback>;
public readonly record struct VellGetTipsJobCallback(TipsDetail? TipsData) : IMasterJobCallback;

public readonly record struct VellSyncStaticInfoJob : IMasterJobArgs<VellSyncStaticInfoJobCallback>;
public readonly record struct VellSyncStaticInfoJobCallback(bool Success, VellErrorCode ErrorCode, [Key("static_info")] StaticInfo? Info)
    : IVellAnswer;

public readonly record struct VellGetStaticInfoJob : IMasterJobArgs<VellGetStaticInfoJobCallback>;
public readonly record struct VellGetStaticInfoJobCallback(StaticInfo? Info) : IMasterJobCallback;
