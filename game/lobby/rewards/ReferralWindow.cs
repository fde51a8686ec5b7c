namespace Tarnwick.Lobby;

/// <summary>The friends whom the player has invited, the rewards for them, and his code.</summary>
public sealed class ReferralWindow : LobbyWindow
{
    readonly Column friends = new() { Spacing = 0 };
    readonly Link lastLink = new();
    readonly Label textCount = new() { Style = Styles.Body, Side = TextSide.Centre };
    readonly Label textCode = new() { Style = Styles.Title, AsWritten = true }, textFinal = new() { Style = Styles.Heading };
    readonly Image imageRewardIcon = new() { Size = new(0, 180) };

    /// <summary>Turns behind the last reward while it can be taken.</summary>
    readonly Image star = new("ornament/shamseh") { Size = new(250), Tint = Palette.Saffron, Components = [new Turning()] };

    public ReferralWindow() : base("Referral", "مهمان بیاور")
    {
        Attendant = Attendants.Cook;
        buttonFinalReward.Add(new Label("همه که نشستند") { Style = Styles.Caption });
        buttonFinalReward.Add(new Panel { Size = new(0, 250), Children = [star, imageRewardIcon] });
        buttonFinalReward.Add(textFinal);
        Whole.Add(LobbyPage.Scrolled(
            new Column
            {
                Style = Panels.Card, Spacing = 12, Across = Across.Centre,
                Children =
                [
                    new Label("کد تو") { Style = Styles.Caption }, textCode,
                    new Label(Connection.Solitude ?? "این کد را به دوستت بده؛ بازی همگانی که کرد، جایزه می‌گیری.")
                    {
                        Style = Styles.Small, Side = TextSide.Centre,
                    },
                    new Row { Spacing = 20, Children = [buttonCopy, buttonShare] },
                ],
            },
            textCount.OnPlate(Along.Centre), new Column { Spacing = 0, Children = [friends, lastLink, buttonFinalReward] }));
        Body.Add(Whole);
        Foot.Add(buttonOpenAddReferralPanel);
        Add(AddReferral);
        buttonOpenAddReferralPanel.Pressed = AddReferral.Show;
    }

    /// <summary>Hidden until the data are loaded.</summary>
    Panel Whole { get; } = new() { Anchor = Anchor.Fill, Active = false };

    public Button buttonCopy { get; } = new("کپی کن") { Name = "Copy code", Style = Buttons.Second, Icon = "icons/copy" };
    public Button buttonShare { get; } = new("دعوت‌نامه") { Name = "Share code", Style = Buttons.Quiet, Icon = "icons/share" };
    public Button buttonFinalReward { get; } = new() { Name = "Final reward", IconAbove = true, Spacing = 12 };

    /// <summary>For some days, new players can name the friend who invited them.</summary>
    public Button buttonOpenAddReferralPanel { get; } = new() { Name = "Inviter", Style = Buttons.Second, Active = false };
    public InviterSheet AddReferral { get; } = new();

    /// <param name="final">Picture of the last reward, if it is known.</param>
    public void Show(ReferralInfo info, string finalName, Picture? final, Action<int> claim)
    {
        Whole.Active = true;
        (textCode.Text, textFinal.Text) = (info.ReferralCode, finalName);
        (imageRewardIcon.RuntimePicture, imageRewardIcon.Active) = (final, final is not null);
        buttonFinalReward.Style = (info.FinalRewardAvailable ? LobbyLooks.OwnLine : LobbyLooks.Line) with { Padding = new(24) };
        buttonFinalReward.Interactable = star.Active = lastLink.IsLit = info.FinalRewardAvailable;
        textCount.Text = info.ReferralCurrentCount > 0 ? $"{info.ReferralCurrentCount} مهمان از {info.ReferralMaxCount}" : "هنوز مهمانی نیاورده‌ای";
        buttonOpenAddReferralPanel.Active = info.HaveAccessToAddReferral;
        buttonOpenAddReferralPanel.Text = $"چه کسی تو را آورد؟ ({TimeLeft.Text(info.AccessToAddReferralRemainingTime.CurrentRemaining())} مانده)";
        friends.DestroyChildrenNow();
        var next = info.PlayerReferralsInfo.Length;
        for (var at = 0; at < info.ReferralMaxCount; at++)
        {
            var friend = info.PlayerReferralsInfo.ElementAtOrDefault(at);
            if (at > 0) friends.Add(new Link { IsLit = friend is not null });
            friends.Add(new UiContentReferral(at + 1, friend, friend?.Steps ?? (at == next ? info.NextReferralInfo.Steps : []), claim));
        }
    }

    /// <summary>The line between two cards. It lights up once the player has come as far as the lower one.</summary>
    sealed class Link : Row
    {
        readonly Panel line = new() { Size = new(12, 24) };

        public Link() => (Along, Children) = (Along.Centre, [line]);

        public bool IsLit { get; set => line.Style = new() { Fill = (field = value) ? Palette.Saffron : Palette.Border }; }
    }

    sealed class Turning : Component, IUpdated
    {
        const float DegreesASecond = 12;

        void IUpdated.Update() => ((Widget)Object).Rotation = Wheel.Turn((float)(Process.Time * DegreesASecond % 360));
    }
}

/// <summary>Asks a new player for the code of the friend who invited him.</summary>
public sealed class InviterSheet() : FormSheet("Inviter code", "چه کسی تو را آورد؟", "کدش را بزن؛ بازی همگانی که کردی، او جایزه می‌گیرد.", "کد دوستت", "ثبت کن")
{
    /// <summary>Sends the code; returns whether the backend accepted it.</summary>
    public Func<string, Task<bool>> SendCode { private get; set; } = static _ => Task.FromResult(false);

    protected override Task<bool> Confirmed(string typed) => SendCode(typed);
    protected override void Cancelled() => EventTracerExtensions.AddEvent("Tap close invite in Refferal");
}
