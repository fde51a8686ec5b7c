namespace Tarnwick.Match.Client;

/// <summary>Lets the player choose from a list that only the match server can make.</summary>
public sealed class MasterWorkerIndicatorHud(IndicatorView view) : MasterWorkerAsync, IMasterWorkerOwnerId
{
    static readonly ButtonStyle entry = new()
    {
        Fill = Palette.SurfaceRaised, Border = new(Palette.TurquoiseLight, 3), Radius = 99, Padding = new(32, 20), IconSize = 52,
        Icon = Palette.TurquoiseLight, Text = Styles.Button with { Size = 40, Colour = Palette.Cream },
    };

    (string Name, Action<string, string> Choose)? asked;

    public string OwnerId { get; set; } = "";

    public override Task ActiveMasterWorker()
    {
        view.closeButton.Pressed = Stop;
        MasterBroadcast.SubscripBroadcast(this, async (ReceiveListIndicatorEvent told) =>
        {
            if (asked is { } waiting && waiting.Name == told.IndicatorName) await Show(told.IndicatorList, waiting.Choose);
        });
        // Whoever still thinks when his time is over has chosen nothing.
        MasterBroadcast.SubscripBroadcast(this, (TimerEndsEvent _) => Stop());
        return Task.CompletedTask;
    }

    /// <summary>Asks for the list of this name; the choice is told once, if one is made, and what it is called.</summary>
    public void Run(string indicatorName, Action<string, string> choose)
    {
        asked = (indicatorName, choose);
        MasterJobManager.DoJob(new MasterJobSendCommand(
            CommandNames.RequestForIndicatorList, new("ControllerId", OwnerId), new("IndicatorName", indicatorName))).Detach(this);
    }

    /// <summary>A list that comes after this is not shown any more.</summary>
    public void Stop()
    {
        asked = null;
        view.Hide();
    }

    async Task Show(string[] ids, Action<string, string> choose)
    {
        foreach (var old in view.listIndicatorParent.Children.ToArray()) old.Destroy();
        foreach (var id in ids)
        {
            var role = Enum.TryParse<CharacterNames>(id, ignoreCase: true, out var name)
                ? (await MasterJobManager.DoJob(new MasterJobGetCharacterInfoFromName(name))).InformationObject
                : null;
            var title = role?.displayName ?? id;
            view.listIndicatorParent.Add(new Button(title)
            {
                Name = $"Choice {id}", Icon = role?.icon, Style = entry,
                Pressed = () =>
                {
                    Stop();
                    choose(id, title);
                },
            });
        }
        view.Show();
    }
}
