namespace Tarnwick.Lobby;

/// <summary>A friend whom the player has invited, or a free place for one, with the reward for each step.</summary>
public sealed class UiContentReferral : Column
{
    /// <param name="friend">Null for a free place.</param>
    public UiContentReferral(int number, PlayerReferralInfo? friend, ReferralStepInfo[] steps, Action<int> claim)
    {
        (Style, Spacing) = (Panels.Card with { Padding = new(24, 20) }, 16);
        Add(new Row
        {
            Spacing = 20, Inset = new(8, 0),
            Children =
            [
                new Label($"{number}") { Style = new(40, 900, Palette.CreamMuted) },
                friend is null
                    ? new Label("این صندلی خالی است") { Style = Styles.Body with { Colour = Palette.CreamMuted }, Grow = 1 }
                    : new Label(friend.ReferralDisplayName) { Style = Styles.Body with { Weight = 700 }, Grow = 1, MaxLines = 1, AsWritten = true },
                new Label(friend?.ReferralParameterValue is "0" ? "هنوز بازی همگانی نکرده" : $"{friend?.ReferralParameterValue} بازی همگانی کرده")
                {
                    Style = Styles.Small, Active = friend is not null,
                },
            ],
        });
        if (steps.Length > 0)
            Add(new Row
            {
                Spacing = 12, Across = Across.Stretch,
                Children = [.. steps.Select(step => new UiContentReferralStep(step) { Pressed = () => claim(step.ReferralStepId) })],
            });
    }
}

/// <summary>A step that an invited friend must reach, with its reward.</summary>
public sealed class UiContentReferralStep : Button
{
    public UiContentReferralStep(ReferralStepInfo step)
    {
        var (isReached, isClaimed) = (step.Status == "Reached", step.Status == "Claimed");
        var (icon, tint) = isClaimed ? ("icons/check", Palette.Success) : step.PriceId == "0" ? ("icons/coin", Palette.SaffronLight)
            : ("icons/gem", Palette.TurquoiseLight);
        Name = $"Step {step.ReferralStepId}";
        Grow = 1;
        Spacing = 8;
        Interactable = isReached;
        IconAbove = true;
        Style = (isReached ? LobbyLooks.OwnLine : LobbyLooks.Line) with { Padding = new(10, 14), Radius = 24 };
        Add(new Row
        {
            Spacing = 8,
            Children = [new Image(icon) { Size = new(40), Tint = tint }, new Label($"{step.PriceAmount}") { Style = new(36, 700, Palette.Cream) }],
        });
        Add(new Label(isReached ? "بردار" : $"{step.ParameterValue} دست")
        {
            Style = Styles.Small with { Size = 28, Colour = isReached ? Palette.SaffronLight : Palette.CreamMuted },
        });
    }
}
