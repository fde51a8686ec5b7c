namespace Tarnwick.Match.Systems;

/// <summary>What is told of a player or moderator when a scripted match is over.</summary>
public sealed class PlayerHyBirdData
{
    public int EntityId;
    public string ControllerId = "", DisplayName = "", RoleId = "", GroupId = "";
    public float TotalScore, Rank;

    /// <summary>Counted from 1.</summary>
    public int SitNumber;
    public int TableScoreRank, Gold, MedalId, MedalLevel, Color;
    public bool Left;
    public int DayLeft, LeftReasonId;

    /// <summary>"Win" or "Lose". Here and in the next two nothing stands for moderators.</summary>
    public string WinStatus = "";

    // "1" or "0".

    public string GoodPlayer = "", AFK = "";
    public HyBirdScoreInfo[] ScoreInfos = [];
    public HyBirdTotalScoreAbilityInfo[] TotalScoreAbilityInfos = [];
}

/// <summary>What is told of a scripted match as a whole.</summary>
public sealed class GameOverHyBirdData
{
    public string MatchId = "";
    public MatchType MatchType;
    public string SetupId = "", Deck = "";
    public int MapId;
    public string Ip = "";
    public int Port;
    public string WinnerGroup = "";

    /// <summary>The seconds that it took.</summary>
    public float GameTimer;
    public int NightCount;
}

/// <summary>A scripted match is over: on the server for the phones, on a phone for its huds.</summary>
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

    static void Score(Wire wire, ref HyBirdScoreInfo entry)
    {
        var (ability, id, score) = wire.IsReading ? ("", "", 0) : (entry.AbilityId, entry.ScoreId, entry.Score);
        wire.Text(ref ability);
        wire.Text(ref id);
        wire.Float(ref score);
        if (wire.IsReading) entry = new(id, score, ability);
    }

    static void Total(Wire wire, ref HyBirdTotalScoreAbilityInfo total)
    {
        var (ability, score, limit) = wire.IsReading ? ("", 0, 0) : (total.AbilityId, total.TotalScore, total.TotalLimit);
        wire.Text(ref ability);
        wire.Float(ref score);
        wire.Float(ref limit);
        if (wire.IsReading) total = new(ability, limit, score);
    }
}
