namespace Tarnwick.Lobby;

/// <summary>A deck's roles, times and rules, to read or to edit.</summary>
public sealed class DeckBoard : Column
{
    const int InLine = 4;

    /// <summary>Texts for the orders of speakers, by their numbers.</summary>
    static readonly string[] heads = ["هر روز از یک جای میز", "به نوبت از سر، ته و وسط", "هر روز سه صندلی آن‌طرف‌تر"];

    readonly Grid places = new("Places") { Columns = InLine, Spacing = 16 };
    readonly Label sides = new() { Style = Styles.Small, Side = TextSide.Centre };
    readonly Amount speakTime = new("Speak time", "حرف زدن هر نفر", "ثانیه", DeckRules.LeastSpeakTime, DeckRules.MostSpeakTime);
    readonly Amount nightTime = new("Night time", "هر شب", "ثانیه", DeckRules.LeastNightTime, DeckRules.MostNightTime);
    readonly Amount defenceVotes = new("Defence votes", "رأی لازم برای دفاع", "درصد میز", DeckRules.LeastVotes, DeckRules.MostVotes);
    readonly Amount exitVotes = new("Exit votes", "رأی لازم برای خروج", "درصد میز", DeckRules.LeastVotes, DeckRules.MostVotes);
    readonly DropDown head = new() { Name = "First speaker", Options = [.. heads.Select(static head => new Option(head))] };
    readonly Label textHead = new() { Style = Styles.Caption };
    readonly Column rules = new("Rules") { Style = Panels.Card, Spacing = 24 };

    readonly Dictionary<string, AddonHudInfo> known = AddonHudInfo.All;
    readonly HashSet<string> addons = [];
    List<CharacterNames> roles = [];

    /// <summary>The roles before the variant was changed.</summary>
    CharacterNames[] chosen = [];
    bool offersCanBeRefused;

    public DeckBoard()
    {
        Spacing = 24;
        head.Changed = now => textHead.Text = heads[now];
        textHead.Text = heads[0];
        Children =
        [
            places, sides,
            new Column
            {
                Style = Panels.Card, Spacing = 20,
                Children = [speakTime, nightTime, defenceVotes, exitVotes,
                    new Row { Spacing = 20, Children = [new Label("شروع حرف‌ها") { Style = Styles.Body, Grow = 1 }, textHead] }, head],
            },
            rules,
        ];
    }

    /// <summary>Called with the position that was touched, and the role there.</summary>
    public required Action<int, CharacterNames?> Touched { get; init; }

    /// <summary>Variant for which the deck is made. Roles that it doesn't have are left out, and return if it is changed back at once.</summary>
    public SetupInfoDisplayHud Setup
    {
        get;
        set
        {
            field = value;
            roles = [.. chosen.Where(role => value.Roles.Contains(role))];
            Redraw();
        }
    } = SetupInfoDisplayHud.All[0];

    /// <summary>Whether the player can change it.</summary>
    public bool Edits
    {
        get;
        set
        {
            field = value;
            foreach (var amount in (Amount[])[speakTime, nightTime, defenceVotes, exitVotes]) amount.Edits = value;
            (head.Active, textHead.Active) = (value, !value);
            Redraw();
        }
    }

    public void Show(DeckInformation deck)
    {
        var settings = DeckInformationUtility.IsDeckSettingEmpty(deck.Settings) ? DeckInformationSettings.Create() : deck.Settings;
        (speakTime.Value, nightTime.Value) = (settings.SpeakTime, settings.NighPhaseTime);
        (defenceVotes.Value, exitVotes.Value) = ((int)MathF.Round(settings.DefenceVotePercent * 100), (int)MathF.Round(settings.ExitVotePercent * 100));
        head.Value = deck.Settings.SpeakingHeadType;
        offersCanBeRefused = deck.OffersCanBeRefused;
        addons.Clear();
        addons.UnionWith(deck.Addons.Select(static addon => addon.Id ?? ""));
        chosen = [.. deck.Roles.Take(DeckRules.MostRoles)];
        Setup = SetupInfoDisplayHud.Of(deck);
    }

    /// <summary>The edited deck, with this name.</summary>
    public DeckInformation Read(string name) => new(
        name, [.. roles], new(head.Value, speakTime.Value, nightTime.Value, defenceVotes.Value / 100f, exitVotes.Value / 100f),
        [.. Setup.Addons.Where(addons.Contains).Select(static id => new DeckInformationAddon(id, ""))])
    { Setup = Setup.id, OffersCanBeRefused = offersCanBeRefused && HasNegotiator };

