namespace Tarnwick.Match.Client;

/// <summary>The line that says what is happening.</summary>
public sealed class MasterWorkerGameStatusHud : MasterWorkerAsync
{
    static readonly Dictionary<GameStatusTag, string> icons = new()
    {
        [GameStatusTag.Speaking] = "icons/chat", [GameStatusTag.Voting] = "icons/ballot", [GameStatusTag.SecondVoting] = "icons/ballot",
        [GameStatusTag.Defense] = "icons/scales", [GameStatusTag.LastWord] = "icons/hourglass", [GameStatusTag.StatusRequest] = "icons/question",
        [GameStatusTag.Night] = "icons/moon", [GameStatusTag.LastOpportunityToUseGuns] = "icons/gun",
    };

    public required Label statusMessage { get; init; }
    public required Image statusIcon { get; init; }

    public override async Task ActiveMasterWorker()
    {
        MasterBroadcast.SubscripBroadcast(this, (GameStatusChangedEvent told) => OnGameStatusChanged(told.Tag, told.Message));
        MasterBroadcast.SubscripBroadcast(this, (StatusMessageChangedEvent told) => OnStatusMessageChanged(told.Message));
        var (tag, message) = await MasterJobManager.DoJob(new MasterJobGetCurrentGameSatus());
        OnGameStatusChanged(tag, message ?? "");
    }

    public void OnGameStatusChanged(GameStatusTag tag, string message)
    {
        statusIcon.Picture = icons.GetValueOrDefault(tag, "icons/sun");
        OnStatusMessageChanged(message);
    }

    public void OnStatusMessageChanged(string message)
    {
        if (message.Length > 0) statusMessage.Spans = Markup.Read(message);
    }
}
