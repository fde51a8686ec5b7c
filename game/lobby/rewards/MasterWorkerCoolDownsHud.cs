namespace Tarnwick.Lobby;

/// <summary>A button for a reward with a cool-down, and its text during that time.</summary>
/// <param name="id">Name of the reward.</param>
public sealed record CoolDownHudInfo(string id, Button button, string text);

/// <summary>Counts down until rewards are available again, by the backend's clock.</summary>
public sealed class MasterWorkerCoolDownsHud(params IReadOnlyList<CoolDownHudInfo> HudInfos) : MasterWorkerAsync
{
    CoolDownInfo[] _infos = [];
    Routine? countdown;

    public override async Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob(this, (MasterJobGetRewardDetail job) =>
            FindCooldown(job.Name) is { } found
                ? new MasterJobGetRewardDetailCallback(found.Id, found.Active && IsOver(found), true)
                : new("-1", false, false));
        MasterBroadcast.SubscripBroadcast(this, (VellSyncCoolDownsEvent told) => UpdateCoolDowns(told.CoolDownInfos));
        // The sign-in brought the first list, so that one lost answer doesn't hide the rewards.
        UpdateCoolDowns(await VellApi.GetCoolDown() ?? []);
        Greet().Detach(this);

        async Task Greet()
        {
            await Later.WhenDrawn();
            await SyncCoolDowns();
        }
    }

    CoolDownInfo? FindCooldown(string name) => Array.Find(_infos, info => info.Key == name);
    static bool IsOver(CoolDownInfo info) => info.Date.CurrentRemaining().IsNegative;

    /// <summary>Without an answer, the old countdowns go on.</summary>
    public async Task SyncCoolDowns()
    {
        if (VellApi.UniqueId.Length > 0 && await VellApi.SyncCoolDown() is { Success: false, ErrorCode: var error })
            Process.Log.Error("Cant Sync Cooldown", $"ErrorCode ({error})");
    }

    void UpdateCoolDowns(CoolDownInfo[] told)
    {
        _infos = told;
        countdown?.Stop();
        countdown = Run(me => me.EachSecond(CountDown));
    }

    /// <summary>Updates the countdowns, and hides the button of a reward that the backend doesn't know.</summary>
    bool CountDown()
    {
        var isRunning = false;
        foreach (var (id, button, text) in HudInfos)
        {
            var info = FindCooldown(id);
            button.Active = info is { Active: true };
            if (info is null) continue;
            var isOver = IsOver(info);
            (button.Interactable, button.Text) = (isOver, isOver ? text : TimeLeft.Clock(info.Date.CurrentRemaining()));
            isRunning |= !isOver;
        }
        return isRunning;
    }
}
