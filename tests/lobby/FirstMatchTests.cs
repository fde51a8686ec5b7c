using Tarnwick.Match.Client;
using Tarnwick.Tests.Services;
using Tarnwick.Tests.Services.Api;

namespace Tarnwick.Tests.Lobby;

/// <summary>What the real screen explains to a player in his first match.</summary>
public sealed class FirstMatchTests : Quarter
{
    static IEnumerable<string> Bubbles(GameProcess phone) =>
        phone.Scenes.All<UiContentMiniPopup>().Where(static bubble => bubble.IsVisible).SelectMany(static bubble => bubble.Children[0].Children).OfType<Label>()
            .Select(static label => label.Text);

    [Fact]
    public void OnlyNewPlayersGetEachExplanationOnce()
    {
        var veteran = House.Guest("بابک");
        for (var i = 0; i < 3; i++) House.Play($"{i}", [veteran]);
        veteran.Get("CompleteProfileAge", ("birth_date", "1380-5-5"), ("age", 25));
        // The greeting news would cover the menu.
        foreach (var news in House.Content.News) veteran.Get("SeenNews", ("news_id", news.Id));
        veteran.Get("VersionGift", ("bundle_version_code", House.Content.BuildNumber));
        veteran.Unpack();
        var (phone, other) = (Phone("مهسا"), Phone(veteran.Name, veteran));
        var counted = new List<string>();
        phone.Do(() =>
        {
            MasterJobManager.RemoveSubscriptJob<MasterJobAddEventTracer>();
            MasterJobManager.SubscriptJob(this,
                (MasterJobAddEventTracer told) => counted.Add($"{told.EventName} {string.Join(' ', told.Custom ?? new Dictionary<string, object>())}"));
        });
        Press(phone, "Play");
        Town.Clock.Run(4);
        Press(other, "Play");
        Town.Until(() => IsInMatch(phone) && IsInMatch(other), 40);
        Assert.Matches(@"^ScoreMatch Found \[Queue Time, \d+\.\d+\]$",
            counted.Find(static told => told.StartsWith("ScoreMatch Found", StringComparison.Ordinal)));
        Assert.Contains("Start a Match [Random, Classic]", counted);

        const string role = "نقشت یادت رفت؟ این‌جاست.", reaction = "بی‌صدا هم می‌شود جواب داد.";
        Town.Until(() => Bubbles(phone).Contains(role), 60);
        Press(phone, "Role card");
        Town.Clock.Run(.1);
        Assert.Empty(Bubbles(phone));

        // While the role cards are open, nothing is explained.
        Town.Clock.Run(2);
        Assert.Empty(Bubbles(phone));
        phone.Do(() => phone.Scenes.Find<MasterWorkerCharacterHud>()!.HideCardsView());
        Town.Until(() => Bubbles(phone).Contains(reaction), 20);
        Town.Until(() => !Bubbles(phone).Any(), 10);
        var seen = new HashSet<string>();
        for (var i = 0; i < 100; i++)
        {
            Town.Clock.Run(.3);
            seen.UnionWith(Bubbles(phone));
            Assert.Empty(Bubbles(other));
        }
        Assert.Empty(seen);
        // The next sign-in brings back which explanations he has seen.
        Assert.Equal("""["Role","Reaction"]""", $"{House.Ask("Login", ("device_id", "device of مهسا"))["response"]!["custom_data"]!["TutorialSteps"]}");
        Assert.Empty(Town.Errors);
    }
}
