namespace Tarnwick.Match.Systems;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.GameOver.Messages.MessageGameOver", Direction.ToPhone)]
public sealed class MessageGameOver : Message
{
    public TeamNames WinnerTeam;
    public string Time = "";
    public bool Scored, Allocated;
    public string ScoreDetailMainText = "";
    public Dictionary<PlayerTypeEnum, PlayerDetails[]> PlayerDetails = [];

    public override void Travel(Wire wire)
    {
        wire.Enum(ref WinnerTeam);
        wire.Text(ref Time);
        wire.Bool(ref Scored);
        wire.Bool(ref Allocated);
        wire.Text(ref ScoreDetailMainText);
        wire.Map(ref PlayerDetails, 8,
            static (Wire wire, ref PlayerTypeEnum type) => wire.Enum(ref type),
            static (Wire wire, ref PlayerDetails[] players) => wire.List(ref players, 57, Details));
    }

    static void Details(Wire wire, ref PlayerDetails player)
    {
        if (wire.IsReading) player = new();
        wire.Text(ref player.DisplayName);
        wire.Text(ref player.UniqId);
        wire.Int(ref player.Rank);
        wire.Int(ref player.UniqueRank);
        wire.Int(ref player.Place);
        wire.Enum(ref player.CharacterName);
        wire.Enum(ref player.Team);
        wire.Int(ref player.Score);
        wire.Int(ref player.Gold);
        wire.Int(ref player.MedalId);
        wire.Int(ref player.MedalLevel);
        wire.Bool(ref player.Left);
        wire.Int(ref player.LeftReasonId);
        wire.Int(ref player.DayLeft);
        wire.List(ref player.Scores, 24, Score);
    }

    static void Score(Wire wire, ref BaseScore line)
    {
        var (name, count, score, gold, type, accuracy) = wire.IsReading ? new("", 0, 0, 0, "", 0) : line;
        wire.Text(ref name);
        wire.Int(ref count);
        wire.Int(ref score);
        wire.Int(ref gold);
        wire.Text(ref type);
        wire.Float(ref accuracy);
        if (wire.IsReading) line = new(name, count, score, gold, type, accuracy);
    }
}
