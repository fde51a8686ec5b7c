using Tarnwick.Look;
using Tarnwick.Match.Client;
using Tarnwick.Regulars;
using Tarnwick.Voice;

namespace Tarnwick.Tests.Match.Client;

/// <summary>Players who touch whatever they see, at any time.</summary>
public class RestlessFingersTests
{
    static readonly string[] waysOut = ["Leave", "Play again"];

    readonly Table table = new(7, seed: 4, match => match with { MatchType = MatchType.Party, WatchMenUniqIds = ["moderator"] }, plays: true);
    readonly Random random = new(4);
    readonly Phone[] restless;

    public RestlessFingersTests()
    {
        restless = [new(table, "moderator", "گرداننده", 99), .. table.Phones.Take(2)];
        foreach (var phone in restless)
        {
            phone.Process.Use(Controls.Theme);
            phone.Process.Run(() => phone.Process.The<Screen>().Resize(new(450, 1000)));
            phone.Join();
        }
        foreach (var phone in table.Phones.Except(restless))
        {
            phone.Process.Run(() => phone.Process.Scenes.Kept.Add(new SceneObject("Guest") { Components = [new RegularPlayer { Patience = (1, 6) }] }));
            phone.Join();
        }
        foreach (var phone in table.Phones.Prepend(restless[0])) phone.Process.FramesASecond = 15;
        table.Clock.Run(2.5);
    }

    void Touch(GameProcess phone) => phone.Do(() =>
    {
        Widget[] all = [.. phone.Scenes.All<SeatView>(), .. phone.Scenes.All<Button>().Where(static button => button.Interactable && !waysOut.Contains(button.Name))];
        if (all.Length > 0) phone.The<Input>().TapOn(all[random.Next(all.Length)]);
    });

    /// <summary>Names what a phone shows differently from the server: turns, votes, and whether the player is heard.</summary>
    IEnumerable<string> Wrong(Phone phone)
    {
        var turn = table.Ask(new MasterJobGetTurnedPlayerData());
        var (isMine, scenes) = (turn.Player?.ConnectionId == phone.Id, phone.Process.Scenes);
        if (scenes.Find<TurnPanel>() is not null != (isMine && turn.TurnTag == TurnTag.Speaking)) yield return $"{phone.Id}: turn";
        if (scenes.Find<VotePanel>() is not null && (turn.TurnTag != TurnTag.Voting || turn.Player is null)) yield return $"{phone.Id}: vote";
        if (scenes.Find<VoiceLine>()?.IsOpen == table.Ask(new MasterJobGetPlayer(phone.Id)).Player?.Entity.FindWorker<WorkerCommunicate>()?.IsMute)
            yield return $"{phone.Id}: voice";
    }

    [Fact]
    public void RandomTouchesCauseNoErrors()
    {
        // The page with the result leads to the lobby, which this test lacks.
        for (var touches = 1; table.Clock.Time < 500 && !table.Ask(new MasterJobGameIsOver()).GameIsOver; touches++)
        {
            table.Clock.Run(.3 + random.NextDouble());
            foreach (var phone in restless) Touch(phone.Process);
            if (touches % 10 != 0) continue;
            // What has just changed reaches phones a moment later.
            table.Clock.Run(1.5);
            var wrong = restless.SelectMany(Wrong).ToArray();
            table.Clock.Run(1);
            Assert.Empty(restless.SelectMany(Wrong).Intersect(wrong));
        }
        Assert.Empty(table.Errors);
    }
}
