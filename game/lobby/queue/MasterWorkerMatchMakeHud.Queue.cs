using System.Globalization;
using System.Text.Json;

namespace Tarnwick.Lobby;

// Waiting in the queue: the players, the chat, and leaving.
public sealed partial class MasterWorkerMatchMakeHud
{
    bool inFindingMatch;
    float queuePrediction = 180, forceQueuePrediction = 60, startTime;
    int mapId, count;

    /// <summary>Whether the player still wants to wait. If he loses his place then, he is told.</summary>
    bool wantsToWait;

    /// <summary>Whether a match server is starting for the player. Others count on him now.</summary>
    public bool IsMatchStarting { get; private set; }

    /// <summary>The player has joined the queue.</summary>
    public async Task AddedToMatchMake(int map, string deck, float prediction, float fastPrediction)
    {
        if (prediction > 0) queuePrediction = prediction;
        if (fastPrediction > 0) forceQueuePrediction = fastPrediction;
        (mapId, wantsToWait) = (map, true);
        view.messageList.Clear();
        SwitchToCancel();
        view.imageRankMedal.RuntimePicture = (await MasterJobManager.DoJob(
            new MasterJobGetMedalHud(Known.Int(PublicDataKeys.MedalId), Known.Int(PublicDataKeys.MedalLevel)))).Medal;
        view.imageRankMedal.Active = view.imageRankMedal.RuntimePicture is not null;
        try { await view.ShowDeck(DeckInformation.Read(deck), count); }
        catch (JsonException e) { Process.Log.Error("Queue", $"Its deck can't be read: {e.Message}"); }
    }

    void SwitchToCancel()
    {
        (inFindingMatch, IsMatchStarting) = (true, false);
        (view.Title.Text, view.tipText.Text) = (QueueView.Waiting, "");
        view.buttonLeaveQueue.Interactable = view.Back.Interactable = true;
        (startTime, view.textTimer.Colour) = (queuePrediction, Palette.SaffronLight);
        ShowTime();
        view.Show();
    }

    public void SwitchToPLay(bool instate)
    {
        inFindingMatch = IsMatchStarting = false;
        // If he has lost his line, his match may have begun without him. Then he is led there, and doesn't pay for another one.
        haveMatch = true;
        if (instate) view.HideNow();
        else view.Hide();
    }

    void IUpdated.Update()
    {
        if (!inFindingMatch || IsMatchStarting) return;
        startTime -= (float)Process.FrameTime;
        if (startTime <= 0) (startTime, view.textTimer.Colour) = (forceQueuePrediction, Palette.PomegranateLight);
        ShowTime();
    }

    void ShowTime() => view.textTimer.Text = TimeSpan.FromSeconds((int)startTime).ToString(@"m\:ss", CultureInfo.InvariantCulture);

    public void ParticipantChanged(int players) => view.ShowCount(count = players);

    /// <summary>The match server is starting, so the player can't leave any more.</summary>
    public void ServerCreated()
    {
        IsMatchStarting = true;
        (view.Title.Text, view.textTimer.Text) = ("میز آماده می‌شود...", "");
        view.buttonLeaveQueue.Interactable = view.Back.Interactable = false;
    }

    public void ButtonClickStopFindingMatch()
    {
        EventTracerExtensions.AddEvent("Stop Finding Match");
        wantsToWait = false;
        MasterJobManager.DoJob(new MasterJobDisconnectFromMatchMaker()).Detach(this);
        SwitchToPLay(instate: false);
    }

    /// <summary>Tells the player why he has lost his place, and offers to join again.</summary>
    public async Task PlaceLost(string why)
    {
        SwitchToPLay(instate: false);
        if (!wantsToWait) return;
        wantsToWait = false;
        await MasterJobManager.DoJob(new MasterJobAddPopupMaster(
            "Lobby", why, PopupGroupName.Message, BackgroundButton: true, [() => ButtonClickPlay(checkCurrency: true), null]));
    }

    /// <summary>The match to which the player wanted to return is over.</summary>
    public async Task MatchIsOver()
    {
        await Popups.Tell("Lobby", "LastMatchIsOver");
        await CheckReconnect();
    }

    /// <summary>The player has connected from another window, which keeps his place.</summary>
    public async Task PlaceTakenOver()
    {
        wantsToWait = false;
        SwitchToPLay(instate: false);
        await Popups.Tell("Lobby", "OtherWindow");
    }

    /// <summary>The wait is over: a match starts, or the player was taken to the list of running matches, which he may watch.</summary>
    public void WaitIsOver() => wantsToWait = false;

    // The chat.

    public async Task OnSendButtonClicked()
    {
        var text = view.messageInputField.Text;
        if (!await Writing.IsDecent(text) || !await Writing.IsOneLine(text) || !await Writing.IsShort(text)) return;
        // The input keeps the focus for the next message.
        view.messageInputField.Focus();
        view.messageInputField.Text = "";
        // The queue sends it back to him, too.
        if (text.Length > 0)
            await MasterJobManager.DoJob(new MasterJobSendMessageToQueue(Known.Text(PublicDataKeys.UniqId),
                Known.Text(PublicDataKeys.DisplayName), mapId, text));
    }

    public void ReceivedMessage(bool isSystem, string time, string uniqId, string displayName, string message, bool isMine) =>
        view.messageList.Append(new(isSystem, isMine, uniqId, displayName, time, message, Colour.White));
}