    bool HasNegotiator => roles.Contains(CharacterNames.MafiaNegotiator);

    /// <summary>Sets or removes the role at a position. After a removal, the later roles move up.</summary>
    public void Put(int place, CharacterNames? role)
    {
        if (place < roles.Count) roles.RemoveAt(place);
        if (role is { } put) roles.Insert(Math.Min(place, roles.Count), put);
        chosen = [.. roles];
        Redraw();
    }

    void Redraw() => Draw().Detach(this);

    async Task Draw()
    {
        var infos = (await MasterJobManager.DoJob(new MasterJobGetAllCharacterInfos())).CharacterObjectInfos ?? [];
        if (IsDestroyed) return;
        CharacterInformationObject?[] laid = [.. roles.Select(role => Array.Find(infos, info => info.characterName == role))];
        places.DestroyChildrenNow();
        // Empty positions are shown only when editing.
        for (var at = 0; at < (Edits ? DeckRules.MostRoles : laid.Length); at++) places.Add(Place(at, laid.ElementAtOrDefault(at)));
        int CountOf(TeamNames team) => laid.Count(role => role?.team == team);
        sides.Text = laid.Length == 0
            ? "هر جا را که لمس کنی، نقشش را می‌پرسیم." : $"{laid.Length} نفر: {CountOf(TeamNames.Citizen)} شهروند، {CountOf(TeamNames.Mafia)} مافیا"
            + (CountOf(TeamNames.Independent) is > 0 and var alone ? $"، {alone} مستقل" : "");
        DrawRules();
    }

    Button Place(int at, CharacterInformationObject? role)
    {
        var side = role is null ? Palette.Border : Sides.ColourOf(role.team);
        return new(role?.displayName ?? "")
        {
            Name = $"Place {at}", Size = new(0, 190), IconAbove = true, Spacing = 8, Along = Along.Centre, Icon = role?.icon ?? "icons/plus",
            Pressed = () => Touched(at, role?.characterName),
            Style = LobbyLooks.Line with
            {
                Fill = role is null
                    ? Palette.SurfaceSunken.Fade(.6f) : new Fill(Colour.Mix(Palette.Surface, side, .5f), Colour.Mix(Palette.Surface, side, .22f)),
                Border = new(side.Fade(.7f), 3),
                Text = new(30, 700, Palette.Cream),
                Icon = role is null ? Palette.CreamMuted : Palette.Cream,
                IconSize = 80,
                Padding = new(8, 12),
            },
        };
    }

    void DrawRules()
    {
        rules.DestroyChildrenNow();
        if (HasNegotiator) Rule("Offers can be refused", "نه گفتن به مافیا", "کسی که مافیا می‌خواهد بخردش، می‌تواند قبول نکند.", offersCanBeRefused,
            on => offersCanBeRefused = on);
        foreach (var id in Setup.Addons)
            if (known.TryGetValue(id, out var addon))
                Rule(id, addon.title, addon.information, addons.Contains(id), on => _ = on ? addons.Add(id) : addons.Remove(id));
        rules.Active = rules.Children.Count > 0;
    }

    /// <summary>A rule's switch. Without editing only rules that are on are shown.</summary>
    void Rule(string name, string title, string about, bool isOn, Action<bool> changed)
    {
        if (!Edits && !isOn) return;
        rules.Add(new Column
        {
            Children = [Edits ? new Toggle(title) { Name = name, IsOn = isOn, Changed = changed } : new Label(title) { Style = Styles.Body },
                new Label(about) { Style = Styles.Small }],
        });
    }
}

/// <summary>A number in the deck's settings, with a slider when editing.</summary>
sealed class Amount : Column
{
    readonly Label text = new() { Style = Styles.Caption };
    readonly Slider slider;

    public Amount(string name, string what, string unit, int least, int most)
    {
        slider = new() { Name = name, Whole = true, Min = least, Max = most, Changed = now => text.Text = $"{(int)now} {unit}" };
        slider.Changed(least);
        (Spacing, Children) = (6, [new Row { Children = [new Label(what) { Style = Styles.Body, Grow = 1 }, text] }, slider]);
    }

    public int Value { get => (int)slider.Value; set => slider.Value = value; }
    public bool Edits { set => slider.Active = value; }
}
