using Tarnwick.Lobby;
using Tarnwick.Voice;

namespace Tarnwick.Scenes;

// Who speaks, who hears it, and what is kept of it.
public sealed partial class MatchScene
{
    readonly MasterWorkerCommunicationLocal communication = new();
    readonly MasterWorkerChannelManager channels = new() { Links = [new MasterWorkerLinkChannelManager()] };
    readonly MasterWorkerReportBehavior reports = new();
    readonly VoiceLine voiceLine = new();
    readonly MasterWorkerLinkCommunicationLocalNetwork communicationNetwork = new();
    readonly MasterWorkerLinkChannelManagerNetwork channelNetwork = new();
    readonly MasterWorkerLinkReportBehaviorNetwork reportNetwork = new();

    IReadOnlyList<MasterWorkerAsync> voices = [];

    void BindVoices()
    {
        var communicationLink = new MasterWorkerLinkCommunicationLocal();
        communication.Links = [communicationLink];
        communication.onCommunicateIOSetEvent.Add(communicationNetwork.OnCommunicateIOSetCallback);
        players.onPlayerDeadEvent.Add(communicationLink.OnPlayerDeadCallback);
        channels.OnChangeChannel.Add(channelNetwork.OnChangeChannel);

        var voiceLink = new MasterWorkerLinkVoiceNetwork { network = network };
        var voiceNetwork = new MasterWorkerVoiceNetwork { communication = communication, line = voiceLine, Links = [voiceLink, voiceLine] };
        voiceNetwork.mapPlayerUniqIdEvent.Add(voiceLink.MapPlayerUniqIdCallback);

        var reportLink = new MasterWorkerLinkReportBehavior();
        reports.Links = [reportLink];
        reports.onReportStartEvent.Add(reportNetwork.ReportStartedCallback);
        reports.onReportFailedToStart.Add(reportNetwork.ReportFailedToStartCallback);
        reports.onReportedDidntSpeakYetEvent.Add(reportNetwork.ReportedDidntSpeakYetCallback);
        command.On(CommandNames.StartReport, From.TheLiving, reportLink.StartReport, says: "ReporterId");

        voices =
        [
            communication, channels, voiceNetwork, new MasterWorkerVoicePlayerManager { voices = voiceNetwork },
            new MasterWorkerAudioEncoder { Links = [new MasterWorkerLinkConverter()] }, reports,
        ];
    }

    readonly Button reportButton = new() { Name = "Report", Style = Buttons.Corner, Icon = "icons/report", Active = false };

    MicrophoneView OwnMicrophone(MasterWorkerPlayersHud seats)
    {
        var view = new MicrophoneView { Inset = new(0, 0, 0, 20) };
        huds.Add(new MasterWorkerVoiceHud { players = seats, line = voiceLine, microphone = view });
        return view;
    }

    /// <summary>For a match of which no backend knows.</summary>
    const int UncountedReports = 10;

    static async Task<int> ReportsForMatch() =>
        IsKnown && (await VellApi.GetReportsLeft()).RemainingInfo is { } left ? left.InGameReportsRemaining : UncountedReports;

    static bool IsKnown => VellApi.UniqueId.Length > 0;

    static async Task<bool> MayReport()
    {
        if (!IsKnown || await VellApi.AccessToFeature(FeatureName.REPORT) is not { Success: true, Result: false }) return true;
        await Framework.Popups.Tell("Report", "ReportRefused");
        return false;
    }

    ReportPanel Report(MasterWorkerPlayersHud seats)
    {
        // The other two are no matter of a match that still runs.
        var view = new ReportPanel([.. ReportReasons.All.Where(static reason => reason.reportId is not (ReportId.ترک_بازي or ReportId.قضاوت_نادرست))]);
        huds.Add(new MasterWorkerReportBehaviorHud
        {
            players = seats, reportReasonsView = view, buttonShowReportPlayers = reportButton,
            MayReport = MayReport, ReportsForMatch = ReportsForMatch,
        });
        return view;
    }

    static SceneObject SilentTurn() => new("Silent turn") { Components = [new Actions { Instructions = [new TellSilentPlayer()] }] };

    /// <summary>When the match is over its players can talk on.</summary>
    TalkBar Talk()
    {
        var bar = new TalkBar();
        huds.Add(new MasterWorkerGlobalCommunicationHud
        {
            bar = bar, Lines = static async () => (await VellApi.SyncAccountingData()).Lines, Links = [new MasterWorkerLinkGlobalCommunication()],
        });
        return bar;
    }

    /// <summary>Whoever talks when the match is over is marked in the result.</summary>
    sealed class MasterWorkerLinkGameOverHud : MasterWorkerLink<MasterWorkerGameOverHud>
    {
        protected override void OnSetup() => MasterBroadcast.SubscripBroadcast(this, (GlobalCommunicationAudioReceivedEvent told) =>
        {
            Worker.AudioSpeechReceived(told.Name, told.SpeechDetected);
        });
    }
}
