using Tarnwick.Lobby;
using Tarnwick.Scenes;
using Tarnwick.Tests.Backend;

namespace Tarnwick.Tests.Lobby;

/// <summary>What new players are told, and that they are told only once.</summary>
public sealed class TutorialTests : IDisposable
{
    readonly BackendClient client = new();
    readonly List<string> seen = [];

    public TutorialTests() => client.Process.Do(() =>
    {
        MasterJobManager.SubscriptJob(this, (MasterJobAddPopupMaster popup) =>
        {
            seen.Add(popup.PopupName);
            popup.ButtonEvents[0]!();
            return new MasterJobAddPopupMasterCallback();
        });
        MasterJobManager.SubscriptJob(this, (MasterJobAddRulingMessage told) => seen.Add(told.Message + (told.NextImage ? "…" : "")));
        MasterJobManager.SubscriptJob(this, (MasterJobAddEventTracer told) => seen.Add(told.EventName));
        client.Process.Scenes.Kept.Add(StarterScene.Lasting());
        client.Clock.Run(.1);
        client.Reply = """{"error_code":0,"response":{}}""";
    });

    public void Dispose() => client.Dispose();

    string Kept => client.Ask(() => VellApi.GetCustomData("SimpleTutorial"))!;

    string Enter(params SimpleTutorialData[] tutorials)
    {
        client.Process.Do(() =>
        {
            foreach (var part in WorkerScene.Of([new MasterWorkerSimpleTutorial { simpleTutorials = tutorials }])) client.Process.Scenes.Kept.Add(part);
        });
        return Seen();
    }

    string Ask(EnumSimpleTutorial tutorial) =>
        $"{client.Clock.Ask(client.Process, new MasterJobSimpleTutorial(tutorial)).HadTutorial}: {Seen()}";

    string Seen()
    {
        client.Clock.Run(2);
        var told = string.Join(", ", seen);
        seen.Clear();
        return told;
    }

    [Fact]
    public void EachTutorialIsShownOnceOnAllPhonesAndVersions()
    {
        // Another phone has stored more explanations as seen.
        client.Ask(() => VellApi.SetCustomData("SimpleTutorial", """["Later","Shop"]"""));
        Assert.Equal("a…, b, OpenApp", Enter(
            new(EnumSimpleTutorial.Menu, [new("a"), new("b")]),
            new(EnumSimpleTutorial.Profile, [new(groupInfo: true, groupName: "Lobby", popupName: "p"), new("c")])));
        Assert.Equal("""["Shop","Menu","Later"]""", Kept);
        Assert.Equal("True: ", Ask(EnumSimpleTutorial.Menu));
        Assert.Equal("True: ", Ask(EnumSimpleTutorial.Shop));
        Assert.Equal("False: Show Tutorial - Profile, p, Skip or Close Tutorial - Profile, c", Ask(EnumSimpleTutorial.Profile));
        Assert.Equal("""["Shop","Menu","Profile","Later"]""", Kept);
    }

    [Theory]
    [InlineData("[]", "they, me")]
    [InlineData("""["InGameGetChallenge"]""", "")]
    public void ChallengesAreExplainedTheFirstTime(string known, string told)
    {
        client.Ask(() => VellApi.SetCustomData("SimpleTutorial", known));
        client.Clock.Ask(client.Process, new MasterJobFetchSimpleTutorial());
        client.Process.Do(() =>
        {
            PublicData.Instance.dataHandler.Add(PublicDataKeys.UniqId, "u1");
            foreach (var part in WorkerScene.Of([new MasterWorkerSimpleTutorial
            {
                simpleTutorials = [new(EnumSimpleTutorial.InGameGiveChallenge, [new("they")]), new(EnumSimpleTutorial.InGameGetChallenge, [new("me")])],
                Links = [new MasterWorkerLinkSimpleTutorialInGame()],
            }])) client.Process.Scenes.Kept.Add(part);
        });
        client.Clock.Run(2);
        seen.Clear();
        // Whoever is already out needs no explanation, and gets it in his next match.
        var isOut = true;
        client.Process.Do(() => MasterJobManager.SubscriptJob(this, (MasterJobIsPlayerDead _) => new MasterJobIsPlayerDeadCallback(isOut)));
        Speak("u2");
        Assert.Empty(seen);
        isOut = false;
        foreach (var speaker in new[] { "u2", "u3", "u1", "u2" }) Speak(speaker);
        Assert.Equal(told, Seen());

        void Speak(string speaker)
        {
            client.Process.Do(() => MasterBroadcast.Broadcast(new TurnSpeakPlayerStartEvent(
                speaker, 1, true, true, false, new Dictionary<string, int>(), true, default, 1)).Detach("test"));
            client.Clock.Run(1);
        }
    }
}
