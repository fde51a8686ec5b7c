namespace Tarnwick.Lobby;

/// <summary>Opens other ways to contact the host. The backend knows their addresses by these tags.</summary>
public sealed class MasterWorkerContactUs(LinksPage view) : MasterWorkerAsync
{
    const string
        siteUrl = "Site", contactUs = "Questions", telegramId = "Telegram", instagramId = "Instagram", whatsAppId = "WhatsApp", rateUsUrl = "Rate",
        agentId = "Agent",
        tournamentImageTag = "TournamentImage", tournamentUrlTag = "TournamentPage";

    public override Task ActiveMasterWorker()
    {
        view.Tournament.Pressed = () => OnButtonClickTournamentsImage().Detach(this);
        return Task.CompletedTask;
    }

    public async Task Show()
    {
        // The links come from the backend, so that new addresses need no new program.
        var known = (await VellApi.GetLink()).Select(static link => link.Tag).ToHashSet();
        if (!(await MasterJobManager.DoJob(new MasterJobHaveActiveFeatureClass(agentId))).Result) known.Remove(agentId);
        if (IsDestroyed) return;
        if (!known.Contains(tournamentImageTag)) view.Tournament.Active = false;
        view.Show(new[]
        {
            Link(agentId, "خط مستقیم", "icons/chat", () => OpenUrl(agentId)),
            Link(contactUs, "سؤال‌های همیشگی", "icons/question", () => Tapped(contactUs, "Tap FAQ btn")),
            Link(siteUrl, "خانه‌ی ما در وب", "icons/house", () => Tapped(siteUrl, "Tap Website Link")),
            Link(telegramId, "تلگرام", "icons/forward", () => TappedMedia(telegramId)),
            Link(instagramId, "اینستاگرام", "icons/heart", () => TappedMedia(instagramId)),
            Link(whatsAppId, "واتس‌اپ", "icons/chat", () => OpenUrl(whatsAppId)),
            Link(rateUsUrl, "ستاره بده", "icons/star", static () =>
            {
                EventTracerExtensions.AddEvent("Tap rate btn");
                return MasterJobManager.DoJob(new MasterJobRateUs());
            }),
        }.Where(link => known.Contains(link.Name)));
    }

    Button Link(string tag, string text, string icon, Func<Task> open) =>
        new(text) { Name = tag, Icon = icon, Style = Buttons.Quiet, Pressed = () => open().Detach(this) };

    static Task Tapped(string tag, string what)
    {
        EventTracerExtensions.AddEvent(what);
        return OpenUrl(tag);
    }

    static Task TappedMedia(string tag)
    {
        EventTracerExtensions.AddEvent("Tap SocialMedia btn", "Media", tag);
        return OpenUrl(tag);
    }

    static async Task OpenUrl(string tag)
    {
        EventTracerExtensions.AddEvent("Open Link", "Link", tag);
        if (!(await MasterJobManager.DoJob(new MasterJobOpenUrl(tag))).Success) await Popups.Tell("Lobby", "PostFailed");
    }

    static async Task OnButtonClickTournamentsImage()
    {
        var picture = await Waiting.For(static async () =>
            (await MasterJobManager.DoJob(new MasterJobGetLinkAddress(tournamentImageTag))).Url is { } address
                ? await DownloadExt.GetRemoteSprite(address) : null);
        await MasterJobManager.DoJob(new MasterJobAddPopupMaster(
            "Lobby", "Tournament News", PopupGroupName.News, BackgroundButton: false, [() => OpenUrl(tournamentUrlTag).Detach(tournamentUrlTag), null],
            RImages: [picture]));
    }
}
