
namespace Tarnwick.Match.Client;

/// <summary>Tells the player whether he has won, and lays all roles open.</summary>
public sealed class MasterWorkerGameOverHud(GameOverView view) : MasterWorkerAsync, IMasterWorkerOwnerId
{
    public readonly Signal onPlayAgain = new();
    public readonly Signal onBackToLobby = new();

    public string OwnerId { get; set; } = "";

    public override Task ActiveMasterWorker()
    {
        view.buttonAgain.Pressed += onPlayAgain.Raise;
        view.buttonBack.Pressed += onBackToLobby.Raise;
        MasterBroadcast.SubscripBroadcast(this, (PostGameProcessEvent over) => Show(over));
        return Task.CompletedTask;
    }

    async Task Show(PostGameProcessEvent over)
    {
        if (view.IsVisible) return;
        var players = over.PlayerDetails.GetValueOrDefault(PlayerTypeEnum.InGame, []);
        // Whoever only watched has neither won nor lost.
        view.Announce(over.WinnerTeam, Array.Find(players, player => player.UniqId == OwnerId && player.CharacterName != CharacterNames.Unknown)?.Team);
        foreach (var player in players.OrderBy(static player => player.Place))
            view.Add(
                player, (await MasterJobManager.DoJob(new MasterJobGetCharacterInfoFromName(player.CharacterName))).InformationObject,
                isMine: player.UniqId == OwnerId);
        view.Show();
    }
}
