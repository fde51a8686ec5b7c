using System.Numerics;
using Tarnwick.Framework.Achievements;

namespace Tarnwick.Devtools;

/// <summary>The tea-house without its table: a character walks around, leaves footprints, and buys things at a stall.</summary>
sealed class YardPage
{
    const string Track = nameof(Track), Lamp = nameof(Lamp);

    /// <summary>Above the tabs.</summary>
    const float above = -250;

    static readonly Vector3 door = new(8, -4, 0), middle = new(1.5f, -4, 0);

    readonly OutfitCustom person = MasterWorkerAssetBundle.GetAssetBundle()!.People[3];
    readonly StatsCatalogGroup stats;
    readonly BaseInventory<ItemObject> bag = new();
    readonly Stall stall = new();
    readonly SceneObject figure;
    readonly Walker walker;
    readonly EquipmentHandler equipment;
    readonly Image walls = new("room/day") { Anchor = Anchor.Fill, Fit = Fit.Cover },
        glow = new("room/lamp-glow") { Anchor = Anchor.TopCentre, Offset = new(0, 65), Active = false };
    readonly Label purse = new() { Style = Styles.NamePlate }, pace = new() { Style = Styles.NamePlate }, goal = new() { Style = Styles.NamePlate };
    readonly BaseAchievementData hundred;
    readonly Button take = new("بردار") { Name = "Take", Anchor = Anchor.BottomCentre, Offset = new(390, above) },
        back = new("پس بده") { Name = "GiveBack", Style = Buttons.Quiet, Anchor = Anchor.BottomCentre, Offset = new(-390, above) };
    readonly Widget plate, pad, waiting;
    readonly SceneObject world;
    readonly Timeline entrance;
    int steps;
    Ware? near;

    public YardPage()
    {
        stats = GameProcess.Current.The<Resources>().Get<StatsDataBase>("DataBase")!.GetStatGroup(stall.Catalog)!;
        bag.Setup(new GetPaceModule());
        AchievementsManager.LoadAchievements();
        hundred = AchievementsManager.GetCloneAchievements()![0];
        goal.Text = hundred.description;
        hundred.Changed += (_, most, points) => goal.Text = $"{hundred.description}: {points} از {most}";
        hundred.Done += _ => goal.Text = hundred.rewardDescription;
        var knob = new Panel { Size = new(130), Style = new() { Fill = Palette.Saffron, Radius = 99 }, TouchPasses = true };
        var ring = new Panel
        {
            Size = new(360), Offset = new(0, 240), Style = new() { Fill = Palette.SurfaceSunken.Fade(.7f), Border = new(Palette.Brass, 4), Radius = 190 },
            TouchPasses = true, Children = [knob],
        };
        var stick = new VirtualJoystick { Background = ring, Knob = knob };
        pad = new Widget("Pad")
        {
            Anchor = Anchor.BottomLeft, Size = new(1080, 1100), Inset = new(0, 0, 0, 170), TouchPasses = false, Children = [ring], Components = [stick],
        };

        SceneObject[] feet = [.. Enumerable.Range(0, 2)
            .Select(static side => new SceneObject("Foot") { Position = new(side == 0 ? -.35f : .35f, 0, 0), Components = [new StepTrigger(side)] })];
        (figure, equipment, var body) = Dress(person);
        walker = new(stick, body, feet);
        var manager = new StepsManager { TracksEffectTag = Track };
        manager.Stepped.Add(() =>
        {
            hundred.AddPoints(1);
            Earn(hundred.AchievementComplete && hundred.Claim() ? 1 + hundred.rewards.Sum(static reward => reward.value) : 1);
        });
        foreach (var foot in feet) figure.Add(foot);
        foreach (var component in new Component[] { walker, manager, new Reach(this) }) figure.Add(component);

        plate = new Panel("Plate") { Style = Panels.NamePlate, Children = [new Label(person.displayName) { Style = Styles.NamePlate }] };
        var brewing = new Label("چای دم می‌کشد...") { Style = Styles.NamePlate, Components = [new LetterByLetterAppearAnim { dynamicPart = 3 }] };
        waiting = new Panel { Anchor = Anchor.TopCentre, Offset = new(0, 290), Style = Panels.NamePlate, Children = [brewing] };
        glow.Add(new CarveLight
        {
            isLoop = true, graphTimeMultiplier = 3, lightCurve = static share => .85f + .15f * MathF.Sin(share * MathF.Tau),
            lightColor = static share => Colour.Mix(Colour.White, Palette.SaffronLight, MathF.Abs(share - .5f)),
        });
        entrance = new(new(nameof(Walker), new TimelineClip(.2, thing => thing.PositionTo(middle, 1.2))),
            new(Lamp, new TimelineClip(0, static thing => ((Widget)thing).FadeTo(1, .8))));
        entrance.SetObjectToTracker(nameof(Walker), figure);
        entrance.SetObjectToTracker(Lamp, waiting);
        world = new("Yard") { Active = false, Children = [figure, .. stall.Places] };
        take.Pressed = Take;
        back.Pressed = GiveBack;
        Earn(0);
        UpdatePace().Detach(entrance);
    }

