namespace Tarnwick.Lobby;

/// <summary>The editor of a group's emblem. Parts for higher levels can be seen, but not chosen.</summary>
public sealed class SymbolPicker : LobbyWindow
{
    readonly UiContentSymbol preview = new(300);
    readonly Row backgrounds = Parts(), frames = Parts(), icons = Parts();
    readonly Label panelLock = new() { Style = Styles.Small with { Colour = Palette.SaffronLight }, Side = TextSide.Centre };
    readonly Button buttonCreate = new("نگه دار") { Name = "Take emblem", Style = Buttons.Primary, Icon = "icons/check" };
    JsonClassSymbolInfo selected = new();
    int level;
    Action<JsonClassSymbolInfo>? success;

    public SymbolPicker() : base("Emblem", "نشان گروه")
    {
        Attendant = Attendants.Linguist;
        Body.Add(new Column
        {
            Anchor = Anchor.Fill,
            Children =
            [
                new Column { Across = Across.Centre, Padding = new(0, 32, 0, 8), Children = [preview] },
                new ScrollView
                {
                    Grow = 1,
                    Children =
                    [
                        new Column { Padding = new(36, 16), Spacing = 20,
                            Children = [Heading("زمینه"), backgrounds, Heading("قاب"), frames, Heading("طرح"), icons] },
                    ],
                },
            ],
        });
        Foot.Add(panelLock);
        Foot.Add(buttonCreate);
        buttonCreate.Pressed = () =>
        {
            Hide();
            success?.Invoke(selected);
        };
    }

    static Row Parts() => new() { Wraps = true, Spacing = 20, Along = Along.Start };
    static Row Heading(string text) => new Label(text) { Style = Styles.Caption }.OnPlate();
    static GroupSymbols Known => GameProcess.Current.The<GroupSymbols>();

    /// <param name="current">The group's present emblem.</param>
    /// <param name="left">Called if the player closes the editor without choosing.</param>
    public void Ask(JsonClassSymbolInfo current, int groupLevel, Action<JsonClassSymbolInfo> taken, Action? left = null)
    {
        Back.Pressed = () =>
        {
            Hide();
            left?.Invoke();
        };
        selected = Known.Complete(current);
        level = groupLevel;
        success = taken;
        Offer(backgrounds, Known.Backgrounds, static name => new(name), name => selected with { Background = name });
        Offer(frames, Known.Frames, static name => new(Frame: name), name => selected with { Frame = name });
        Offer(icons, Known.Icons, static name => new(Icon: name), name => selected with { Icon = name });
        Draw();
        Show();
    }

    void Offer(Row place, IEnumerable<BaseSymbol> parts, Func<string, JsonClassSymbolInfo> alone, Func<string, JsonClassSymbolInfo> with)
    {
        place.DestroyChildrenNow();
        foreach (var part in parts)
            place.Add(new UiContentSelectSymbol(part, alone(part.Name), part.Level <= level)
            {
                Pressed = () =>
                {
                    selected = with(part.Name);
                    Draw();
                },
            });
    }

    void Draw()
    {
        preview.Symbol = selected;
        foreach (var (place, chosen) in new[] { (backgrounds, selected.Background), (frames, selected.Frame), (icons, selected.Icon) })
            foreach (var part in place.Children.OfType<UiContentSelectSymbol>()) part.IsChosen = part.Part == chosen;
        var needed = Known.LevelOf(selected);
        panelLock.Active = needed > level;
        panelLock.Text = $"این نشان مال گروه‌های سطح {needed} است.";
        buttonCreate.Interactable = needed <= level;
    }
}

/// <summary>A part of an emblem, with the level that opens it.</summary>
sealed class UiContentSelectSymbol : Button
{
    const float PartSize = 132;

    static readonly ButtonStyle look = new() { Radius = 36, Padding = new(10), Border = new(Colour.Clear, 5) };
    static readonly ButtonStyle chosen = look with { Border = new(Palette.Saffron, 5) };

    /// <param name="shown">The emblem on which the part is shown.</param>
    public UiContentSelectSymbol(BaseSymbol part, JsonClassSymbolInfo shown, bool isUnlocked)
    {
        (Name, Part) = ($"{part.GetType().Name} {part.Name}", part.Name);
        Add(new Panel
        {
            Children =
            [
                new UiContentSymbol(PartSize) { Symbol = shown, Opacity = isUnlocked ? 1 : .45f },
                new Row
                {
                    Anchor = Anchor.BottomCentre, Offset = new(0, 12), Spacing = 6, Active = !isUnlocked,
                    Style = Panels.Chip with { Fill = Palette.SurfaceRaised, Border = new(Palette.Border, 2), Padding = new(14, 0) },
                    Children =
                    [
                        new Image("icons/lock") { Size = new(28), Tint = Palette.SaffronLight },
                        new Label($"{part.Level}") { Style = Styles.Small with { Size = 28, Colour = Palette.SaffronLight } },
                    ],
                },
            ],
        });
    }

    public string Part { get; }
    public bool IsChosen { set => Style = value ? chosen : look; }
}
