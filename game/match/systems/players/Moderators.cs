namespace Tarnwick.Match.Systems;

public static class Moderators
{
    /// <summary>Whether the server obeys a player as moderator, because of his seat or his role.</summary>
    public static async Task<bool> IsModerator(string controllerId)
    {
        var seat = await MasterJobManager.DoJob(new MasterJobGetPlayer(controllerId));
        if (seat is { Player: not null, PlayerType: PlayerTypeEnum.WatchMan }) return true;
        var role = (await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(controllerId))).Entity?.Character.characterName;
        return role is CharacterNames.Ruling or CharacterNames.WatchMan;
    }

    /// <summary>Whether the match had moderators, and none of them is connected.</summary>
    public static async Task<bool> AreGone() =>
        (await MasterJobManager.DoJob(new MasterJobGetGroupPlayers(PlayerTypeEnum.WatchMan))).Players is [_, ..] all
            && Array.TrueForAll(all, static moderator => moderator.PeerId == -1);
}
