using System.Numerics;

namespace Tarnwick.Match.Client;

/// <summary>
/// What is written around one player's figure at the table: his name and number, and what happens to him. His face stays free.
/// </summary>
public sealed class SeatView : Panel, IClicked
{
    static readonly CoupleData[] voteColours =
    [
        new(VoteStatus.NoTarget, Palette.CreamMuted), new(VoteStatus.Target, Palette.SaffronLight), new(VoteStatus.Defense, Palette.PomegranateLight),
        new(VoteStatus.NoDefense, Palette.TurquoiseLight),
    ];

    readonly SceneObject figure;
    readonly Row plate;
    readonly Label name, seatNumber;
    readonly Column marks = new() { Spacing = 8, Across = Across.Centre };
    readonly Panel voteMark, awayMark, nextMark, voiceMark, role;
    readonly Label roleName = new() { Style = Styles.Small with { Size = 28, Weight = 700, Colour = Palette.Cream } };
    readonly Label votes = new() { Style = Styles.Caption with { Colour = Palette.Indigo } };
    readonly Image awayIcon = new() { Size = new(40), Tint = Palette.Indigo };
    readonly Label away = new() { Style = Styles.Caption with { Size = 30, Colour = Palette.Indigo } };

    /// <summary>Within the plate, beside his number.</summary>
    const float NameWidth = 184, SmallestName = 30, Zoom = 1.12f;

    readonly bool isMine;
    VoteStatus? vote;
    int voters;

    /// <summary>How large his figure is, and how much larger he is shown while he is in focus.</summary>
    float size = 1, zoom = 1;

    public SeatView(Player player, int number, bool isMine) : base($"Seat {number}")
    {
        (Player, this.isMine) = (player, isMine);
        figure = player.Entity.TargetObject;
        Size = new(270, 250);
        plate = new()
        {
            Anchor = Anchor.BottomCentre, Style = isMine ? Panels.NamePlate with { Fill = Palette.SaffronDeep } : Panels.NamePlate, Spacing = 10, MaxSize = new(270, float.PositiveInfinity),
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
        // The number stands on the side away from the table.
        if (Offset.X < 0) seatNumber.IndexInParent = int.MaxValue;
        KeepMarksClear([]);
        Refresh();
    }

    public Player Player { get; }
    public Colour NameColour => NameColours.Of(Player.CustomData);
    public int Number => Player.Entity.PlayerNumber() + 1;

    /// <summary>Somebody has touched his seat.</summary>
    public Action? Touched { get; set; }

    /// <summary>
    /// His marks stand over his head; where another's name is there, they stand at the vote counter's place beside it, higher up where a
    /// neighbour's marks come from below.
    /// </summary>
    /// <param name="others">The ways from his seat to all others.</param>
    public void KeepMarksClear(Vector2[] others)
    {
        var (hasNameAbove, hasMarksBelow) = (Array.Exists(others, static way => MathF.Abs(way.X) < 200 && way.Y is < 0 and > -420),
            Array.Exists(others, static way => MathF.Abs(way.X) is > 0 and < 300 && way.Y is > 0 and < 280));
        var place = figure.Get<PlayerContentPlaces>()!.GetPlace("VoteCounterPoint")!.Position;
        (marks.Anchor, marks.Pivot, marks.Offset) = hasNameAbove
            ? (Anchor.Centre, new(place.X < 0 ? 1 : 0, hasMarksBelow ? 1 : 0), new(place.X * 100, place.Y * -100 - (hasMarksBelow ? 30 : 0)))
            : (Anchor.TopCentre, new Vector2(.5f, 1), new Vector2(0, -18));
    }

    void IClicked.OnClick(Pointer pointer) => Touched?.Invoke();

    /// <summary>Stays with his figure, wherever that goes.</summary>
    public void Follow()
    {
        var place = new Vector2(figure.WorldPosition.X, -figure.WorldPosition.Y) * 100;
        if (Offset != place) Offset = place;
        if (size != figure.Scale.X) Resize(figure.Scale.X, zoom);
    }

    void Resize(float size, float zoom)
    {
        (this.size, this.zoom) = (size, zoom);
        var scale = Math.Max(size, zoom);
        Scale = new(scale, scale, 1);
    }

    /// <summary>Shows something at his seat, as near as the sides of the window allow.</summary>
    /// <param name="below">How far below his middle it stands.</param>
    public void ShowHere(View note, float below)
    {
        note.HideNow();
        note.IndexInParent = int.MaxValue;
        var (room, middle) = (note.Canvas!.Room, ((Widget)note.Parent!).OnCanvas.Centre.X);
        var half = note.Measure(room).X / 2 + 20;
        note.Offset = new(Math.Clamp(Offset.X, half - middle, Math.Max(half, room.X - half) - middle), Offset.Y + below);
        note.Show();
    }

    /// <summary>Shows his name as the roster has it now.</summary>
    public void Refresh()
    {
        name.Style = Styles.NamePlate with { Colour = NameColour };
        // He looks for himself, not for his name.
        name.Text = isMine ? "تو" : Short(Player.DisplayName);
    }

    /// <summary>As many words of a name as can be read on the plate. A touch shows them all.</summary>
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

    /// <summary>What he looks like, as soon as he is dressed.</summary>
    public Figure? Looks =>
        figure.Child("Model/Character")?.Children.Select(static character => character.Get<EntityLobbyCharacter>()?.figure).FirstOrDefault();

    /// <summary>He has the floor, or is voted on.</summary>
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

    /// <summary>He speaks after the one who speaks now.</summary>
    public bool IsNext { set => nextMark.Active = value; }

    /// <summary>What the player has learnt of his role.</summary>
    public string Role
    {
        get => roleName.Text;
        set
        {
            roleName.Text = value;
            role.Active = value.Length > 0 && ShowsRole;
        }
    }

    /// <summary>Off while somebody might look over the player's shoulder.</summary>
    public bool ShowsRole
    {
        get;
        set
        {
            field = value;
            role.Active = value && Role.Length > 0;
        }
    } = true;

    /// <summary>How long he may still be away; the empty text while he is here.</summary>
    public string Away { set => Miss("icons/wifi-off", Palette.CreamMuted, value); }

    /// <summary>He is not coming back.</summary>
    public string Gone { set => Miss("icons/leave", Palette.PomegranateLight, value); }

    /// <summary>He has left for good.</summary>
    public bool HasLeft { get; set; }

    /// <summary>He doesn't count any more.</summary>
    public bool IsOut => IsDead || HasLeft;

    void Miss(string icon, Colour colour, string text)
    {
        (awayIcon.Picture, away.Text, awayMark.Active) = (icon, text, text.Length > 0);
        awayMark.Style = awayMark.Style! with { Fill = colour };
    }

    /// <summary>His voice can be heard at this moment.</summary>
    public bool IsHeard { set => voiceMark.Active = value; }

    /// <summary>How the vote on him stands. It is seen on the candidate of the moment, and on whoever has votes.</summary>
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

    /// <summary>Lays something around his figure, below what is told of him.</summary>
    public void Surround(Widget ring)
    {
        Add(ring);
        marks.IndexInParent = role.IndexInParent = int.MaxValue;
    }

    /// <summary>Puts something beside his marks, such as a request that can be tapped.</summary>
    public void Mark(Widget mark) => marks.Add(mark);

    static Row Mark(Colour colour, params Widget[] what) => new()
    {
        Style = new() { Fill = colour, Radius = 99, Padding = new(14, 4) }, Spacing = 6, Active = false, Children = what,
    };
}
