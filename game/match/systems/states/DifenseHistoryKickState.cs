using System.ComponentModel.DataAnnotations;

namespace Tarnwick.Match.Systems;

/// <summary>Explains which of the players with equal votes has to leave, and why.</summary>
public sealed class DifenseHistoryKickState : MatchState
{
    [Range(Least, Most)] public float time { get; init; } = 6;

    public override async Task Start()
    {
        if (await GetVotedOut() is not { } player) return;
        var reason = $"بازیکن {NameOf(player)} به دلیل داشتن سابقه دفاعیه بیشتر از بازی خارج می\u200cشود.";
        await ShowPopup(reason);
        await TakeABreath(time, reason);
    }
}
