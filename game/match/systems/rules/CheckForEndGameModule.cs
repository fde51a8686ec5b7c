namespace Tarnwick.Match.Systems;

public readonly record struct CheckForEndGameModuleArgs : IModuleArgs<CheckForEndGameModuleCallback>;
public readonly record struct CheckForEndGameModuleCallback(bool Success, bool GameEnded, TeamNames WinnerTeam) : IModuleCallback;

/// <summary>
/// The Mafia wins when it makes up at least half of the living players, the city when none of the Mafia lives, and nobody when all players have left.
/// </summary>
public sealed class CheckForEndGameModule : BaseModule<CheckForEndGameModuleArgs, CheckForEndGameModuleCallback>
{
    public override async Task<CheckForEndGameModuleCallback> Execute(CheckForEndGameModuleArgs iArgs)
    {
        var living = (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(false))).Players;
        var mafia = 0;
        foreach (var player in living)
            if (await player.Team() == TeamNames.Mafia) mafia++;

        if (living is [] && (await MasterJobManager.DoJob(new MasterJobGetLeavedGames())).LeavedPlayers is [_, ..]) return new(true, true, TeamNames.Unknown);
        if (mafia >= (living.Length + 1) / 2) return new(true, true, TeamNames.Mafia);
        return mafia == 0 ? new(true, true, TeamNames.Citizen) : new(true, false, TeamNames.Unknown);
    }
}
