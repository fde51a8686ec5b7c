namespace Tarnwick.Lobby;

/// <summary>A table in the list, with its actions.</summary>
/// <param name="Ask">Called with the widget that was touched.</param>
public sealed record LobbyItemModel(LobbyInfo Table, DeckInformation Deck, SetupInfoDisplayHud Setup, Picture? Medal, Action Join, Action ShowDeck,
    Action<Widget> Ask);

/// <summary>A table in the list: its owner, its variant, and whether there is room.</summary>
public sealed class UiContentMatchInfo : Button
{
    readonly Image imageSetupIcon = new() { Size = new(72), Tint = Palette.SaffronLight }, imageMedal = new() { Size = new(44) };
    readonly Image imageLock = new("icons/lock") { Size = new(36), Tint = Palette.SaffronLight },
        imageGroup = new("icons/group") { Size = new(36), Tint = Palette.TurquoiseLight };
    readonly Label textLobbyName = new() { Style = Styles.Body with { Weight = 700 }, AsWritten = true, MaxLines = 1, Grow = 1 };
    readonly Label textHostName = new() { Style = Styles.Small, AsWritten = true, MaxLines = 1 };
    readonly Label textHostGroup = new() { Style = Styles.Small with { Size = 28, Colour = Palette.TurquoiseLight }, AsWritten = true, MaxLines = 1 };
    readonly UiContentSymbol imageHostGroup = new(40);
    readonly Label textPlayerCount = new() { Style = new(36, 700, Palette.Cream), Side = TextSide.Centre };
    readonly Label textWatchManCount = new() { Style = Styles.Small with { Size = 28 }, Side = TextSide.Centre };
    readonly Button buttonShowDeck = new()
    {
        Name = "Show deck", Style = Buttons.Bare with { Padding = new(0, 4), Text = Styles.Small with { Colour = Palette.SaffronLight } },
    };
    readonly Button buttonJoin = new("بنشینم") { Name = "Join table", Style = Buttons.Second with { Padding = new(28, 14) } };

    public UiContentMatchInfo()
    {
        Along = Along.Start;
        Spacing = 20;
        Style = LobbyLooks.Line;
        Inset = new(0, 7);
        Add(imageSetupIcon);
        Add(new Column
        {
            Grow = 1,
            Children =
            [
                new Row { Spacing = 12, Along = Along.Start, Children = [textLobbyName, imageLock, imageGroup] },
                new Row { Spacing = 8, Along = Along.Start, Children = [imageMedal, textHostName, imageHostGroup, textHostGroup] },
                    new Row { Along = Along.Start, Children = [buttonShowDeck] },
            ],
        });
        Add(new Column { Children = [textPlayerCount, textWatchManCount] });
        Add(buttonJoin);
    }

    /// <summary>The row may have shown another table before.</summary>
    public void Show(LobbyItemModel model)
    {
        var table = model.Table;
        Name = table.LobbyName;
        textLobbyName.Text = table.LobbyName;
        textHostName.Text = table.OwnerName;
        textHostName.Colour = NameColours.Of(table.Color);
        var group = ShownGroup.Of(ShownGroup.Read(table.Groups), table.SelectedGroupId);
        textHostGroup.Text = group?.Name ?? "";
        imageHostGroup.Json = group?.AvatarUrl ?? "";
        imageHostGroup.Active = group is not null;
        imageSetupIcon.Picture = model.Setup.icon.Path;
        imageMedal.RuntimePicture = model.Medal;
        imageMedal.Active = model.Medal is not null;
        buttonShowDeck.Text = model.Deck.Name;
        (textPlayerCount.Text, textPlayerCount.Colour) =
            ($"{table.CurrentPlayer} از {table.MaxPlayer}", table.CurrentPlayer < table.MaxPlayer ? Palette.Cream : Palette.PomegranateLight);
        (textWatchManCount.Text, textWatchManCount.Active) = ($"{table.CurrentWatchMan} ناظر", table.CurrentWatchMan > 0);
        (imageLock.Active, imageGroup.Active) = (table.HavePassword, table.HaveGroupLimit);
        buttonJoin.Pressed = model.Join;
        buttonShowDeck.Pressed = model.ShowDeck;
        Pressed = () => model.Ask(textPlayerCount);
    }
}
