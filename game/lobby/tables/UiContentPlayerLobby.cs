namespace Tarnwick.Lobby;

/// <summary>Data for a seat at a friends' table.</summary>
/// <param name="Said">His last message, as long as it is shown above him.</param>
public readonly record struct SeatNews(
    LobbyPlayerInfo Player, bool IsMine, int Status, bool IsReady, bool IsMuted, bool IsSeen, bool Talks, string Said);

/// <summary>A seat at a friends' table. A glass of tea stands before a player who is ready.</summary>
public sealed class UiContentPlayerLobby : Button
{
    const float Figure = 300, BadgeSize = 40;

    static readonly ButtonStyle place = new()
    {
        Fill = Palette.Surface.Fade(.55f), Border = new(Palette.Border.Fade(.5f), 2), Radius = 36, Padding = new(6, 6, 6, 12),
    };

    /// <summary>A free seat, to which friends can be invited.</summary>
    static readonly ButtonStyle free = place with { Border = new(Palette.Turquoise.Fade(.7f), 3) };

    static readonly ButtonStyle own = place with { Border = new(Palette.Saffron.Fade(.8f), 3) },
        talking = place with { Border = new(Palette.TurquoiseLight, 6) };

    /// <summary>Icons by rank; guests have none.</summary>
    static readonly string[] imagesStatus = ["icons/crown", "icons/star"];

    readonly Portrait character = new();
    readonly Image imageHideCharacter = new("icons/mask") { Size = new(110), Tint = Palette.CreamMuted };
    readonly Image imageEmpty;
    readonly Image imageReadyState = new("room/tea-glass") { Anchor = Anchor.BottomLeft, Size = new(64), Inset = new(4) };
    readonly Image imageMedal = new() { Size = new(BadgeSize + 8) };
    readonly Image imageStatus = Badge("icons/crown", Palette.SaffronLight), imageWatchMan = Badge("icons/eye", Palette.TurquoiseLight),
        panelVoiceNotConnected = Badge("icons/wifi-off", Palette.CreamMuted), imageMute = Badge("icons/microphone-off", Palette.PomegranateLight);
    readonly Label textChat = new() { Style = new(28, 500, Palette.Indigo), Side = TextSide.Centre, MaxLines = 2, AsWritten = true };
    readonly View bubble;
    readonly Label textDisplayName = new()
    {
        Style = Styles.NamePlate with { Size = 30 }, AsWritten = true, MaxLines = 1, Side = TextSide.Centre, Size = new(0, 44),
    };

    readonly UiContentSymbol symbol = new(60);

    /// <summary>Opens the player's groups.</summary>
    readonly Button userGroup = new() { Name = "His groups", Style = Buttons.Bare with { Padding = new(6) }, Anchor = Anchor.BottomRight };

    (string Id, string Outfit, int Medal, int Level, string Group) dressed;

    bool hasGroup;

    /// <param name="isWatchManSlot">Whether the seat is for a moderator.</param>
    public UiContentPlayerLobby(bool isWatchManSlot)
    {
        imageEmpty = isWatchManSlot ? new("icons/eye") { Size = new(90), Opacity = .35f } : new("icons/plus") { Size = new(90), Tint = Palette.TurquoiseLight };
        IsWatchManSlot = isWatchManSlot;
        IconAbove = true;
        Across = Across.Stretch;
        Spacing = 4;
        Style = place;
        (character.Anchor, character.Size) = (Anchor.BottomCentre, new(Figure * .867f, Figure * 1.04f));
        bubble = new("Said")
        {
            Anchor = Anchor.AcrossTop, Inset = new(4, 2), Style = Panels.Speech with { Padding = new(18, 8), Radius = 24, Fill = Palette.Cream },
            Children = [textChat],
        };
        Add(new Panel
        {
            Size = new(0, Figure), Clips = true,
            Children =
            [
                character, imageHideCharacter, imageEmpty, imageReadyState,
                new Column { Anchor = Anchor.TopRight, Inset = new(6), Spacing = 6,
                    Children = [imageStatus, imageWatchMan, panelVoiceNotConnected, imageMute] },
                new Panel { Anchor = Anchor.TopLeft, Inset = new(4), Children = [imageMedal] }, userGroup,
                bubble,
            ],
        });
        userGroup.Add(symbol);
        Add(textDisplayName);
        Inactive();
    }

