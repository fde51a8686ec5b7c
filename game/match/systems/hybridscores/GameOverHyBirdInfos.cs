namespace Tarnwick.Match.Systems;

/// <summary>A scripted match is over. On the server the phones are told, on a phone its huds.</summary>
public sealed record EventGameOverHyBirdSynced(PlayerHyBirdData[] PlayersHyBirdData, PlayerHyBirdData[] WatchMenData, GameOverHyBirdData GameOverHyBirdData)
    : IMasterWorkerArgs;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.GameOverHyBird.Messages.MessageGameOverHyBird", Direction.ToPhone)]
public sealed class MessageGameOverHyBird : Message
{
    public PlayerHyBirdData[] PlayerData = [], WatchManData = [];
    public GameOverHyBirdData GameOverHyBirdData = new();

    public override void Travel(Wire wire)
    {
        wire.List(ref PlayerData, 81, Player);
        wire.List(ref WatchManData, 81, Player);
        var match = GameOverHyBirdData;
        wire.Text(ref match.MatchId);
        wire.Enum(ref match.MatchType);
        wire.Text(ref match.SetupId);
        wire.Text(ref match.Deck);
        wire.Int(ref match.MapId);
        wire.Text(ref match.Ip);
        wire.Int(ref match.Port);
        wire.Text(ref match.WinnerGroup);
        wire.Float(ref match.GameTimer);
        wire.Int(ref match.NightCount);
    }

    static void Player(Wire wire, ref PlayerHyBirdData player)
    {
        if (wire.IsReading) player = new();
        wire.Int(ref player.EntityId);
        wire.Text(ref player.ControllerId);
        wire.Text(ref player.DisplayName);
        wire.Int(ref player.Color);
        wire.Text(ref player.RoleId);
        wire.Text(ref player.GroupId);
        wire.Float(ref player.TotalScore);
        wire.Float(ref player.Rank);
        wire.Int(ref player.SitNumber);
        wire.Int(ref player.TableScoreRank);
        wire.Int(ref player.Gold);
        wire.Int(ref player.MedalId);
        wire.Int(ref player.MedalLevel);
        wire.Bool(ref player.Left);
        wire.Int(ref player.DayLeft);
        wire.Int(ref player.LeftReasonId);
        wire.Text(ref player.WinStatus);
        wire.Text(ref player.GoodPlayer);
        wire.Text(ref player.AFK);
        wire.List(ref player.ScoreInfos, 12, Score);
        wire.List(ref player.TotalScoreAbilityInfos, 12, Total);
    }

    static void Score(Wire wire, ref Backend.HyBirdScoreInfo entry)
    {
        if (wire.IsReading) entry = new();
        wire.Text(ref entry.AbilityId);
        wire.Text(ref entry.ScoreId);
        wire.Float(ref entry.Score);
    }

    static void Total(Wire wire, ref HyBirdTotalScoreAbilityInfo total)
    {
        if (wire.IsReading) total = new();
        wire.Text(ref total.AbilityId);
        wire.Float(ref total.TotalScore);
        wire.Float(ref total.TotalLimit);
    }
}
