using System.Numerics;

namespace Tarnwick.Match.Client;

/// <summary>Everything shown around a player's figure at the table, such as his name and number. It doesn't cover his face.</summary>
public sealed class SeatView : Panel, IClicked
{
    static readonly CoupleData[] voteColours =
    [
        new(VoteStatus.NoTarget, Palette.CreamMuted), new(VoteStatus.Target, Palette.SaffronLight), new(VoteStatus.Defense, Palette.PomegranateLight),
        new(VoteStatus.NoDefense, Palette.TurquoiseLight),
    ];

    readonly SceneObject figure;
    readonly Camera camera;
    readonly Row plate;
    readonly Label name, seatNumber;
    readonly Column marks = new() { Spacing = 8, Across = Across.Centre };
    readonly Panel voteMark, awayMark, nextMark, voiceMark, role;
    readonly Label roleName = new() { Style = Styles.Small with { Size = 28, Weight = 700, Colour = Palette.Cream } };
    readonly Label votes = new() { Style = Styles.Caption with { Colour = Palette.Indigo } };
    readonly Image awayIcon = new() { Size = new(40), Tint = Palette.Indigo };
    readonly Label away = new() { Style = Styles.Caption with { Size = 30, Colour = Palette.Indigo } };

    /// <summary>The name's width on the plate, beside the number.</summary>
    const float NameWidth = 184, SmallestName = 30, Zoom = 1.12f;

    /// <summary>Distance of the marks from the head, and the height of the highest one.</summary>
    const float AboveHead = 18, Emoji = 122;

    readonly bool isMine;
    VoteStatus? vote;
    int voters;

    /// <summary>Size of the figure, and its additional enlargement while it is in focus.</summary>
    float size = 1, zoom = 1;

    /// <summary>Vectors from this seat to all others.</summary>
    Vector2[] others = [];

    /// <summary>Whether even a single mark above the head would lie outside of the window.</summary>
    bool isAtEdge;

    /// <summary>How far several marks are moved down to lie inside of the window.</summary>
    float down;

    /// <summary>Shape of the table when the marks were last placed.</summary>
    bool isTableLying;

    /// <summary>Notes shown at this seat, with their places.</summary>
    readonly Dictionary<View, (float Below, Vector2 At)> shownHere = [];

    public SeatView(Player player, int number, bool isMine, Camera camera) : base($"Seat {number}")
    {
        Player = player;
        this.isMine = isMine;
        this.camera = camera;
        figure = player.Entity.TargetObject;
        Size = new(270, 250);
        plate = new()
        {
            Anchor = Anchor.BottomCentre, Style = isMine ? Panels.NamePlate with { Fill = Palette.SaffronDeep } : Panels.NamePlate, Spacing = 10,
            MaxSize = new(270, float.PositiveInfinity),
            Children =
            [
                seatNumber = new Label($"{number}") { Style = Styles.NamePlate with { Colour = isMine ? Palette.Cream : Palette.SaffronLight } },
                name = new Label { AsWritten = true, MaxLines = 1, SmallestSize = SmallestName, Grow = 1 },
            ],
        };
        voteMark = Mark(Palette.CreamMuted, new Image("icons/vote") { Size = new(40), Tint = Palette.Indigo }, votes);
        awayMark = Mark(Palette.CreamMuted, awayIcon, away);
        voiceMark = Mark(Palette.SaffronLight, new Image("icons/speaker") { Size = new(40), Tint = Palette.Indigo });
        nextMark = Mark(Palette.Turquoise, new Label("نفر بعد") { Style = Styles.Caption with { Size = 28, Colour = Palette.Indigo } });
        role = new()
        {
            Anchor = Anchor.BottomCentre, Pivot = new(.5f, 0), Offset = new(0, 6), Active = false, Children = [roleName],
            Style = new() { Fill = Palette.PomegranateDeep, Border = new(Palette.PomegranateLight, 2), Radius = 99, Padding = new(18, 2) },
        };
        marks.Add(voiceMark);
        marks.Add(voteMark);
        marks.Add(awayMark);
        marks.Add(nextMark);
        Children = [plate, marks, role];
        TouchPasses = false;
        Follow();
        // The number is on the side away from the table.
        if (Offset.X < 0) seatNumber.IndexInParent = int.MaxValue;
        KeepMarksClear([]);
        Refresh();
    }

