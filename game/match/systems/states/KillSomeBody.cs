namespace Tarnwick.Match.Systems;

/// <summary>Takes the player who was voted out from the game, unless his armour or guard saves him.</summary>
public sealed class KillSomeBody : MatchState
{
    public override async Task Start()
    {
        if (await GetVotedOut() is not { } player) return;
        if (!await Elimination.UseArmour(player) && !await Elimination.UseGuard(player))
            await Elimination.Remove(player, $"بازیکن {NameOf(player)} از بازی خارج شد");
        await TakeABreath(10);
    }
}
