using System.Numerics;

namespace Tarnwick.Look;

/// <summary>Windows for a scene's popups, one for each kind. Those that need an answer darken what is behind them; others leave the table free.</summary>
public static class PopupWindows
{
    /// <summary>Height of an upright window below which the far seats are directly under the head of the screen.</summary>
    const float Low = 2150;

    static readonly ButtonStyle[] answers = [Buttons.Primary, Buttons.Quiet, Buttons.Danger];

    /// <summary>Needed by every scene.</summary>
    public static PopupGroup[] Usual() => [Message(), List(), Notice(), Waiter()];

    /// <summary>Further windows for the lobby.</summary>
    public static PopupGroup[] OfLobby() =>
    [
        Gift(), News(), Video(), Tutorial(), Offer(), Invitation(), StoreProductPurchase(),
        // In the lobby the narrator speaks for the house, not for a team.
        Narration(PopupGroupName.RulingMessageCitizen, "ui/emblem", Palette.SaffronLight),
        Narration(PopupGroupName.RulingMessageGlobal, "ui/emblem", Palette.SaffronLight),
    ];

    /// <summary>A canvas with the popups, above everything else.</summary>
    public static Canvas Show(IEnumerable<PopupGroup> groups) => new("Popups") { Order = 20, Children = [.. groups.Select(static group => group.View)] };

    /// <summary>A message or a question.</summary>
    public static PopupGroup Message()
    {
        var (title, body, hint) = (Title(), Body(), Hint());
        var buttons = Answers();
        return Curtained(new PopupGroup
        {
            groupName = PopupGroupName.Message, texts = [title, body], buttons = buttons, buttonStyles = answers, hint = hint,
        }, new Column { Style = Panels.Popup, Size = new(920, 0), Spacing = 36, Children = [title, Divider(), body, buttons, hint] });
    }

    /// <summary>An offer of the store, with its price on the button.</summary>
    public static PopupGroup StoreProductPurchase()
    {
        var (title, body, hint) = (Title(), Body(), Hint());
        var icon = new Image { Size = new(0, 320) };
        var buttons = new Row { Spacing = 28 };
        return Curtained(new PopupGroup
        {
            groupName = PopupGroupName.StoreProductPurchase, texts = [title, body], images = [icon], buttons = buttons, buttonStyles = answers, hint = hint,
        }, new Column { Style = Panels.Popup, Size = new(860, 0), Spacing = 36, Children = [title, Divider(), icon, body, buttons, hint] });
    }

    /// <summary>A gift to accept, with its amount.</summary>
    static PopupGroup Gift()
    {
        var (title, amount) = (Title(), new Label { Style = Styles.Counter, Side = TextSide.Centre });
        var icon = new Image { Size = new(0, 320) };
        var buttons = Answers();
        return Curtained(new PopupGroupCallbackOnClose
        {
            groupName = PopupGroupName.Gift, texts = [title, amount], images = [icon], buttons = buttons, buttonStyles = answers,
        }, new Column { Style = Panels.Popup, Size = new(920, 0), Spacing = 36, Children = [title, Divider(), icon, amount, buttons] });
    }

    /// <summary>News, mainly as a picture.</summary>
    static PopupGroup News() =>
        Pictured(PopupGroupName.News, new() { Size = new(776, 0), MaxSize = new(776, 900) }, [Title(), Body()],
            static (picture, texts) => [texts[0], picture, texts[1]]);

    /// <summary>A video with an explanation.</summary>
    static PopupGroup Video()
    {
        var (title, body, hint) = (Title(), Body(), Hint());
        var video = new VideoPlayer { Active = false };
        return Curtained(new PopupGroup { groupName = PopupGroupName.VideoPlayer, texts = [title, body], videoPlayers = [video], hint = hint },
            new Column { Style = Panels.Popup, Size = new(920, 0), Spacing = 32, Children = [title, video, body, hint] });
    }

    static PopupGroup Tutorial() =>
        Pictured(PopupGroupName.TutorialMessage, new() { Size = new(0, 320) }, [Title(), Body()],
            static (picture, texts) => [picture, texts[0], Divider(), texts[1]]);

    static PopupGroup Offer()
    {
        Label[] texts = [Title(), Body(), new() { Style = Styles.Counter with { Size = 72 }, Side = TextSide.Centre }];
        var picture = new Image { Size = new(776, 0), MaxSize = new(776, 900) };
        var buttons = Answers();
        var window = new Column
        {
            Style = Panels.Popup, Size = new(920, 0), Spacing = 32, Across = Across.Stretch, Children = [texts[0], picture, texts[1], texts[2], buttons],
        };
        return Curtained(
            new PopupGroupOffer { groupName = PopupGroupName.Offer, texts = texts, images = [picture], buttons = buttons, buttonStyles = answers }, window);
    }

    /// <summary>An invitation to a table, with the inviting player above the table's name.</summary>
    static PopupGroup Invitation()
    {
        var (title, body, more) = (Title(), Body(), Body());
        var (host, table) = (new Label { Style = Styles.Heading, Side = TextSide.Centre }, new Label { Style = Styles.Caption, Side = TextSide.Centre });
        var icon = new Image { Size = new(0, 200) };
        var buttons = Answers();
        return Curtained(new PopupGroupInviteRequest
        {
            groupName = PopupGroupName.InviteRequest, texts = [title, body, more, host, table], images = [icon], buttons = buttons, buttonStyles = answers,
        }, new Column { Style = Panels.Popup, Size = new(920, 0), Spacing = 32, Children = [title, Divider(), icon, host, table, body, more, buttons] });
    }

