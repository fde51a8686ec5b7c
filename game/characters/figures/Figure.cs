namespace Tarnwick.Characters;

/// <summary>The poses of a figure at the table.</summary>
public enum Pose { Sits, Sleeps, Votes, Shoots }

/// <summary>A character's picture, drawn from many layers.</summary>
public sealed class Figure
{
    const string ClosedEyes = "figures/eyes/closed";

    /// <summary>Layers that a pose adds in front.</summary>
    static readonly Dictionary<Pose, (string Picture, bool IsSkin)[]> gestures = new()
    {
        [Pose.Sits] = [],
        [Pose.Sleeps] = [("figures/sleep", false)],
        [Pose.Votes] = [("figures/hands/raised", true)],
        [Pose.Shoots] = [("figures/hands/pistol", false), ("figures/hands/fist", true)],
    };

    /// <summary>All layers, from back to front. Those of the same part follow the order of the pictures in its pieces.</summary>
    static readonly (OutfitSlotType Part, bool IsSkin)[] order =
    [
        (OutfitSlotType.Back, false), (OutfitSlotType.Shield, false), (OutfitSlotType.Cape, false), (OutfitSlotType.Helmet, false),
        (OutfitSlotType.Hair, false), (OutfitSlotType.Body, true), (OutfitSlotType.Body, false), (OutfitSlotType.UpperArmor, false),
        (OutfitSlotType.Cape, false), (OutfitSlotType.Helmet, false), (OutfitSlotType.Ear, true), (OutfitSlotType.Earrings, false),
        (OutfitSlotType.Head, true), (OutfitSlotType.Mouth, false), (OutfitSlotType.Beard, false), (OutfitSlotType.Head, true),
        (OutfitSlotType.Eye, false), (OutfitSlotType.Eyebrows, false), (OutfitSlotType.Hair, false), (OutfitSlotType.Glass, false),
        (OutfitSlotType.Mask, false), (OutfitSlotType.Helmet, false), (OutfitSlotType.WeaponOffHand, false), (OutfitSlotType.LHand, true),
        (OutfitSlotType.WeaponMainHand, false), (OutfitSlotType.Gun, false), (OutfitSlotType.RHand, true),
    ];

    readonly FigureLayer[] layers = [.. order.Select(static layer => new FigureLayer(layer.IsSkin))];

    /// <summary>Isn't drawn: the shape in which hair is seen under a hat.</summary>
    readonly FigureLayer hairUnderHat = new(false);

    /// <summary>Pictures already drawn, by pose.</summary>
    readonly Dictionary<Pose, Picture?> alive = [];
    Picture? remembered;

    public Figure()
    {
        Parts = [.. Enum.GetValues<OutfitSlotType>().Select(part => new ItemApplyData(part, [.. LayersOf(part)]))];
        foreach (var layer in layers.Append(hairUnderHat)) layer.Changed.Add(Redraw);
    }

    public ItemApplyData[] Parts { get; }

    public Signal Changed { get; } = new();

    public Pose Pose
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Changed.Raise();
        }
    }

    public Picture? Picture => alive.TryGetValue(Pose, out var known) ? known : alive[Pose] = Draw(Pose);

    /// <summary>The picture of the dead player, in a frame.</summary>
    public Picture? Memorial => remembered ??= Draw(Pose.Sits, "figures/memorial/ground", "figures/memorial/frame");

    IEnumerable<ItemElements> LayersOf(OutfitSlotType part) =>
        layers.Where((_, place) => order[place].Part == part).Concat(part is OutfitSlotType.Helmet ? [hairUnderHat] : [])
            .Select(static layer => new ItemElements([layer]));

    Picture? Draw(Pose pose, string? behind = null, string? before = null)
    {
        var skin = Parts[(int)OutfitSlotType.Head].value[0].sRenders[0].Color;
        var eyes = pose == Pose.Sleeps ? LayersOf(OutfitSlotType.Eye).Single().sRenders[0] : null;
        var pictures = GameProcess.Current.The<Pictures>();
        var seenHair = hairUnderHat.Sprite is { } shape ? pictures.Get(shape.Path) : null;
        (string? Picture, Colour Tint, Picture? Within)[] all =
        [
            (behind, Colour.White, null),
            .. layers.Select((layer, place) => (
                layer == eyes && layer.Sprite is not null ? ClosedEyes : layer.Sprite?.Path, layer.IsSkin ? skin : layer.Color,
                order[place].Part is OutfitSlotType.Hair ? seenHair : null)),
            .. gestures[pose].Select(gesture => ((string?)gesture.Picture, gesture.IsSkin ? skin : Colour.White, (Picture?)null)),
            (before, Colour.White, null),
        ];
        var seen = all.Where(static layer => layer.Picture is not null).Select(layer => (pictures.Get(layer.Picture!), layer.Tint, layer.Within)).ToArray();
        return seen.Length <= gestures[pose].Length ? null : Picture.Layered("figure", seen);
    }

    void Redraw()
    {
        alive.Clear();
        remembered = null;
        Changed.Raise();
    }
}

/// <summary>A figure in the world.</summary>
public sealed class FigureSprite : Sprite
{
    readonly Figure figure;

    public FigureSprite(Figure figure) : base("Figure")
    {
        this.figure = figure;
        figure.Changed.Add(Changed);
    }

    public bool IsMemorial { get; init; }

    protected override Picture? Shown => IsMemorial ? figure.Memorial : figure.Picture;
}

/// <summary>A figure on a canvas.</summary>
public sealed class FigureImage : Image
{
    public FigureImage(Figure figure)
    {
        Figure = figure;
        figure.Changed.Add(Relayout);
    }

    public Figure Figure { get; }

    protected override Picture? Shown => Figure.Picture;
}
