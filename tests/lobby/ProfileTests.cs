using Tarnwick.Tests.Services;

namespace Tarnwick.Tests.Lobby;

/// <summary>What the lobby shows a player about himself, and asks him after some matches.</summary>
public sealed class ProfileTests
{
    static void Play(Doorstep door, string device, int matches)
    {
        for (var i = 0; i < matches; i++)
        {
            var id = $"match {i}";
            door.House.Backend.MatchBegan(new() { MatchId = id, Port = 0, UniqIds = [door.Me.Id], deviceIds = [device] }, new Dictionary<string, string>());
            door.House.Backend.MatchEnded(id, new(id, i % 2 == 0 ? TeamNames.Citizen : TeamNames.Mafia, 60, 1, Scored: true,
                [new() { UniqId = door.Me.Id, Team = TeamNames.Citizen, CharacterName = CharacterNames.Doctor,
                    StatisticsData = [new("CitizenTarget", "", .8f)] }], []));
        }
    }

    [Fact]
    public void AnExperiencedPlayerSeesHisStatisticsAndIsAskedForFeedbackOnce()
    {
        using var door = new Doorstep();
        door.EnterAsGuest();
        door.Tap("Me");
        bool Asks(string button) => door.Find(button) is { IsActive: true };
        Assert.False(Asks("Birthday") || Asks("Like"));
        Assert.True(door.Reads("اولین دست امتیازی‌ات را که بازی کنی"));

        var device = "";
        door.Phone.Do(() => device = door.Phone.The<Device>().Id);
        // He has left his matches early, and is in the lobby when they end.
        door.Tap("Home");
        Play(door, device, 20);
        door.Tap("Me");
        door.Until(() => Asks("Birthday") && Asks("Like") && door.Reads("50٪") && door.Reads("80٪"));

        door.Tap("Like");
        door.Until(() => !Asks("Like"));
        door.Tap("Birthday");
        door.TellBirthday();
        door.Until(() => !Asks("Birthday"));
        Assert.False(Asks("Like"));
        Assert.Empty(door.Errors);
    }

    [Fact]
    public void APunishedPlayerIsToldTheReasonAndTheDuration()
    {
        using var door = new Doorstep();
        door.EnterAsGuest();
        var device = "";
        door.Phone.Do(() => device = door.Phone.The<Device>().Id);
        var other = door.House.Guest("همبازی");
        // The first time he is only asked not to do it again.
        foreach (var match in (string[])["first", "second"])
        {
            door.House.Backend.MatchBegan(
                new() { MatchId = match, Port = 0, MatchType = MatchType.Random, UniqIds = [door.Me.Id, other.Id], deviceIds = [device, other.Device] },
                new Dictionary<string, string>());
            door.House.Backend.MatchEnded(match, new(match, TeamNames.Citizen, 60, 1, Scored: true,
                [new() { UniqId = door.Me.Id, Team = TeamNames.Citizen, CharacterName = CharacterNames.Doctor, Left = true, LeftReasonId = 4 }], []));
            door.House.Now = door.House.Now.AddSeconds(1);
        }
        door.House.Ask("PlayerCommitment", ("device_id", device), ("unique_id", door.Me.Id));

        door.Tap("Play");
        Button? More() => door.Seen<Button>().FirstOrDefault(static button => button.Text == "بیشتر بگو");
        Assert.True(door.Clock.Until(() => More() is not null, 60));
        door.Clock.Run(.5);
        door.Phone.Do(() => door.Phone.The<Input>().TapOn(More()!));
        door.Until(() => door.Reads("دلیلش: ترک بازی") && door.Reads("0:14:"));
        // He can write to the host about it.
        door.Tap("Contact");
        door.Until(() => door.Reads("هنوز نامه‌ای ننوشته‌ای"));
        Assert.Empty(door.Errors);
    }
}
