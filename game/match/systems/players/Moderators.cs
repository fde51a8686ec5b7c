namespace Tarnwick.Match.Systems;

public static class Moderators
{
    /// <summary>Whether the server obeys a player as moderator, because of his seat or his role.</summary>
    public static async Task<bool> IsModerator(string controllerId) =>
        (await MasterJobManager.DoJob(new MasterJobGetPlayer(controllerId))) is { Player: not null, PlayerType: PlayerTypeEnum.WatchMan }
        || (await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(controllerId))).Entity?.Character.characterName is CharacterNames.Ruling or CharacterNames.WatchMan;
}