    static PopupGroup Pictured(PopupGroupName kind, Image picture, Label[] texts, Func<Image, Label[], Widget[]> order)
    {
        var (buttons, hint) = (Answers(), Hint());
        return Curtained(new PopupGroup { groupName = kind, texts = texts, images = [picture], buttons = buttons, buttonStyles = answers, hint = hint },
            new Column { Style = Panels.Popup, Size = new(920, 0), Spacing = 36, Children = [.. order(picture, texts), buttons, hint] });
    }

    /// <summary>A list of choices beside the touched place, with a title.</summary>
    public static PopupGroup List()
    {
        var title = new Label { Style = Styles.Caption, AsWritten = true, MaxLines = 1, Inset = new(20, 6) };
        var buttons = new Column { Spacing = 8 };
        var panel = new Column { Style = Panels.Card, Padding = new(28), Spacing = 12, Size = new(520, 0), Children = [title, buttons] };
        return Curtained(new PopupGroupList
        {
            groupName = PopupGroupName.ListBox, panelList = panel, texts = [title], buttons = buttons, buttonStyles = [Buttons.Bare],
        }, panel);
    }

    /// <summary>A notice that stays until its cause is over.</summary>
    public static PopupGroup Notice()
    {
        var (title, body) = (Title(), Body());
        return Curtained(new PopupGroup { groupName = PopupGroupName.Notice, texts = [title, body] },
            new Column { Style = Panels.Popup, Size = new(920, 0), Spacing = 36, Children = [title, Divider(), body] });
    }

    public static PopupGroup Waiter()
    {
        var text = Body();
        return Curtained(new PopupGroup { groupName = PopupGroupName.Waiter, texts = [text] },
            new Column
            {
                Style = Panels.Card, MaxSize = new(700, 900), Spacing = 24, Across = Across.Centre,
                Children = [new Image("icons/hourglass") { Size = new(110), Tint = Palette.SaffronLight }, text],
            });
    }

    /// <summary>The narrator's text, above the table. It disappears after the time needed to read it.</summary>
    /// <param name="hidesHead">Whether the text covers the head of a low window, which says the same, and not the faces below it.</param>
    public static PopupGroup Narration(PopupGroupName kind, string emblem, Colour colour, bool hidesHead = false)
    {
        var title = new Label { Style = Styles.Heading with { Colour = colour } };
        var body = new Label { Style = Styles.Body, Components = [new LetterByLetterAppearAnim { stepFreezeTime = .018 }] };
        var background = new Image(emblem) { Size = new(130) };
        var next = new Image("icons/next") { Size = new(60), Tint = colour };
        var figure = new Image { Size = new(0, 130) };
        var window = new Row
        {
            Anchor = Anchor.Fill, Style = Panels.Popup with { Tint = colour, Padding = new(64, 48) },
            Children = [background, figure, new Column { Spacing = 4, Grow = 1, Children = [title, body] }, next],
        };
        var view = new View(kind.ToString()) { Transition = Transition.Rise with { From = new(0, -120) } }.Shaped(Lay);
        if (!hidesHead) view.Add(new PageWatch(() => Lay(view, GameProcess.Current.The<Screen>().IsWide)));
        return view.With(new PopupGroupHasTimer { groupName = kind, texts = [title, body], images = [figure, background, next] }, window);

        void Lay(View view, bool isWide)
        {
            var isOverHead = hidesHead && !isWide && view.Canvas!.Room.Y < Low;
            // In a wide window the narrator has a place in the column beside the table or a page. The menu has none; there the lower left corner is free.
            var isBeside = isWide && (hidesHead || GameProcess.Current.Scenes.Find<Frame>() is not null);
            (view.Anchor, view.Offset) = isBeside ? (Anchor.TopRight, hidesHead ? new Vector2(-24, 350) : new(-12, 232))
                : isWide ? (Anchor.BottomLeft, new(24, -184))
                : (Anchor.TopCentre, new(0, isOverHead ? 8 : 170));
            view.Size = new(isBeside ? Frame.Side - 24 : 980, 0);
            window.Upright = isBeside;
            window.Across = isBeside ? Across.Start : Across.Centre;
            window.Spacing = isBeside ? 12 : 32;
            // Touches go through, so that the buttons below can still be used.
            window.TouchPasses = isOverHead;
        }
    }

    /// <summary>Calls the narrator when a page of the lobby opens or closes while he speaks.</summary>
    sealed class PageWatch(Action changed) : Component, IUpdated
    {
        bool isOpen;

        public void Update()
        {
            if (Object is View { IsHidden: true } || Process.Scenes.Find<Frame>() is not null == isOpen) return;
            isOpen = !isOpen;
            changed();
        }
    }

    static PopupGroup Curtained(PopupGroup group, Widget window) =>
        new View(group.groupName.ToString()) { Anchor = Anchor.Fill, Style = Panels.Curtain, Transition = Transition.Pop, IgnoresEarlyTouches = true }
            .With(group, window);

    static PopupGroup With(this View view, PopupGroup group, Widget window)
    {
        view.Add(group);
        view.Add(window);
        return group;
    }

    static Row Answers() => new() { Spacing = 28, Wraps = true };
    static Label Title() => new() { Style = Styles.Title with { Size = 60 }, Side = TextSide.Centre };
    static Label Body() => new() { Style = Styles.Body, Side = TextSide.Centre };
    static Image Divider() => new("ornament/divider") { Tint = Palette.Brass, Size = new(0, 40) };
    static Label Hint() => new("برای بستن لمس کن") { Style = Styles.Small, Side = TextSide.Centre };
}
