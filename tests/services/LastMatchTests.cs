using Tarnwick.Lobby;
using Tarnwick.Scenes;

namespace Tarnwick.Tests.Services;

public class LastMatchTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void APlayerOrModeratorIsAskedToReturnUntilHeGivesUpHisSeat(bool moderates)
    {
        using var door = new Doorstep();
        door.EnterAsGuest();
        var device = "";
        door.Phone.Do(() => device = door.Phone.The<Device>().Id);
        door.House.Backend.MatchBegan(
            moderates
                ? new() { MatchId = "m", Port = 0, MatchType = MatchType.Party, WatchMenUniqIds = [door.Me.Id], WatchMenDeviceIds = [device] }
                : new() { MatchId = "m", Port = 0, UniqIds = [door.Me.Id], deviceIds = [device] },
            new Dictionary<string, string>());

        bool Asks()
        {
            door.Clock.Ask(door.Phone, new MasterJobRandomMatchCheckAccess());
            return door.Clock.Until(() => door.Reads("میزت هنوز منتظر توست"), 12);
        }

        Assert.True(Asks());
        door.Clock.Run(.5);
        door.Phone.Do(() => door.Phone.The<Input>().TapOn(door.Seen<Button>().Single(static button => button.Text == "دیگر برنمی‌گردم")));
        door.Clock.Run(1);
        Assert.False(Asks());
        Assert.Empty(door.Errors);
    }

    /// <summary>While the player was away, the match ended and its server, too; or the friend has closed all services.</summary>
    [Theory]
    [InlineData(true, "این بازی تمام شد")]
    [InlineData(false, "در \u200e192.0.2.7:9500\u200e کسی جواب نمی‌دهد")]
    public void APlayerWhoReturnsTooLateLearnsWhy(bool isOpen, string why)
    {
        using var door = new Doorstep();
        LoseMatch(door, () => { if (!isOpen) CloseServices(door); });
        door.Until(() => door.Reads(why));
        Assert.False(door.Reads("ارتباطت قطع شد"));
    }

    /// <summary>Matches end first when a friend closes his services.</summary>
    [Fact]
    public void APlayerLearnsThatTheServicesCloseAfterHisMatch()
    {
        using var door = new Doorstep();
        LoseMatch(door, () => door.House.Backend.MatchBegan(
            new() { MatchId = "m", Port = 0, UniqIds = [door.Me.Id], deviceIds = [door.Phone.The<Device>().Id] }, new Dictionary<string, string>()));
        door.Until(() => door.Reads("ارتباطت قطع شد"));
        door.Clock.Run(1);
        door.Phone.Do(() => CloseServices(door));
        door.Until(() => door.Reads("قهوه‌خانه جواب نمی‌دهد") && !door.Reads("ارتباطت قطع شد"));
    }

    /// <summary>Their address is known from before, so failing to reach a table there doesn't show that they answer.</summary>
    [Fact]
    public void APlayerWhoReturnsToClosedServicesLearnsIt()
    {
        using var door = new Doorstep();
        door.EnterAsGuest();
        door.Phone.Do(() => door.House.Backend.MatchBegan(
            new() { MatchId = "m", Port = 0, UniqIds = [door.Me.Id], deviceIds = [door.Phone.The<Device>().Id] }, new Dictionary<string, string>()));
        door.Clock.Ask(door.Phone, new MasterJobRandomMatchCheckAccess());
        door.Until(() => door.Reads("میزت هنوز منتظر توست"));
        door.Clock.Run(.5);
        door.Phone.Do(() => CloseServices(door));
        door.Phone.Do(() => door.Phone.The<Input>().TapOn(door.Seen<Button>().Single(static button => button.Text == "برمی‌گردم سر میز")));
        door.Until(() => door.Reads("در \u200e192.0.2.7:9500\u200e کسی جواب نمی‌دهد"));
    }

    /// <summary>The host may have opened only the port that his address names. The player's internet isn't to blame.</summary>
    [Fact]
    public void APlayerWhoNeverReachesAFriendsMatchIsToldWhatToAsk()
    {
        using var door = new Doorstep();
        LoseMatch(door, () =>
        {
            door.Phone.Use(new OriginAddress("192.0.2.7", 9500));
            door.House.Backend.MatchBegan(
                new() { MatchId = "m", Port = 0, UniqIds = [door.Me.Id], deviceIds = [door.Phone.The<Device>().Id] }, new Dictionary<string, string>());
        });
        door.Until(() => door.Reads("UDP") && !door.Reads("ارتباطت قطع شد"));
    }

    static void CloseServices(Doorstep door)
    {
        door.Phone.Use(new OriginAddress("192.0.2.7", 9500));
        DataBaseManager.SetUrl("http://127.0.0.1:1/api/");
    }

    /// <summary>Lets the player come to a match whose server doesn't answer.</summary>
    static void LoseMatch(Doorstep door, Action before)
    {
        door.EnterAsGuest();
        door.Clock.Run(3);
        door.Phone.Use<INetwork>(new MemoryNetwork(door.Clock, 1));
        door.Phone.Do(() =>
        {
            before();
            PublicData.Instance.dataHandler.Add(PublicDataKeys.SetupId, "Classic");
            MasterWorkerStaticsInitiator.UnInit();
            door.Phone.Scenes.Load(MatchScene.Name).Detach("Test");
        });
    }
}
