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
    readonly Marks marks = new();

    /// <summary>Holds his marks. They stay as they are while he is enlarged in his seat: they could leave the window.</summary>
    readonly Panel markBoard = new() { Anchor = Anchor.Fill };

    readonly Panel voteMark, awayMark, nextMark, voiceMark, role;
    readonly Label roleName = new() { Style = Styles.Small with { Size = 28, Weight = 700, Colour = Palette.Cream } };
    readonly Label votes = new() { Style = Styles.Caption with { Colour = Palette.Indigo } };
    readonly Image awayIcon = new() { Size = new(40), Tint = Palette.Indigo };
    readonly Label away = new() { Style = Styles.Caption with { Size = 30, Colour = Palette.Indigo } };

    /// <summary>The name's width on the plate, beside the number.</summary>
    const float NameWidth = 184, SmallestName = 30, Zoom = 1.12f;

    readonly bool isMine;
    VoteStatus? vote;
    int voters;

    /// <summary>Size of the figure, and its additional enlargement while it is in focus.</summary>
    float size = 1, zoom = 1;

    /// <summary>Where his name and role were when he was last followed.</summary>
    Rect taken;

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
            Anchor = Anchor.BottomCentre, Active = false, Children = [roleName],
            Style = new() { Fill = Palette.PomegranateDeep, Border = new(Palette.PomegranateLight, 2), Radius = 99, Padding = new(18, 2) },
        };
        marks.Add(voiceMark);
        marks.Add(voteMark);
        marks.Add(awayMark);
        marks.Add(nextMark);
        markBoard.Add(marks);
        Children = [plate, markBoard, role];
        PlaceRole([]);
        TouchPasses = false;
        Follow();
        // The number is on the side away from the table.
        if (Offset.X < 0) seatNumber.IndexInParent = int.MaxValue;
        Refresh();
    }

    public Player Player { get; }
    public Colour NameColour => NameColours.Of(Player.CustomData);
    public int Number => Player.Entity.PlayerNumber() + 1;

    /// <summary>How far he has stepped forward: 0 at his seat, 1 in the middle, where he is larger.</summary>
    public float Forward => Math.Clamp(4 * (size - 1), 0, 1);

    /// <summary>Called when the seat is touched.</summary>
    public Action? Touched { get; set; }

    /// <summary>Where his head is on the table's panel.</summary>
    public Rect Head => OnTable(new(-75, -125, 150, 185));

    /// <summary>Where his name is on the table's panel, and his role if this phone's player knows it.</summary>
    public Rect NameAndRole => OnTable(new(-125, 59, 250, Role.Length > 0 ? 122 : 66));

    /// <summary>
    /// Shows his role below his name, or above it if a moderator's panel covers that place, or somebody else's head is there: it would be taken for that
    /// player's role.
    /// </summary>
    public void PlaceRole(IEnumerable<SeatView> others)
    {
        var below = OnTable(new(0, 152, 0, 0)).At;
        var isTaken = IsBehindOrders(below) || others.Any(other => other != this && other.Head.Holds(below));
        (role.Pivot, role.Offset) = isTaken ? (new Vector2(.5f, 1), new Vector2(0, -58)) : (new(.5f, 0), new(0, 6));
        // Above the name, the role covers the player's own figure. A touch on it must still choose him.
        role.TouchPasses = isTaken;
    }

    /// <summary>Whether a role at this place on the table's panel would be covered.</summary>
    bool IsBehindOrders(Vector2 place) => Parent is Widget { Canvas: { } canvas } table
        && GameProcess.Current.Scenes.Find<RulingPanel>() is { Canvas: { } above } orders
        && orders.OnCanvas.Less(new(-100, -20)).Holds(above.FromScreen(canvas.ToScreen(table.OnCanvas.Centre + place)));

    Rect OnTable(Rect part) => new(Offset + part.At * size, part.Size * size);

    /// <summary>Where his marks are on the table's panel.</summary>
    public Rect MarkPlace { set => marks.Fill(new((value.At - Offset) / size, value.Size / size), (Head.Centre - Offset) / size); }

    void IClicked.OnClick(Pointer pointer) => Touched?.Invoke();

    /// <summary>Follows the player's figure. Returns whether he takes another part of the table than before.</summary>
    public bool Follow()
    {
        var place = Units(camera.Arranged(figure.WorldPosition));
        if (Offset != place)
        {
            Offset = place;
            foreach (var (note, (below, at)) in shownHere.ToArray())
                if (!note.IsHidden && note.Offset == at) PlaceHere(note, below);
        }
        if (size != figure.Scale.X) Resize(figure.Scale.X, zoom);
        var before = taken;
        taken = NameAndRole;
        return taken != before;
    }

    /// <summary>A position of the world in the units of the table's canvas.</summary>
    static Vector2 Units(Vector3 world) => new Vector2(world.X, -world.Y) * 100;

    void Resize(float size, float zoom)
    {
        (this.size, this.zoom) = (size, zoom);
        var scale = Math.Max(size, zoom);
        Scale = new(scale, scale, 1);
        markBoard.Scale = new(size / scale, size / scale, 1);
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
        markBoard.IndexInParent = role.IndexInParent = int.MaxValue;
    }

    /// <summary>Adds a widget to his marks, such as a request that can be touched.</summary>
    public void Mark(Widget mark) => marks.Add(mark);

    static Row Mark(Colour colour, params Widget[] what) => new()
    {
        Style = new() { Fill = colour, Radius = 99, Padding = new(14, 4) }, Spacing = 6, Active = false, TouchPasses = true, Children = what,
    };
}
