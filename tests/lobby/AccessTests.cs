using Tarnwick.Lobby;
using Tarnwick.Scenes;
using Tarnwick.Tests.Backend;

namespace Tarnwick.Tests.Lobby;

/// <summary>What a player may do, and how he is told what he lacks.</summary>
public sealed class AccessTests : IDisposable
{
    readonly BackendClient client = new();
    readonly List<MasterJobAddPopupMaster> popups = [];
    readonly List<string> steps = [];

    public AccessTests() => client.Process.Do(() =>
    {
        MasterJobManager.SubscriptJob(this, (MasterJobAddPopupMaster popup) =>
        {
            popups.Add(popup);
            return new MasterJobAddPopupMasterCallback();
        });
        MasterBroadcast.SubscripBroadcast(this, (CheckLocalAccessForFeatureEvent told) => steps.Add($"{told.Access} {told.Response}"));
        client.Process.Scenes.Kept.Add(StarterScene.Lasting());
        client.Clock.Run(.1);
    });

    public void Dispose() => client.Dispose();

    (bool, string) Check(string feature, bool showWhy = true)
    {
        popups.Clear();
        var answer = client.Ask(() => MasterJobManager.DoJob(new MasterJobCheckAccessForFeature(feature, showWhy)));
        return (answer.HaveAccess, string.Join(' ', popups.SelectMany(static popup => popup.CustomDynamicData!)
            .Select(static data => $"{data.key}={(data.value.type is DynamicVariableType.String ? data.value.stringValue
                : data.value.type is DynamicVariableType.Int ? data.value.intValue : data.value.boolValue)}")));
    }

    [Fact]
    public void TheBackendDecidesAboutAccessAndItsConditionsOnlyExplainIt()
    {
        Assert.Equal((true, ""), Check("Queue"));
        client.Reply = """
            {"error_code":0,"response":{"feature_access_list":[
            {"eng_feature":"Queue","fa_feature":"صف","access":"1","conditions":[{"eng_name":"a","fa_name":"الف","user_value":"0","target_value":"9","operator":"GT"}]},
            {"eng_feature":"Report","fa_feature":"گزارش","access":"0","conditions":[
            {"eng_name":"a","fa_name":"الف","user_value":"10","target_value":"9","operator":"GT"},
            {"eng_name":"b","fa_name":"ب","user_value":"A","target_value":"a","operator":"EQ"}]}]}}
            """;
        client.Ask(Load);
        // A failed update leaves the old list unchanged.
        client.Reply = """{"error_code":107}""";
        client.Ask(Load);

        Assert.Equal((true, ""), Check("Queue"));
        Assert.Equal((true, ""), Check("report"));
        Assert.Equal((false, ""), Check("Report", showWhy: false));
        Assert.Equal((false, "ENGFeature=Report FAFeature=گزارش ConditionsCount=2 " +
            "ENGName0=a FAName0=الف CurrentValue0=10 TargetValue0=9 Pass0=True ENGName1=b FAName1=ب CurrentValue1=A TargetValue1=a Pass1=False"),
            Check("Report"));
        // A refused right is asked for again: the player may have earned it since.
        client.Reply = """{"error_code":0,"response":{"feature_access_list":[{"eng_feature":"Report","fa_feature":"گزارش","access":"1","conditions":[]}]}}""";
        Assert.Equal((true, ""), Check("Report"));

        static async Task<bool> Load()
        {
            await MasterJobManager.DoJob(new MasterJobInitAuthorizationManager());
            return true;
        }
    }

    /// <summary>On a slow line the player sees that he was heard; on a fast one nothing flashes.</summary>
    [Theory, InlineData(.1, 0), InlineData(2, 1)]
    public void OnlyASlowCheckAsksForPatience(double seconds, int times)
    {
        var shown = 0;
        client.Process.Do(() =>
        {
            MasterJobManager.SubscriptJob(this, (MasterJobShowWaiter _) => { shown++; });
            MasterJobManager.SubscriptJob(this, async (MasterJobCheckLimitFor _) =>
            {
                await Wait.Seconds(seconds);
                return new MasterJobCheckLimitForCallback(false, "", [], default);
            });
        });
        Assert.True(client.Ask(() => AuthorizationManagerExtensions.CheckFullAccess("NONE", "Limit Rename")));
        Assert.Equal(times, shown);
    }

    [Fact]
    public void SocialFeaturesNeedACompleteProfile()
    {
        foreach (var (phone, birthDate, told) in new[]
        {
            (0, 0, "False ShowCompleteProfilePhoneNumber"), (1, 0, "False ShowCompleteProfileBirthDate"), (1, 1, "True DoNothing"),
        })
        {
            var profile = BackendClient.Profile("u1", "مهسا").Replace(
                "\"birth_date_confirm\":1", $"\"birth_date_confirm\":{birthDate},\"authenticate\":{phone}", StringComparison.Ordinal);
            client.Reply = $$$"""{"error_code":0,"response":{"auth_key":"k1","profile":{{{profile}}}}}""";
            Assert.True(client.Ask(() => VellApi.DirectSignin("r", "k0")).Success);
            Assert.Equal(told == "True DoNothing", client.Ask(() => AuthorizationManagerExtensions.CheckFullAccess("EnterSocial", "LIMIT NONE")));
            Assert.Equal(told, steps[^1]);
        }
        Assert.True(client.Ask(() => AuthorizationManagerExtensions.CheckFullAccess("NONE", "Limit Rename")));
        client.Process.Do(() => MasterJobManager.SubscriptJob(this, (MasterJobCheckLimitFor job) =>
            new MasterJobCheckLimitForCallback(job.LimitName == "Limit Rename", "", [], default)));
        Assert.False(client.Ask(() => AuthorizationManagerExtensions.CheckFullAccess("NONE", "Limit Rename")));
        Assert.Equal(3, steps.Count);
    }
}
