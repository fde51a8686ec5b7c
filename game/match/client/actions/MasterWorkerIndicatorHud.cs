namespace Tarnwick.Match.Client;

/// <summary>Lets the player choose from one of the match server's lists. The answer comes as soon as the server was asked for it.</summary>
public readonly record struct MasterJobRunListIndicator(string IndicatorName, Action<string> SelectionCallback)
    : IMasterJobArgs<MasterJobRunListIndicatorCallback>;
public readonly record struct MasterJobRunListIndicatorCallback(bool Success) : IMasterJobCallback;
public readonly record struct MasterJobStopListIndicator : IMasterJobArgs;

/// <summary>Shows lists that only the match server can make, and lets the player choose.</summary>
public sealed class MasterWorkerIndicatorHud(IndicatorView view) : MasterWorkerAsync, IMasterWorkerOwnerId
{
    static readonly ButtonStyle entry = new()
    {
        Fill = Palette.SurfaceRaised, Border = new(Palette.TurquoiseLight, 3), Radius = 99, Padding = new(32, 20), IconSize = 52,
        Icon = Palette.TurquoiseLight, Text = Styles.Button with { Size = 40, Colour = Palette.Cream },
    };

    /// <summary>Callbacks that wait for a list, by its name.</summary>
    readonly Dictionary<string, Action<string, string>> asked = [];

    public string OwnerId { get; set; } = "";

    public override Task ActiveMasterWorker()
    {
        view.closeButton.Pressed = Stop;
        MasterBroadcast.SubscripBroadcast(this, async (ReceiveListIndicatorEvent told) =>
        {
            if (asked.Remove(told.IndicatorName, out var choose)) await Show(told.IndicatorList, choose);
        });
        MasterJobManager.SubscriptJob(this, (MasterJobRunListIndicator job) =>
        {
            Run(job.IndicatorName, (id, _) => job.SelectionCallback(id));
            return new MasterJobRunListIndicatorCallback(true);
        });
        MasterJobManager.SubscriptJob(this, (MasterJobStopListIndicator _) => { Stop(); });
        // When the time is over, the choice is dropped.
        MasterBroadcast.SubscripBroadcast(this, (TimerEndsEvent _) => Stop());
        return Task.CompletedTask;
    }

    /// <summary>Asks for a list. The callback gets the choice and its name, if the player makes one.</summary>
    public void Run(string indicatorName, Action<string, string> choose)
    {
        asked[indicatorName] = choose;
        MasterJobManager.DoJob(new MasterJobSendCommand(
            CommandNames.RequestForIndicatorList, new("ControllerId", OwnerId), new("IndicatorName", indicatorName))).Detach(this);
    }

    /// <summary>Closes the list, and ignores those that arrive later.</summary>
    public void Stop()
    {
        asked.Clear();
        view.Hide();
    }

    /// <summary>Lets the player choose from these, without asking the server.</summary>
    public async Task<bool> RunListIndicator(string[] ids, Action<string> choose)
    {
        await Show(ids, (id, _) => choose(id));
        return true;
    }

    async Task Show(string[] ids, Action<string, string> choose)
    {
        foreach (var old in view.listIndicatorParent.Children.ToArray()) old.Destroy();
        foreach (var id in ids)
        {
            if (!Enum.TryParse<CharacterNames>(id, ignoreCase: true, out var name)
                || (await MasterJobManager.DoJob(new MasterJobGetCharacterInfoFromName(name))).InformationObject is not { } role)
            {
                Process.Log.Error("ListIndicatorElementData could not found", id);
                continue;
            }
            view.listIndicatorParent.Add(new Button(role.displayName)
            {
                Name = $"Choice {id}", Icon = role.icon, Style = entry,
                Pressed = () =>
                {
                    Stop();
                    choose(id, role.displayName);
                },
            });
        }
        view.Show();
    }
}