    public Player Player { get; }
    public Colour NameColour => NameColours.Of(Player.CustomData);
    public int Number => Player.Entity.PlayerNumber() + 1;

    /// <summary>How far he has stepped forward: 0 at his seat, 1 in the middle, where he is larger.</summary>
    public float Forward => Math.Clamp(4 * (size - 1), 0, 1);

    /// <summary>His place at an upright table, which is that in the world.</summary>
    public Vector2 UprightPlace => Units(figure.WorldPosition);

    /// <summary>Called when the seat is touched.</summary>
    public Action? Touched { get; set; }

    /// <summary>Keeps the marks clear of the other players.</summary>
    /// <param name="others">Vectors from this seat to all others.</param>
    public void KeepMarksClear(Vector2[] others)
    {
        this.others = others;
        PlaceMarks();
    }

    /// <summary>
    /// Places the marks above the player's head. If another player's name or the window's edge is there, they go beside it: away from the table if there is
    /// room, else to the vote counter's place.
    /// </summary>
    void PlaceMarks()
    {
        (marks.Upright, marks.Inset, IsBrief) = (true, default, false);
        if (isTableLying)
        {
            PlaceMarksOnTable();
            return;
        }
        const float HalfTable = 540, WidestMark = 240;
        if (!isAtEdge && !Array.Exists(others, static way => MathF.Abs(way.X) < 200 && way.Y is < 0 and > -420))
        {
            (marks.Anchor, marks.Pivot, marks.Offset) = (Anchor.TopCentre, new Vector2(.5f, 1), new Vector2(0, down - AboveHead));
            return;
        }
        var place = figure.Get<PlayerContentPlaces>()!.GetPlace("VoteCounterPoint")!.Position;
        var hasRoomOutside = HalfTable - MathF.Abs(Offset.X) - MathF.Abs(place.X * 100) > WidestMark
            && !Array.Exists(others, way => way.X * place.X < 0 && MathF.Abs(way.X) < 400 && MathF.Abs(way.Y) < 200);
        var side = hasRoomOutside ? -place.X : place.X;
        // Higher if a neighbour's marks come from below.
        var (pivot, up) =
            isAtEdge ? (.5f, 0)
            : Array.Exists(others, static way => MathF.Abs(way.X) is > 0 and < 300 && way.Y is > 0 and < 280) ? (1, 30)
            : (0, 0);
        (marks.Anchor, marks.Pivot, marks.Offset) = (Anchor.Centre, new(side < 0 ? 1 : 0, pivot), new(side * 100, place.Y * -100 - up));
    }

    /// <summary>At a lying table the marks lie on it, in front of their player, because his neighbours are close. All twelve have room there.</summary>
    void PlaceMarksOnTable()
    {
        // From the middle of all seats.
        var (x, y, side) = (Offset.X, Offset.Y - 115, MathF.Sign(Offset.X));
        foreach (var buffs in Children.OfType<BuffHolder>()) buffs.Place(x);
        if (Forward > .5f)
        {
            // Beside the shoulder, because the others' marks lie above and below him.
            (marks.Anchor, marks.Pivot, marks.Offset) = (Anchor.Centre, Vector2.One, new(-70, 64));
            return;
        }
        var pivot = .5f + side * .5f;
        var isAtShortSide = MathF.Abs(x) > 450 && MathF.Abs(y) < 300;
        // Words would reach the face in the middle, a neighbour's, or the text below the countdown.
        IsBrief = IsMiddleTaken;
        if (isAtShortSide)
        {
            (marks.Anchor, marks.Pivot, marks.Offset) = (Anchor.Centre, new(pivot, .5f), new(side * -Math.Max(83, plate.Rect.Width / 2 + 4), Math.Clamp(y, -70, 70) - y));
            return;
        }
        // Away from the countdown, but not as far as the names at the short sides.
        var along = MathF.Abs(x) > 300 ? side * 445 - x : side * 90;
        // Marks of far players go further out, because a second one would lie on the countdown. The closest seats of a full table have no room for that.
        if (y < -300 && MathF.Abs(x) is > 150 and < 230) along = side * 325 - x;
        if (IsMiddleTaken && MathF.Abs(x) < 250)
        {
            // Side by side and outwards, because a second one would lie on the face in the middle. They need more room than the seat has.
            const float Beyond = -400;
            (pivot, along) = x > 0 ? (0, -110) : (1, 110);
            (marks.Upright, marks.Inset) = (false, x > 0 ? new(0, 0, Beyond, 0) : new(Beyond, 0, 0, 0));
        }
        // At the near corners of eleven players, there is little room below the next player's marks.
        var lower = y is > 340 and < 400 ? 400 - y : 0;
        (marks.Anchor, marks.Pivot, marks.Offset) = y < -300
            ? (Anchor.BottomCentre, new Vector2(pivot, 0), new Vector2(along, role.Active ? 62 : 10))
            : (Anchor.TopCentre, new(pivot, 1), new(along, lower - AboveHead));
    }

