using System.ComponentModel.DataAnnotations;

namespace Tarnwick.Match.Systems;

/// <summary>Says why one of several players with as many votes leaves.</summary>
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
