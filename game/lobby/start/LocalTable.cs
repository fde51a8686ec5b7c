
namespace Tarnwick.Lobby;

/// <summary>Sits the player down at a table in his own house; guests of the game take the other seats.</summary>
public sealed class LocalTable(Button play, Label status) : Component
{
    public const int Seats = 10;

    protected override void OnCreated() => play.Pressed += () => Run(_ => SitDown());

    async Task SitDown()
    {
        play.Interactable = false;
        status.Text = "میز را می‌چینیم…";
        var (known, device) = (PublicData.Instance.dataHandler, Process.The<Device>());
        var origin = Process.Has<OriginAddress>(out var address) ? address : new("", -1);
        var answer = await MasterJobManager.DoJob(new MasterJobConnectToMatchMaker(
            EnumConnectMatchType.Random, origin.Ip, origin.Port,
            known.Text(PublicDataKeys.UniqId), known.Text(PublicDataKeys.DisplayName), device.Id, "", 0, 0,
            [new("Type", "Random"), new("MapId", 0), new(ScriptedPlayer.Seats, Seats)]));
        if (!answer.Connected) GiveUp("میزی پیدا نشد. دوباره امتحان کن.");
    }

    public void TableFailed(JoinInProgressMatchFailedEvent failed) => GiveUp("چیدن میز به هم خورد. دوباره امتحان کن.");
    public void ConnectionLost(Origin.NetworkConnectionDisconnected lost) => GiveUp("ارتباطمان با قهوه‌خانه قطع شد. دوباره امتحان کن.");

    /// <summary>Says what has happened and lets him try again. The first news says most: after it the line is closed anyway.</summary>
    void GiveUp(string why)
    {
        if (play.Interactable) return;
        status.Text = why;
        play.Interactable = true;
    }
}
