namespace Tarnwick.Match.Systems;

/// <summary>Shared by the states of a match.</summary>
public abstract class MatchState : BaseState
{
    /// <summary>Limits for times in seconds, such as that of a turn or a pause.</summary>
    protected const double Least = 1, Most = 600;

    protected static GameProcess Process => GameProcess.Current;

    protected static async Task<Player[]> GetPlayers(bool alive) => (await DoJob(new MasterJobGetAllPlayers(!alive))).Players;

    protected static async Task<EntityBaseCharacter?> RoleOf(Player player) =>
        (await DoJob(new MasterJobFindEntityCharacter(player.ConnectionId))).Entity;

    protected static async Task SetVoices(IEnumerable<Player> players, bool speaker, bool microphone)
    {
        foreach (var player in players)
        {
            await DoJob(new MasterJobSetEnablePlayerSpeaker(player.EntityId, speaker));
            await DoJob(new MasterJobSetEnablePlayerMicrophone(player.EntityId, microphone));
        }
    }

    /// <summary>A player's name, safe for texts that may contain tags.</summary>
    protected static string NameOf(Player player) => Markup.Escape(player.DisplayName);

    protected static Task ShowPopup(string info, string title = "") => DoJob(new MasterJobCreateCustomPopup(info, title));

    protected static Task TakeABreath(float time, string text = "", int colour = 2, float least = 1) =>
        DoJob(new MasterJobTakeABreath(Pace.Of(time, least), TimerTag.Turn, text, colour, ShowProgress: true));

    /// <summary>Removes the status effects that belong to no group.</summary>
    protected static Task ClearStatusEffects() => DoJob(new MasterJobRemoveAllByGroupStatusEffect(null));

    /// <summary>Shows everybody a countdown and waits for its end.</summary>
    protected static async Task Countdown(float time, TimerTag tag = TimerTag.Turn, string text = "")
    {
        await DoJob(new MasterJobStartTimer(time, tag, text, ShowProgress: true));
        // Polls instead of listening for the end: an error in another listener would stop the match. A countdown shows zero for its last second.
        for (var zeros = 0; zeros < 2;)
        {
            await Wait.Seconds(1);
            zeros = (await DoJob(new MasterJobGetTimerDetail())).Timer > 0 ? 0 : zeros + 1;
        }
    }

    /// <summary>The player who was voted out today. Ask only after the second vote.</summary>
    protected static async Task<Player?> GetVotedOut() => (await DoJob(new MasterJobThereIsPlayerWhoKickByVoting())).Player;

    // A turn that can't be held is logged, and the match goes on.

    protected async Task<bool> Speak(MasterJobTurnToPlayer turns) => turns.Players is [] || Report((await DoJob(turns)).Success);
    protected async Task<bool> Vote(MasterJobTurnForVoting turns) => turns.Players is [] || Report((await DoJob(turns)).Success);

    bool Report(bool success)
    {
        if (!success) Process.Log.Error($"TurnManager Error({Name})", "Something was wrong with TurnManager!");
        return success;
    }
}
