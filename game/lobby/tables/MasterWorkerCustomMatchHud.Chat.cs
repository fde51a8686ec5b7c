using System.Globalization;

namespace Tarnwick.Lobby;

// The table's chat and voices.
public sealed partial class MasterWorkerCustomMatchHud
{
    /// <summary>Seconds for which a message is shown above its writer, and additional seconds for each character.</summary>
    const double TimeStop = 6, TimeStopPerCharacter = .1;

    readonly Dictionary<string, string> said = [];
    readonly HashSet<string> talking = [];

    void BindChat()
    {
        var view = customLobbyView;
        view.buttonSend.Pressed = () => OnSendMessageClick(view.inputFieldMessage).Detach(this);
        view.inputFieldMessage.Submitted = _ => OnSendMessageClick(view.inputFieldMessage).Detach(this);
        view.buttonChat.Pressed = () =>
        {
            EventTracerExtensions.AddEvent("Tap Chat btn in Lobby");
            if (view.viewChat.IsVisible) view.viewChat.Hide();
            else view.viewChat.Show();
        };
    }

    public async Task OnSendMessageClick(TextInput input)
    {
        if (input.Text is not { Length: > 0 } text || table is null) return;
        if (!await Writing.IsOneLine(text) || !await Writing.IsShort(text)) return;
        // The input keeps the focus for the next message.
        input.Focus();
        // The table sends it back to him, too.
        input.Text = "";
        await MasterJobManager.DoJob(new MasterJobCustomLobbySendMessage(Me, Known.Text(PublicDataKeys.DisplayName), table.Id, text));
    }

    public void LobbyMessageReceived(LobbyMessageReceivedEvent told)
    {
        if (table is null) return;
        customLobbyView.messageList.Append(new(
            IsSystem: false, told.Uniq == Me, told.Uniq, told.DisplayName, Process.Date.ToString("H:mm", CultureInfo.InvariantCulture),
            told.Message, Colour.White));
        HideMessageLater(told.Uniq, told.Message).Detach(this);
    }

    void Announce(string line, Colour colour) => customLobbyView.messageList.Append(new(IsSystem: true, IsMine: false, "System", "", "", line, colour));

    async Task HideMessageLater(string id, string line)
    {
        said[id] = line;
        Draw();
        await Wait.Seconds(TimeStop + TimeStopPerCharacter * line.Length);
        // The player may have written something else since.
        if (IsDestroyed || !ReferenceEquals(said.GetValueOrDefault(id), line)) return;
        said.Remove(id);
        Draw();
    }

    public void VoiceReceived(GlobalCommunicationAudioReceivedEvent heard)
    {
        if (heard.SpeechDetected ? talking.Add(heard.Name) : talking.Remove(heard.Name)) Draw();
    }

    void ReconnectVoiceChat()
    {
        ShowVoice(isConnected: false);
        MasterJobManager.DoJob(new MasterJobCommunicationHudReconnect()).Detach(this);
    }

    /// <summary>Shows the others whether the player can be heard.</summary>
    public void ShowVoice(bool isConnected) =>
        Tell(table => new MasterJobSetPlayerLobbyCustomData(table.Id, Me, new() { [Me] = new("VoiceChat", isConnected) }));

    void SetPlayerLobbiesCanSpeak(bool speak)
    {
        EventTracerExtensions.AddEvent("Tap Mute btn in Lobby");
        Tell(table => new MasterJobUpdateLobbyCustomData(table.Id, Me, table.Key, [new("MutePlayers", !speak)]));
    }
}

/// <summary>Passes other systems' news to the table's screen.</summary>
public sealed class MasterWorkerLinkCustomMatch : MasterWorkerLink<MasterWorkerCustomMatchHud>
{
    protected override void OnSetup()
    {
        MasterBroadcast.SubscripBroadcast(this, (GlobalCommunicationAudioReceivedEvent heard) => Worker.VoiceReceived(heard));
        MasterBroadcast.SubscripBroadcast(this, (GlobalCommunicationLoggedInEvent _) => Worker.ShowVoice(isConnected: true));
        MasterBroadcast.SubscripBroadcast(this, (GlobalCommunicationLoggedOutEvent _) => Worker.ShowVoice(isConnected: false));
        MasterBroadcast.SubscripBroadcast(this, (EventDeckListUpdated told) => Worker.UpdateDeckList(told));
        MasterBroadcast.SubscripBroadcast(this, (BeforeLoadMatchEvent _) => Worker.MatchBegins());
        MasterBroadcast.SubscripBroadcast(this, (SeatTakenOverEvent _) => Worker.SeatTakenOver());
    }
}
