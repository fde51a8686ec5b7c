namespace Tarnwick.Lobby;

/// <summary>The question and the answers for a reason.</summary>
public sealed record ReportReviewCaseInfo(ReportId reasonId, string optionGuilty, string optionInnocent, string optionDontKnow)
{
    public string[] Options => [optionGuilty, optionInnocent, optionDontKnow];
}

/// <summary>Gives the player one case at a time: he hears the recording, and answers. Those who judge like the majority are rewarded.</summary>
public sealed class TabReportReview : BaseReportTab, ITickableClass
{
    const int None = -1;

    static readonly string[] usualOptions = ["گناه کار است", "بی گناه است", "نظری ندارم"];

    static readonly string[] places =
    [
        "یک", "دو", "سه", "چهار", "پنج", "شش", "هفت", "هشت", "نه", "ده", "یازده", "دوازده", "سیزده", "چهارده", "پانزده", "شانزده",
    ];

    static readonly Dictionary<VellErrorCode, Refusal> refusals = new[]
    {
        VellErrorCode.PostFailed, VellErrorCode.HaveNotMoreReviewLeft, VellErrorCode.ThereIsNoMoreReportReview, VellErrorCode.DontAllowToReviewReportCases,
        VellErrorCode.FileNotExist, VellErrorCode.AccessDenied, VellErrorCode.ThereIsNoReward,
    }.ToDictionary(static error => error, static error => new Refusal($"{error}") { Group = "Report" });

    readonly ReviewPage page;
    readonly Component owner;
    readonly ReportReviewCaseInfo[] reportsCaseInfo = DataFile.Read<ReportReviewCaseInfo[]>("reports/Answers") ?? [];
    readonly Errand errand = new(static error =>
    {
        // For this code, the backend sends its own text.
        if (error != VellErrorCode.CustomMessage) Refusal.Of(error, refusals).Tell();
    });

    ReportPoolInfo? report;
    int selectedIndex = None;

    public TabReportReview(ReviewPage page, Component owner) : base(page, ("ReportReviewTutorial", "Review_Tutorial_Seen"))
    {
        this.page = page;
        this.owner = owner;
        TabName = ReportTabs.Review;
        page.buttonReviewCase.Pressed = () => PullReport().Detach(page);
        page.buttonRecordCase.Pressed = () => SendAnswerToDatabase().Detach(page);
        page.buttonClaimReward.Pressed = () => Claim().Detach(page);
        foreach (var (index, button) in page.buttonsAnswer.Index()) button.Pressed = () => Choose(index);
        page.Voice.Fetch = Fetch;
    }

    public override void Active()
    {
        EventTracerExtensions.AddEvent("Tap Search Report Case");
        base.Active();
        CheckAccess().Detach(page);
    }

    /// <summary>A player who isn't a judge yet gets no offer of a case; the same button tells him what he still needs.</summary>
    async Task CheckAccess()
    {
        var isJudge = (await MasterJobManager.DoJob(new MasterJobCheckAccessForFeature(FeatureName.REVIEW_CASE, ShowWhy: false))).HaveAccess;
        (page.buttonReviewCase.Text, page.buttonReviewCase.Style) = isJudge ? ("یک پرونده بده", Buttons.Primary) : ("کی داور می‌شوم؟", Buttons.Quiet);
    }

    public override void InActive()
    {
        base.InActive();
        page.Voice.Stop().Detach(page);
    }

    public void Tick() => page.Voice.Tick();

    /// <summary>Updates only the numbers; an open case stays.</summary>
    public override void Sync(ReportSyncInfo info)
    {
        base.Sync(info);
        var unit = info.ReviewRewardType switch { "Gem" => "فیروزه", "Energy" => "بلیت", _ => "سکه" };
        page.textReviewCount.Text = $"امروز {info.CurrentReviewCount} پرونده از {info.MaxReviewCount} تا";
        page.textRewardAmountPerTrueReview.Text = $"هر رأی درست {info.ReviewRewardAmount} {unit} دارد.";
        page.textGiftCount.Text = info.CurrentReward > 0 ? $"{info.CurrentReward * info.ReviewRewardAmount} {unit} مال توست" : "رأی درست بده تا جایزه بگیری";
        page.buttonClaimReward.Active = info.CurrentReward > 0;
        page.textInProgressCases.Text = $"{info.InProgressCase}";
        page.textAcceptCases.Text = $"{info.AcceptsCase}";
        page.textRejectCases.Text = $"{info.RejectCase}";
        string[] claimed =
        [
            .. new[] { (info.GoldRewardClaimed, "سکه"), (info.GemRewardClaimed, "فیروزه"), (info.EnergyRewardClaimed, "بلیت") }
                .Where(static one => one.Item1 > 0).Select(static one => $"{one.Item1} {one.Item2}"),
        ];
        page.textClaimedRewards.Text = claimed.Length > 0 ? $"تا حالا {string.Join(" و ", claimed)} گرفته‌ای" : "هنوز جایزه‌ای نگرفته‌ای";
    }