    /// <summary>Whether marks show only their icons.</summary>
    bool IsBrief
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            foreach (var mark in Below<UiContentStatusEffect>(alsoInactive: true)) mark.IsBrief = value;
        }
    }

    /// <summary>Whether another player stands in the middle of the table.</summary>
    public bool IsMiddleTaken
    {
        private get;
        set
        {
            if (field == value) return;
            field = value;
            PlaceMarks();
        }
    }

    void IClicked.OnClick(Pointer pointer) => Touched?.Invoke();

    /// <summary>Follows the player's figure.</summary>
    public void Follow()
    {
        var place = Units(camera.Arranged(figure.WorldPosition));
        var moves = Offset != place;
        if (moves)
        {
            Offset = place;
            foreach (var (note, (below, at)) in shownHere.ToArray())
                if (!note.IsHidden && note.Offset == at) PlaceHere(note, below);
        }
        if (size != figure.Scale.X)
        {
            var wasForward = Forward > 0;
            Resize(figure.Scale.X, zoom);
            // His marks were last placed on his way back, where there was other room.
            if (wasForward && Forward == 0) PlaceMarks();
        }
        if (Parent is not Widget { Rect.Height: > 0 } table) return;
        var before = (isAtEdge, down, isTableLying);
        // In an upright window, the head of the screen lies above the table.
        var room = table.OnCanvas.Centre.Y + Offset.Y - Size.Y / 2 - AboveHead - (GameProcess.Current.The<Screen>().IsWide ? 0 : StatusBar.Height);
        isAtEdge = room < Emoji;
        down = Math.Max(0, marks.Rect.Height - room);
        isTableLying = TablePlace.IsLying;
        if ((isAtEdge, down, isTableLying) != before || isTableLying && moves) PlaceMarks();
    }

    /// <summary>A position of the world in the units of the table's canvas.</summary>
    static Vector2 Units(Vector3 world) => new Vector2(world.X, -world.Y) * 100;

    void Resize(float size, float zoom)
    {
        (this.size, this.zoom) = (size, zoom);
        var scale = Math.Max(size, zoom);
        Scale = new(scale, scale, 1);
    }

    /// <summary>Shows something at the seat, or as close as the room around the table allows.</summary>
    /// <param name="below">Distance below the seat's middle.</param>
    public void ShowHere(View note, float below)
    {
        note.HideNow();
        note.IndexInParent = int.MaxValue;
        PlaceHere(note, below);
        note.Show();
    }

    void PlaceHere(View note, float below)
    {
        var free = Math.Max(0, (((Widget)note.Parent!).Rect.Width - note.Measure(note.Canvas!.Room).X) / 2 - 20);
        note.Offset = new(Math.Clamp(Offset.X, -free, free), Offset.Y + below);
        shownHere[note] = (below, note.Offset);
    }

    /// <summary>Updates the name.</summary>
    public void Refresh()
    {
        name.Style = Styles.NamePlate with { Colour = NameColour };
        // Players look for themselves, not for their names.
        name.Text = isMine ? "تو" : Short(Player.DisplayName);
    }

    /// <summary>Shortens a name to the words that fit on the plate. A touch shows the whole name.</summary>
    static string Short(string name)
    {
        var words = name.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        for (var count = words.Length; count > 1; count--)
        {
            var text = string.Join(' ', words[..count]);
            var label = new Label(text) { AsWritten = true, Style = Styles.NamePlate with { Size = SmallestName } };
            if (label.Measure(new(float.PositiveInfinity)).X <= NameWidth) return text;
        }
        return words.FirstOrDefault() ?? "";
    }

    /// <summary>The player's figure; null until he is dressed.</summary>
    public Figure? Looks =>
        figure.Child("Model/Character")?.Children.Select(static character => character.Get<EntityLobbyCharacter>()?.figure).FirstOrDefault();

    /// <summary>Whether he is speaking, or is voted on.</summary>
    public bool IsInFocus
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            if (figure.Child("Light") is Sprite light) light.Animate("Light", light.Tint, Colour.White.Fade(value ? 1 : 0), .2, tint => light.Tint = tint);
            figure.Child("Model/Character")?.ScaleTo(value ? Zoom : 1, .2);
            this.Animate("Zoom", zoom, value ? Zoom : 1, .2, now => Resize(size, now));
            if (value) IndexInParent = int.MaxValue;
        }
    }

    public bool IsDead
    {
        get;
        set
        {
            field = value;
            plate.Opacity = value ? .6f : 1;
        }
    }

    /// <summary>Marks him as the next speaker.</summary>
    public bool IsNext { set => nextMark.Active = value; }

    /// <summary>His role, as far as this phone's player knows it.</summary>
    public string Role
    {
        get => roleName.Text;
        set
        {
            roleName.Text = value;
            ShowRole();
        }
    }

    /// <summary>Whether the role is visible. It is hidden from anybody who looks over the player's shoulder.</summary>
    public bool ShowsRole
    {
        get;
        set
        {
            field = value;
            ShowRole();
        }
    } = true;

    void ShowRole()
    {
        role.Active = ShowsRole && Role.Length > 0;
        if (isTableLying) PlaceMarksOnTable();
    }

    /// <summary>How long he may still be away; an empty text while he is connected.</summary>
    public string TimeAway { set => ShowMissing("icons/wifi-off", Palette.CreamMuted, value); }

    /// <summary>Shown when he won't return.</summary>
    public string LeftText { set => ShowMissing("icons/leave", Palette.PomegranateLight, value); }

    /// <summary>Whether he has left for good.</summary>
    public bool HasLeft { get; set; }

    /// <summary>Whether he is dead or has left for good.</summary>
    public bool IsOut => IsDead || HasLeft;

    void ShowMissing(string icon, Colour colour, string text)
    {
        awayIcon.Picture = icon;
        away.Text = text;
        awayMark.Active = text.Length > 0;
        awayMark.Style = awayMark.Style! with { Fill = colour };
    }

    /// <summary>Whether his voice can be heard at the moment.</summary>
    public bool IsHeard { set => voiceMark.Active = value; }

    /// <summary>State of the vote on him. Shown on the present candidate, and on everybody who has votes.</summary>
    public VoteStatus? Vote
    {
        set
        {
            vote = value;
            ShowVotes();
        }
    }

    public int Votes
    {
        set
        {
            (voters, votes.Text) = (value, $"{value}");
            ShowVotes();
            if (value > 0) voteMark.Animate("Beat", 1.35f, 1, .3, scale => voteMark.Scale = new(scale, scale, 1));
        }
    }

    void ShowVotes()
    {
        voteMark.Active = vote == VoteStatus.Target || vote is not null && voters > 0;
        if (vote is null) return;
        if (Array.Find(voteColours, row => row.Man == vote) is { } colour) voteMark.Style = voteMark.Style! with { Fill = colour.Woman };
        else GameProcess.Current.Log.Warning("Not Found Element in Array", "CoupleColor");
    }

    /// <summary>Adds a widget around his figure, below his name and marks.</summary>
    public void AddRing(Widget ring)
    {
        Add(ring);
        marks.IndexInParent = role.IndexInParent = int.MaxValue;
    }

    /// <summary>Adds a widget beside his marks, such as a request that can be touched.</summary>
    /// <param name="holder">The seat's row that takes the mark; null to place it with the others.</param>
    public void Mark(Widget mark, Widget? holder = null)
    {
        (holder ?? marks).Add(mark);
        if (mark is UiContentStatusEffect effect) effect.IsBrief = IsBrief;
    }

    static Row Mark(Colour colour, params Widget[] what) => new()
    {
        Style = new() { Fill = colour, Radius = 99, Padding = new(14, 4) }, Spacing = 6, Active = false, Children = what,
    };
}