    public Widget Room => new Panel("Yard") { Anchor = Anchor.Fill, Children = [walls, new Image("room/lamp") { Anchor = Anchor.TopCentre }, glow] };

    public bool IsNight
    {
        set
        {
            (walls.Tint, glow.Active) = (value ? Palette.Dark : Palette.Daylight, value);
            // Slower by night.
            entrance.SetAnimationClipToTracker(nameof(Walker), thing => thing.PositionTo(middle, value ? 2.4 : 1.2));
        }
    }

    /// <summary>Widgets above the world.</summary>
    public Widget Compose() => new Widget("Yard")
    {
        Anchor = Anchor.Fill,
        Children =
        [
            waiting, pad, plate, .. stall.Places.Select(static place => place.Tag),
            new Row
            {
                Anchor = Anchor.TopCentre, Offset = new(0, 200), Spacing = 16,
                Children =
                [
                    new Row { Style = Panels.NamePlate, Spacing = 10,
                        Children = [purse, new Image("icons/boot") { Size = new(44), Tint = Palette.SaffronLight }] },
                    new Row { Style = Panels.NamePlate, Spacing = 10,
                        Children = [pace, new Image("icons/energy") { Size = new(44), Tint = Palette.TurquoiseLight }] },
                ],
            },
            new Panel { Anchor = Anchor.TopCentre, Offset = new(0, 390), Style = Panels.NamePlate, Children = [goal] }, take, back,
        ],
        Components = [entrance, new Stay(this)],
    };

    /// <summary>The world's objects, and what connects them to the widgets.</summary>
    public IEnumerable<SceneObject> World =>
    [
        new Camera(), world,
        new("Pools") { Components = [new PoolManager { pathes = [.. Enumerable.Range(0, 2)
            .Select(static side => new PoolSpawnInfo(Track, new(Track, () => new Sprite(Track) { Picture = "figures/track", Height = .8f, Layer = -1 })))] }] },
    ];

    public MasterWorkerCameraWorldPairSync Pairs => new()
    {
        pairs =
        [
            new(plate, figure, PairSource.WorldObject, PairMode.OnUpdate, new(0, -.5f, 0)),
            .. stall.Places.Select(static place => new TransformPair(place.Tag, place, PairSource.WorldObject, PairMode.OnUpdate, new(0, -1.2f, 0))),
        ],
    };

    static (SceneObject Figure, EquipmentHandler Equipment, SceneObject Body) Dress(OutfitCustom person)
    {
        var figure = new Figure();
        EquipmentPoint[] points = [new("Hand", "Right", new("Hand") { Position = new(1.5f, .9f, 0) }),
            new("Back", "", new("Back") { Position = new(-1.5f, 1.2f, 0) }), new("Foot", "", new("Shoes") { Position = new(.9f, .1f, 0) })];
        var body = new SceneObject("Model")
        {
            Children = [new FigureSprite(figure) { Height = 4, Position = new(0, 2.2f, 0) }, .. points.Select(static place => place.point)],
        };
        var (character, equipment) = (new EntityLobbyCharacter { figure = figure, modelParent = body }, new EquipmentHandler { equipmentPoints = points });
        var whole = new SceneObject("Walker") { Position = middle, Children = [body], Components = [character, equipment] };
        character.Setup("-1", -1, person.displayName, "custom", []);
        character.FindWorker<WorkerCustomization>()!.Become(person);
        return (whole, equipment, body);
    }

    void Earn(int more)
    {
        steps += more;
        purse.Text = $"{steps}";
        Offer();
    }

    void Offer() => take.Interactable = near is not null && near.Price <= steps;

    void Take()
    {
        if (near is not { } place) return;
        Earn(-place.Price);
        var item = stall.Sell(place);
        bag.ItemLists.Add(item);
        equipment.AddEquipment(item.ItemClass, "", new Sprite(item.DisplayName) { Picture = item.Icon!.Path, Height = 1.1f, Order = 1 });
        UpdatePace().Detach(entrance);
    }

    void GiveBack()
    {
        equipment.RemoveAllEquipments();
        bag.ItemLists.Clear();
        stall.Fill();
        UpdatePace().Detach(entrance);
    }

    async Task UpdatePace()
    {
        walker.Pace = (await bag.ModuleRequest<GetPaceModuleArgs, GetPaceModuleCallback>(new(stats))).Pace;
        (pace.Text, back.Interactable) = ($"{walker.Pace:0.#}", bag.ItemLists.Count > 0);
    }

    /// <summary>Shows the item within reach.</summary>
    sealed class Reach(YardPage yard) : Component, IUpdated
    {
        void IUpdated.Update()
        {
            var near = yard.stall.Nearest(Object);
            if (near == yard.near) return;
            if (yard.near is not null) yard.near.IsInReach = false;
            if (near is not null) near.IsInReach = true;
            yard.near = near;
            yard.Offer();
        }
    }

    /// <summary>The world exists as long as its page, and starts with the character coming in.</summary>
    sealed class Stay(YardPage yard) : Component
    {
        protected override void OnEnabled()
        {
            yard.figure.Position = door;
            yard.world.Active = true;
            yard.waiting.Opacity = 0;
            yard.entrance.Play().Detach(this);
        }

        protected override void OnDisabled() => yard.world.Active = false;
    }
}