    async Task PullReport()
    {
        EventTracerExtensions.AddEvent("Tap Search Report Case btn");
        if (!await new Gates(FeatureName.REVIEW_CASE, ReportJobName.LIMIT_ACCESS_REVIEW_REPORT).Pass() || page.IsDestroyed) return;
        var pulled = await errand.Ask(owner, VellApi.PullReport);
        if (pulled is { ErrorCode: VellErrorCode.CustomMessage }) await Popups.Tell("Report", "ReportErrorCallback", pulled.Title, pulled.Message);
        else if (pulled is { Success: true, Report: { } found }) await ShowCase(found);
    }

    async Task ShowCase(ReportPoolInfo found)
    {
        report = found;
        // A case is only shown once its recording can be played.
        if (!await page.Voice.Load() || page.IsDestroyed) return;
        var reason = found.ReportReasonId.ToInt();
        var roles = (await MasterJobManager.DoJob(new MasterJobGetAllCharacterInfos())).CharacterObjectInfos ?? [];
        var role = Array.Find(roles, role => $"{role.characterName}" == found.AccusedRole);
        var icon = role is null ? null : (await MasterJobManager.DoJob(new MasterJobGetCharacterHudInfo(role.characterName))).Info?.icon;
        var place = ConvertDigitToPersianText(found.AccusedPlaceNumber.ToInt());
        (page.imageRoleIcon.Picture, page.textReason.Text) = (icon ?? "icons/mask", found.ReportReasonTitle);
        page.textPlace.Text = string.Join("، ", new[]
        {
            place.Length > 0 ? $"صندلی {place}" : $"صندلی {found.AccusedPlaceNumber}", role?.displayName ?? "", $"دور {found.Turn}",
        }.Where(static part => part.Length > 0));
        page.reviewAgainBG.Active = found.ProtestStatus == "ReviewAgain";
        var options = Array.Find(reportsCaseInfo, info => (int)info.reasonId == reason)?.Options ?? usualOptions;
        foreach (var (button, option) in page.buttonsAnswer.Zip(options)) button.Answer = option;
        Choose(None);
        page.HasCase = true;
    }

    /// <summary>A seat's number in words; empty for impossible numbers.</summary>
    static string ConvertDigitToPersianText(int place) => places.ElementAtOrDefault(place - 1) ?? "";

    async Task<string?> Fetch()
    {
        var (url, id) = (report!.StorageUrl, report.DataId);
        return await errand.Ask(owner, () => VellApi.GetAudioFileInPath(url, id)) is { Success: true, Path: var path } ? path : null;
    }

    void Choose(int answer)
    {
        selectedIndex = answer;
        foreach (var (index, button) in page.buttonsAnswer.Index()) button.IsChosen = index == answer;
        page.buttonRecordCase.Interactable = answer != None;
    }

    async Task SendAnswerToDatabase()
    {
        if (report is not { } judged || selectedIndex == None) return;
        var answer = await errand.Ask(owner, () => VellApi.SendReportReview(judged.ReportId, judged.DataId, judged.ReviewerId, selectedIndex));
        // The case may have been closed meanwhile.
        if (answer is not ({ Success: true } or { ErrorCode: VellErrorCode.AccessDenied })) return;
        await MasterJobManager.DoJob(new MasterJobSyncReportPoolInfo());
        await CloseCase();
    }

    async Task CloseCase()
    {
        (report, page.HasCase) = (null, false);
        await page.Voice.Stop(forget: true);
    }

    async Task Claim()
    {
        EventTracerExtensions.AddEvent("Tap Claim Reward in judgment");
        if (await errand.Ask(owner, VellApi.ClaimReviewReward) is not { Success: true } answer) return;
        if (!answer.CanClaim) Refusal.Of(VellErrorCode.ThereIsNoReward, refusals).Tell();
        await MasterJobManager.DoJob(new MasterJobSyncGiftData());
        await MasterJobManager.DoJob(new MasterJobSyncReportPoolInfo());
    }
}
