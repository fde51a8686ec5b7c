namespace Tarnwick.Match.Client;

/// <summary>The moderators' commands. Some take effect at once, others need a touch on a player.</summary>
public sealed class RulingPanel : OwnPanel
{
    /// <summary>Small enough for two rows below the nearest seats.</summary>
    public static readonly ButtonStyle Plain = Buttons.Tab with { Padding = new(6, 8), IconSize = 48 },
        ChosenOne = Buttons.ChosenTab with { Padding = Plain.Padding, IconSize = Plain.IconSize };

    const string Greeting = "بازی را تو می‌گردانی";

    readonly Label hint = new() { Style = Styles.Small, Side = TextSide.Centre };
    readonly Dictionary<PlayerAction, Button> forPlayers = new()
    {
        [PlayerAction.Speak] = Key("Speak", "حرف بزند", "icons/microphone"),
        [PlayerAction.DontSpeak] = Key("Don't speak", "ساکت", "icons/microphone-off"),
        [PlayerAction.Hear] = Key("Hear", "بشنود", "icons/speaker"),
        [PlayerAction.DontHear] = Key("Don't hear", "نشنود", "icons/speaker-off"),
        [PlayerAction.VoteTarget] = Key("Vote on", "رأی برای…", "icons/ballot"),
    };

    public readonly Button buttonNight = Key("Night", "شب", "icons/moon");
    public readonly Button buttonDay = Key("Day", "روز", "icons/sun");
    public readonly Button buttonResetVotes = Key("Reset votes", "رأی از نو", "icons/vote");

    public readonly Button penaltyButton = Key("Penalties", "جریمه", "icons/scales");

    /// <summary>The role's actions: those for the match, and penalties for players.</summary>
    public readonly Row actions = new() { Grow = 2 }, penalties = new() { Grow = 5, Active = false };

    readonly Row forOne;

    public RulingPanel() : base("Ruling")
    {
        Active = false;
        Spacing = 0;
        Padding = new(20, 20);
        forOne = new()
        {
            Grow = 5,
            Children = [.. forPlayers.Values],
        };
        Children =
        [
            hint,
            new Row { Children = [buttonNight, buttonDay, buttonResetVotes, actions] },
            new Row { Children = [forOne, penalties, penaltyButton] },
        ];
        (Chosen, MayVote) = (null, false);
        penaltyButton.Pressed = () => ShowsPenalties = !penalties.Active;
    }

    /// <summary>Shows the penalties in place of the other commands for a player.</summary>
    public bool ShowsPenalties
    {
        set
        {
            (penalties.Active, forOne.Active) = (value, !value);
            penaltyButton.Style = value ? ChosenOne : Plain;
        }
    }

    /// <summary>Whether players can vote now. Only then can the moderator choose the candidate, or restart the vote.</summary>
    public bool MayVote { set => forPlayers[PlayerAction.VoteTarget].Interactable = buttonResetVotes.Interactable = value; }

    public string? Question { set => hint.Text = value ?? Greeting; }

    /// <summary>Called when the moderator wants to do something to a player.</summary>
    public Action<PlayerAction> Asked
    {
        set
        {
            foreach (var (action, button) in forPlayers) button.Pressed = () => value(action);
        }
    }

    /// <summary>The command that waits for a touch on a player.</summary>
    public PlayerAction? Chosen
    {
        set
        {
            foreach (var (action, button) in forPlayers) button.Style = action == value ? ChosenOne : Plain;
            Question = value is null ? null : "حالا روی بازیکن بزن";
        }
    }

    static Button Key(string name, string text, string icon) =>
        new(text) { Name = name, Icon = icon, IconAbove = true, Spacing = 4, Style = Plain, Grow = 1 };
}
