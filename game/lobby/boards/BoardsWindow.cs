namespace Tarnwick.Lobby;

/// <summary>The leaderboards, with the player's own rank at the bottom.</summary>
public sealed class BoardsWindow : LobbyWindow
{
    public readonly Label textRemainingTime = new() { Style = Styles.Small, Side = TextSide.Centre };
    public readonly PersonLine ownerContent = new() { Name = "Own place", Active = false };

    public BoardsWindow(Button buttonPrizes) : base("Boards", "رندها", buttonPrizes)
    {
        this.buttonPrizes = buttonPrizes;
        Attendant = Attendants.Rogue;
        Body.MaxSize = LobbyLooks.Spread;
        Foot.Add(textRemainingTime);
        Foot.Add(ownerContent);
        Add(Prizes);
    }

    public BoardsWindow() : this(new("جایزه‌ها") { Name = "Prizes", Style = Buttons.Bare, Icon = "icons/gift" }) { }

    public Button buttonPrizes { get; }
    public PrizesSheet Prizes { get; } = new();
}

/// <summary>The rows of one board.</summary>
public sealed class BoardPage : LobbyPage
{
    readonly RecyclingList<LeaderBoardRank, PersonLine> rows;

    readonly Note note = new();

    /// <summary>Medal icons by score.</summary>
    readonly Dictionary<int, string> medals = [];

    /// <param name="open">Opens a player's profile.</param>
    public BoardPage(LeaderboardInfo board, Action<string> open) : base($"Board {board.Id}", board.Name)
    {
        Board = board;
        rows = new RecyclingList<LeaderBoardRank, PersonLine>(static () => new() { Inset = new(12, 8) }, (line, row) =>
        {
            line.Show(row.Rank, new(row.UniqId, row.Gender, row.Custom), row.DisplayName, medals.GetValueOrDefault(row.Score, ""), row.Score,
                row.UniqId == VellApi.UniqueId);
            line.Pressed = () => open(row.UniqId);
        }, "Ranks")
        {
            Anchor = Anchor.Fill, Inset = new(24, 16, 24, 0),
        }.InLanes();
        Add(rows);
        Add(note);
        if (board is { IsActive: false, FirstActivation: true }) note.Empty("به‌زودی", "هنوز شروع نشده؛ از همان روز اول این‌جا باش.");
    }

    public LeaderboardInfo Board { get; }

    public async Task Show(LeaderBoardRank[] ranks)
    {
        if (note.Active) return;
        // Medals depend on the season's score, so other boards don't show them.
        if (Board.ActivationType == "RoundByRound")
            foreach (var score in ranks.Select(static rank => rank.Score).Distinct())
                if (await MasterJobManager.DoJob(new MasterJobGetMedalHudByScore(score)) is { MedalName.Length: > 0 } medal)
                    medals[score] = $"{medal.MedalName} {medal.MedalLevel + 1}";
        rows.SetAll(ranks);
    }
}

/// <summary>The prizes of a board.</summary>
public sealed class PrizesSheet : LobbySheet
{
    readonly Column prizes = new() { Spacing = 12 };

    /// <summary>A poster of the prizes, where the backend has one.</summary>
    readonly Image imagePrices = new() { Size = new(0, 480), Active = false };

    public PrizesSheet() : base("Prizes of a board")
    {
        Things = [Title("جایزه‌ی رندها"), imagePrices, prizes, Close("Close prizes", "بستن", Buttons.Quiet)];
    }

    public async Task ShowPrizes(LeaderboardInfo board)
    {
        EventTracerExtensions.AddEvent("Tap Prize Tab in Leaderboard");
        var lines = new List<Widget>();
        foreach (var (at, prize) in board.Prizes.Index())
        {
            var item = (await MasterJobManager.DoJob(new MasterJobGetAsset(prize.PrizeItemId, EnumItemType.ItemObject))).Asset as ItemObject;
            lines.Add(new Row
            {
                Style = Panels.Well, Spacing = 24,
                Children =
                [
                    new Image("icons/trophy") { Size = new(72), Tint = PersonLine.MedalOf(at + 1) ?? Palette.CreamMuted },
                    new Label(prize.Label) { Style = Styles.Body with { Weight = 700 }, Grow = 1 },
                    new Label($"{prize.PrizeAmount}") { Style = Styles.Heading }, new Image(item?.Icon?.Path) { Size = new(80) },
                ],
            });
        }
        if (lines.Count == 0) lines.Add(Text("این‌جا جایزه همان اسم درکردن است."));
        prizes.DestroyChildrenNow();
        foreach (var line in lines) prizes.Add(line);
        Show();
        if ((await MasterJobManager.DoJob(new MasterJobGetLinkAddress("LeaderBoardPrices"))).Url is not { Length: > 0 } poster) return;
        imagePrices.RuntimePicture = await DownloadExt.GetRemoteSprite(poster);
        imagePrices.Active = imagePrices.RuntimePicture is not null;
    }
}
