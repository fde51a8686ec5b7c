namespace Tarnwick.Match.Client;

/// <summary>What a moderator can tell the match: by a touch, or by one more on the player whom he means.</summary>
public sealed class RulingPanel : OwnPanel
{
    /// <summary>Two rows of them stay below the nearest seats.</summary>
    public static readonly ButtonStyle Plain = Buttons.Tab with { Padding = new(0, 8), IconSize = 48 },
        ChosenOne = Buttons.ChosenTab with { Padding = Plain.Padding, IconSize = Plain.IconSize };

    const string Greeting = "بازی را تو می‌گردانی";

    readonly Label hint = new() { Style = Styles.Small, Side = TextSide.Centre };
    readonly Dictionary<PlayerAction, Button> forPlayers = new()
    {
        [PlayerAction.Speak] = Key("Speak", "حرف بزند", "icons/microphone"),
        [PlayerAction.DontSpeak] = Key("Don't speak", "ساکت باشد", "icons/microphone-off"),
        [PlayerAction.Hear] = Key("Hear", "بشنود", "icons/speaker"),
        [PlayerAction.DontHear] = Key("Don't hear", "نشنود", "icons/speaker-off"),
        [PlayerAction.VoteTarget] = Key("Vote on", "رأی برای…", "icons/ballot"),
    };

    public readonly Button buttonNight = Key("Night", "شب", "icons/moon");
    public readonly Button buttonDay = Key("Day", "روز", "icons/sun");
    public readonly Button buttonResetVotes = Key("Reset votes", "رأی از نو", "icons/vote");

    public readonly Button penaltyButton = Key("Penalties", "جریمه", "icons/scales");

    /// <summary>Where the actions of his role stand: what concerns the match, and what punishes a player.</summary>
    public readonly Row actions = new() { Grow = 2 }, penalties = new() { Grow = 4, Active = false };

    readonly Row voices;

    public RulingPanel() : base("Ruling")
    {
        (Active, Spacing, Padding) = (false, 0, new(20, 20));
        voices = new()
        {
            Grow = 4,
            Children = [forPlayers[PlayerAction.Speak], forPlayers[PlayerAction.DontSpeak], forPlayers[PlayerAction.Hear], forPlayers[PlayerAction.DontHear]],
        };
        Children =
        [
            hint,
            new Row { Children = [buttonNight, buttonDay, forPlayers[PlayerAction.VoteTarget], buttonResetVotes, actions] },
            new Row { Children = [voices, penalties, penaltyButton] },
        ];
        (Chosen, MayVote) = (null, false);
        penaltyButton.Pressed = () => ShowsPenalties = !penalties.Active;
    }

    /// <summary>The penalties stand in the place of what opens and closes voices.</summary>
    public bool ShowsPenalties
    {
        set
        {
            (penalties.Active, voices.Active) = (value, !value);
            penaltyButton.Style = value ? ChosenOne : Plain;
        }
    }

    /// <summary>A vote runs, in which he can name the candidate.</summary>
    public bool MayVote { set => forPlayers[PlayerAction.VoteTarget].Interactable = value; }

    public string? Question { set => hint.Text = value ?? Greeting; }

    /// <summary>The moderator wants to do something with a player.</summary>
    public Action<PlayerAction> Asked
    {
        set
        {
            foreach (var (action, button) in forPlayers) button.Pressed = () => value(action);
        }
    }

    /// <summary>What he is about to do, as soon as he has touched a player.</summary>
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
