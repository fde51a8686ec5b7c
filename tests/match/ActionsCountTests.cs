namespace Tarnwick.Tests.Match;

public class ActionsCountTests
{
    [Theory]
    // Role, action, seats, day and uses so far; expected: the limit, the uses left, and how often the player may choose himself.
    [InlineData(CharacterNames.Doctor, "Doctor Health", 12, 0, 0, "2 2 3")]
    [InlineData(CharacterNames.Doctor, "Doctor Health", 12, 1, 0, "3 3 3")]
    [InlineData(CharacterNames.Doctor, "Doctor Health", 11, 1, 0, "2 2 2")]
    [InlineData(CharacterNames.Doctor, "Doctor Health", 7, 1, 0, "1 1 1")]
    [InlineData(CharacterNames.Doctor, "Doctor Health", 13, 4, 0, "1 1 3")]
    [InlineData(CharacterNames.Guardian, "Guardian Guard", 12, 2, 0, "3 3 0")]
    [InlineData(CharacterNames.Guardian, "Guardian Guard", 8, 0, 0, "2 2 0")]
    [InlineData(CharacterNames.Guardian, "Guardian Guard", 12, 3, 0, "1 1 0")]
    [InlineData(CharacterNames.Sniper, "Snipe", 14, 5, 0, "1 1 0")]
    [InlineData(CharacterNames.Sniper, "Snipe", 15, 5, 1, "2 1 0")]
    [InlineData(CharacterNames.Commando, "CommandoShot", 12, 5, 3, "1 0 0")]
    [InlineData(CharacterNames.Commando, "Snipe", 12, 5, 0, "0 0 0")]
    [InlineData(CharacterNames.Gunslinger, "Gunslinger GiveRealGun", 12, 1, 1, "2 1 0")]
    [InlineData(CharacterNames.Gunslinger, "Gunslinger GiveRealGun", 13, 1, 1, "1 0 0")]
    [InlineData(CharacterNames.Gunslinger, "Gunslinger GiveFakeGun", 12, 1, 1, "2 2 0")]
    [InlineData(CharacterNames.Gunslinger, "Gunslinger GiveFakeGun", 12, 1, 2, "2 0 0")]
    [InlineData(CharacterNames.Citizen, "Doctor Health", 12, 1, 0, "0 0 0")]
    public void EachRoleHasItsNumberOfActions(CharacterNames role, string action, int seats, int day, int used, string expected)
    {
        var process = new GameProcess("server");
        var clock = new HandClock();
        clock.Add(process);
        process.Do(() =>
        {
            MasterJobManager.Init();
            MasterJobManager.SubscriptJob(process, (MasterJobGetAllPlayers job) =>
                new MasterJobGetAllPlayersCallback(job.AllPlayers ? new Player[seats] : []));
            MasterJobManager.SubscriptJob(process, (MasterJobGetDayNumber _) => new MasterJobGetDayNumberCallback(day));
            MasterJobManager.SubscriptJob(process, (MasterJobGetInGameData _) => new MasterJobGetInGameDataCallback(used == 0 ? null : used));
        });

        var counts = clock.Await(process, async () => new[]
        {
            await ActionsCountData.GetCharacterActionMaxCount(role, action),
            await ActionsCountData.GetCharacterActionCurrentCount(role, action),
            await ActionsCountData.GetCharacterActionSelfUseMaxCount(role, action),
        });

        Assert.Equal(expected, string.Join(' ', counts));
    }
}
