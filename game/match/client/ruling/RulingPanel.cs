namespace Tarnwick.Match.Client;

/// <summary>What a moderator can tell the match: by a touch, or by one more on the player whom he means.</summary>
public sealed class RulingPanel : OwnPanel
{
    /// <summary>Two rows of them stay below the nearest seats.</summary>
    static readonly ButtonStyle key = Buttons.Tab with { Padding = new(0, 8), IconSize = 48 },
        chosenKey = Buttons.ChosenTab with { Padding = key.Padding, IconSize = key.IconSize };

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

    public RulingPanel() : base("Ruling")
    {
        (Active, Spacing) = (false, 0);
        Children =
        [
            hint,
            Keys(buttonNight, buttonDay, forPlayers[PlayerAction.VoteTarget], buttonResetVotes),
            Keys(forPlayers[PlayerAction.Speak], forPlayers[PlayerAction.DontSpeak], forPlayers[PlayerAction.Hear], forPlayers[PlayerAction.DontHear]),
        ];
        Chosen = null;
    }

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
            foreach (var (action, button) in forPlayers) button.Style = action == value ? chosenKey : key;
            hint.Text = value is null ? "بازی را تو می‌گردانی" : "حالا روی بازیکن بزن";
        }
    }

    static Row Keys(params Button[] keys) => new() { Children = keys };

    static Button Key(string name, string text, string icon) =>
        new(text) { Name = name, Icon = icon, IconAbove = true, Spacing = 4, Style = key, Grow = 1 };
}