    public bool IsWatchManSlot { get; }

    /// <summary>Id of the player; empty for a free seat.</summary>
    public string UniqId { get; private set; } = "";

    static Image Badge(string picture, Colour tint) => new(picture) { Size = new(BadgeSize), Tint = tint };

    /// <summary>Clears the seat.</summary>
    public void Inactive()
    {
        foreach (var part in new Widget[] { character, imageHideCharacter, imageReadyState, imageMedal, imageStatus, panelVoiceNotConnected, imageMute,
            userGroup }) part.Active = false;
        bubble.HideNow();
        UniqId = "";
        Name = "Free seat";
        Interactable = !IsWatchManSlot;
        imageEmpty.Active = true;
        imageWatchMan.Active = false;
        (textDisplayName.Text, textDisplayName.Colour) = (IsWatchManSlot ? "جای ناظر" : "", Palette.CreamMuted);
        Frame(IsWatchManSlot ? place : free);
    }

    public void Setup(SeatNews news)
    {
        var (player, isMine, status, isReady, isMuted, isSeen, talks, said) = news;
        UniqId = player.UniqId;
        Name = player.UniqId;
        Interactable = true;
        imageEmpty.Active = false;
        character.Active = isSeen;
        imageHideCharacter.Active = !isSeen;
        imageMedal.Active = true;
        (textDisplayName.Text, textDisplayName.Colour) = (player.DisplayName, NameColours.Of(player.Data.Int("Color")));
        imageReadyState.Active = isReady;
        panelVoiceNotConnected.Active = !player.Data.Bool("VoiceChat");
        imageMute.Active = isMuted;
        (imageStatus.Active, imageWatchMan.Active) = (status < imagesStatus.Length, IsWatchManSlot);
        if (imageStatus.Active) imageStatus.Picture = imagesStatus[status];
        if (said.Length > 0)
        {
            textChat.Text = said;
            bubble.Show();
        }
        else bubble.Hide();
        Frame(talks ? talking : isMine ? own : place);
        var looks = (player.UniqId, player.Data.Text("CharacterCustom"), player.Data.Int("MedalId"), player.Data.Int("MedalLevel"),
            player.Data.Text("SelectedGroupId"));
        userGroup.Active = hasGroup;
        if (looks == dressed) return;
        dressed = looks;
        character.Figure.Resemble(new(looks.UniqId, "", looks.Item2)).Detach(this);
        ShowGroup(player);
        ShowMedal().Detach(this);
    }

    void ShowGroup(LobbyPlayerInfo player)
    {
        var groups = ShownGroup.Read(player.Data.Text("Groups"));
        var group = ShownGroup.Of(groups, dressed.Group);
        userGroup.Active = hasGroup = group is not null;
        if (group is null) return;
        symbol.Json = group.AvatarUrl;
        userGroup.Pressed = () =>
            MasterJobManager.DoJob(new MasterJobSocialHudShowAndHideCustomGroups(Show: true, player.DisplayName, groups, group.Id, Open)).Detach(this);

        void Open(ApiSocialGroupList chosen) => MasterJobManager.DoJob(new MasterJobSocialHudShowGroup(chosen)).Detach(this);
    }

    async Task ShowMedal() => imageMedal.RuntimePicture = (await MasterJobManager.DoJob(new MasterJobGetMedalHud(dressed.Medal, dressed.Level))).Medal;

    void Frame(ButtonStyle look)
    {
        if (!ReferenceEquals(Style, look)) Style = look;
    }
}
