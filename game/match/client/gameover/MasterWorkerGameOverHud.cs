
namespace Tarnwick.Match.Client;

/// <summary>Says who has won, and lays all roles open.</summary>
public sealed class MasterWorkerGameOverHud(GameOverView view) : MasterWorkerAsync
{
    public readonly Signal onBackToLobby = new();

    public override Task ActiveMasterWorker()
    {
        view.buttonBack.Pressed += onBackToLobby.Raise;
        MasterBroadcast.SubscripBroadcast(this, (PostGameProcessEvent over) => Show(over));
        return Task.CompletedTask;
    }

    async Task Show(PostGameProcessEvent over)
    {
        if (view.IsVisible) return;
        view.Announce(over.WinnerTeam);
        foreach (var player in over.PlayerDetails.GetValueOrDefault(PlayerTypeEnum.InGame, []).OrderBy(static player => player.Place))
            view.Add(player, (await MasterJobManager.DoJob(new MasterJobGetCharacterInfoFromName(player.CharacterName))).InformationObject);
        view.Show();
    }
}
