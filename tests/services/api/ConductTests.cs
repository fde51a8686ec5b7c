using System.Text;
using System.Text.Json.Nodes;
using Tarnwick.Services.Api;

namespace Tarnwick.Tests.Services.Api;

/// <summary>How reports are handled, also without judges, and what nobody may learn on the way.</summary>
public sealed class ConductTests : IDisposable
{
    const int Guilty = 0, Innocent = 1, NoOpinion = 2, Disrespect = 1, Collusion = 2;
    const string Key = "a key of the house";

    readonly string folder = Directory.CreateTempSubdirectory().FullName;
    readonly House house = new(hostKey: Key);
    readonly Guest accuser, accused;
    int clips;

    public ConductTests() => (accuser, accused) = (Experienced("شاکی"), Experienced("متهم"));

    public void Dispose()
    {
        house.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    Guest Experienced(string name) => house.Experience(house.Guest(name));

    /// <summary>Reports a player at a table, by default for one reason.</summary>
    /// <returns>Path of the recording.</returns>
    string Accuse(params int[] reasons)
    {
        var clip = Path.Combine(folder, $"{clips++}.ogg");
        File.WriteAllBytes(clip, new byte[2000]);
        house.Play(clip, [accuser, accused], [.. (reasons is [] ? [Disrespect] : reasons)
            .Select(reason => new MatchReport(reason, accused.Id, [accuser.Id], 2, CharacterNames.Doctor, [clip]))]);
        return clip;
    }

    static JsonNode Judge(Guest judge, int option)
    {
        var pulled = judge.Get("PullReport")["report_pool"]!;
        judge.Get("SendReportReview", ("report_id", pulled["report_id"]!), ("reviewer_id", pulled["reviewer_id"]!), ("option", option));
        return pulled;
    }

    JsonNode Pool(Guest who) => who.Get("SyncReportPoolInfo")["report_pool"]!;

    string Received() => string.Join(", ",
        Pool(accused)["received_reports"]!.AsArray().Select(static report => $"{report!["status"]} {report["protest_status"]} {report["data_id"]}"));

    int Heard(Guest who, int report) => house.Send("report/Clip", ("device_id", who.Device), ("unique_id", who.Id), ("data_id", report)).Body.Length;

    void Pass(double days) => house.Now = house.Now.AddDays(days);

    /// <summary>Accounts cost nothing, but for each number its owner needs a code from the host.</summary>
    [Fact]
    public void NobodyJudgesWithoutANumber()
    {
        var guest = house.Guest("مهسا");
        bool MayJudge() => guest.Get("CheckAccessFeatureForPlayer", ("feature", "ReviewCase"))["result"]!.GetValue<bool>();
        for (var i = 0; i < 10; i++) house.Play($"{i}", [guest]);
        Assert.False(MayJudge());
        house.Experience(guest);
        Assert.True(MayJudge());
    }

    [Fact]
    public void UnjudgedReportsExpire()
    {
        var (first, second) = (Accuse(), Accuse());
        Guest[] judges = [.. Enumerable.Range(0, 3).Select(i => Experienced($"داور {i}"))];
        // After a day one vote is enough; "no opinion" counts as none.
        Assert.Equal("1", $"{Judge(judges[0], Guilty)["report_id"]}");
        Judge(judges[1], NoOpinion);
        Pass(2);
        Assert.Equal("Accept None 1", Received());
        string Record(Guest judge) =>
            $"{Pool(judge)["public_data"]!["accepts_case"]} {Pool(judge)["public_data"]!["rejects_case"]} {Pool(judge)["public_data"]!["in_progress_case"]}";
        Assert.Equal(("1 0 0", "0 0 0"), (Record(judges[0]), Record(judges[1])));
        Pass(6);
        Assert.Equal(("0", "1"), ($"{Pool(accuser)["public_data"]!["in_progress_report"]}", $"{Pool(accuser)["public_data"]!["rejects_report"]}"));
        Assert.Equal((true, false), (File.Exists(first), File.Exists(second)));

        // A protest without new votes changes nothing and can be repeated, for a month.
        string Protest() => $"{accused.Get("ProtestToReportResult", ("report_id", 1))["request_response"]!["result"]}";
        Assert.Equal(("Registered", "2"), (Protest(), $"{Pool(accused)["public_data"]!["protest_count"]}"));
        Pass(8);
        Assert.Equal(("Accept None 1", "3"), (Received(), $"{Pool(accused)["public_data"]!["protest_count"]}"));
        Assert.Equal("Registered", Protest());
        Judge(judges[2], Innocent);
        Pass(2);
        Assert.Equal("Reject Accept ", Received());
        Assert.Empty(accused.Get("GetEntityLimits")["entity_report_data"]!["limits"]!.AsArray());
        Assert.False(File.Exists(first));
    }

    /// <summary>Reports on one speech for different reasons share its recording.</summary>
    [Fact]
    public void ARecordingStaysWhileAnotherCaseNeedsIt()
    {
        var clip = Accuse(Disrespect, Collusion);
        Judge(Experienced("داور"), Innocent);
        Pass(2);
        var judge = Experienced("دیگری");
        Assert.Equal("2", $"{judge.Get("PullReport")["report_pool"]!["report_id"]}");
        Assert.Equal(2000, Heard(judge, 2));
        Pass(8);
        Assert.Equal("2", $"{Pool(accuser)["public_data"]!["rejects_report"]}");
        Assert.False(File.Exists(clip));
    }

    [Fact]
    public void MissingRecordingsDoNotStopTheServices()
    {
        Accuse();
        Judge(Experienced("داور"), Guilty);
        Pass(2);
        Assert.Equal("Accept None 1", Received());
        Directory.Delete(folder, recursive: true);
        Pass(31);
        Assert.Equal("Accept None ", Received());
        Directory.CreateDirectory(folder);
    }

    /// <summary>The host copies his data to a new computer.</summary>
    [Fact]
    public void RecordingsAreFoundWhereTheDataWasMoved()
    {
        var clip = Accuse();
        var there = Path.Combine(folder, "there");
        File.Move(clip, Path.Combine(Directory.CreateDirectory(Path.Combine(there, Path.GetFileName(folder))).FullName, Path.GetFileName(clip)));
        house.Restart(recordings: there).Backend.Dispose();
        var judge = Experienced("داور");
        judge.Get("PullReport");
        Assert.Equal(2000, Heard(judge, 1));
    }

    [Fact]
    public void UnusedRecordingsAreDeletedAfterAWhile()
    {
        var known = Accuse();
        foreach (var name in (string[])["lost/old.ogg", "lost/new.ogg"])
        {
            Directory.CreateDirectory(Path.Combine(folder, "lost"));
            File.WriteAllBytes(Path.Combine(folder, name), new byte[10]);
        }
        foreach (var old in (string[])[known, Path.Combine(folder, "lost/old.ogg")]) File.SetLastWriteTime(old, Clock.Date.AddDays(-50));
        // Match servers may write its path in another form.
        house.Run($"UPDATE report SET clip = '{Path.Combine(folder, "..", Path.GetFileName(folder), "0.ogg")}'");
        string[] Left() => [.. Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Select(static file => Path.GetFileName(file)).Order()];
        var again = house.Restart(recordings: folder);
        Assert.Equal(["0.ogg", "new.ogg"], Left());

        // Services may run for months.
        File.SetLastWriteTime(Path.Combine(folder, "lost/new.ogg"), Clock.Date.AddDays(-50));
        again.Now = again.Now.AddDays(2);
        again.Guest("رهگذر");
        again.Backend.Dispose();
        Assert.Equal(["0.ogg"], Left());
    }

    [Fact]
    public void ReportsRevealNoMoreThanNecessary()
    {
        Accuse();
        var (judge, late) = (Experienced("داور"), Experienced("دیرآمده"));
        // Before the verdict the reported player learns nothing of the report, and only judges may hear its recording.
        Assert.Equal((1, 1, 1), (Heard(accused, 1), Heard(judge, 1), Heard(accuser, 1)));
        Assert.Equal("", Received());
        var pulled = judge.Get("PullReport")["report_pool"]!.ToJsonString();
        foreach (var secret in (string[])[accused.Id, accused.Name, accuser.Id, accuser.Name, folder])
            Assert.DoesNotContain(secret, pulled, StringComparison.Ordinal);
        Assert.Equal(2000, Heard(judge, 1));
        late.Get("PullReport");
        Judge(judge, Guilty);
        Assert.Equal(1, Heard(judge, 1));
        Pass(2);
        // The second judge hadn't voted when the case was closed, so he may no longer hear it.
        Assert.Equal((1, 2000), (Heard(late, 1), Heard(accused, 1)));
        var upheld = Pool(accused).ToJsonString();
        foreach (var secret in (string[])[accuser.Id, accuser.Name, judge.Id, judge.Name]) Assert.DoesNotContain(secret, upheld, StringComparison.Ordinal);
    }

    string Open(string page, params (string, object)[] fields) => Encoding.UTF8.GetString(house.Visit(page, Key, isPost: false, fields).Body);

    /// <summary>Lets a player be reported after a match, and the host decide.</summary>
    void Report(int reason)
    {
        accuser.Report(accused, reason, "Match_Result");
        Decide(isGuilty: true);
    }

    /// <summary>The host decides the newest report, or changes his mind about it.</summary>
    void Decide(bool isGuilty, string which = "max")
    {
        var id = house.Run($"SELECT {which}(id) FROM report")!;
        var seal = Open("reports").Split("name=\"seal\" value=\"")[1].Split('"')[0];
        Assert.Equal(303, house.Visit("reports", Key, isPost: true, ("id", id), ("guilty", isGuilty ? 1 : 0), ("seal", seal)).Status);
    }

    [Fact]
    public void EveryReasonToReportAPlayerHasItsPenalty()
    {
        int Points() => accused.Get("GetProfile")["profile"]!["display_profile"]!["bp"]!.GetValue<int>();
        foreach (var reason in House.Content.Reasons)
        {
            Report(reason.Id);
            Assert.Equal((reason.Title, 90), (reason.Title, Points()));
            // The first time, leaving and silence only bring a warning.
            Assert.Contains(reason.Id is 4 or 5 or 6 ? "اخطار گرفت" : "جریمه شد", Open("reports"), StringComparison.Ordinal);
            Assert.NotEmpty(accused.Get("GetEntityLimits")["entity_report_data"]!["entity_commitment_data"]!["limits_check_list"]!.GetValue<string>());
            Decide(isGuilty: false);
            Assert.Equal(100, Points());
            Pass(1);
        }
    }

    /// <summary>Phones show the time left in two places, and take it from different answers.</summary>
    [Fact]
    public void PenaltiesAddUpAndAreForgottenWithTheirLights()
    {
        int Left() => accused.Get("GetEntityLimits")["entity_report_data"]!["limits"]!.AsArray().Sum(static limit => (int)limit!["remaining_minutes"]!);
        double Told() => accused.Get("GetPlayerLimits")["reports"]!.AsArray().SelectMany(static report => report!["limits"]!.AsArray())
            .Select(static limit => limit!["conditions"]![0]!)
            .Sum(one => (Date(one["created_at"]!).AddHours((int)one["target_value"]!) - house.Now).TotalMinutes);
        static DateTime Date(JsonNode text) => DateTime.Parse($"{text}", System.Globalization.CultureInfo.InvariantCulture);
        const int collusion = 2;
        Report(collusion);
        house.Now = house.Now.AddMinutes(10);
        Report(collusion);
        Assert.Equal((380, 380), (Left(), Told()));
        // The first one was wrong, so its time must not be served.
        Decide(isGuilty: false, "min");
        Assert.Equal((360, 360), (Left(), Told()));
        Pass(31);
        Report(collusion);
        Assert.Equal((30, 30), (Left(), Told()));
    }

    /// <summary>Judges judge recordings, so a report about written words goes to the host.</summary>
    [Fact]
    public void TheHostDecidesReportsWithoutARecording()
    {
        var (a, b, judge) = (house.Friend("مهسا"), house.Friend("بابک"), Experienced("داور"));
        house.Play("m", [a]);
        a.Get("FriendRequest", ("request", "Add"), ("target_unique_id", b.Id));
        b.Get("FriendRequest", ("request", "Accept"), ("target_unique_id", a.Id));
        var channel = b.Get("JoinChannel", ("kind", 2), ("target", a.Id))["channel_id"]!;
        b.Get("WriteMessage", ("channel_id", channel), ("text", "<script>بد</script>"));
        for (var i = 0; i < 2; i++)
        {
            // The reporting phone heard no answer, and sends the report again.
            for (var times = 0; times < 2; times++) a.Report(b, 20, "Social");
            house.Now = house.Now.AddMinutes(2);
        }
        Assert.Equal(315, judge.ErrorOf("PullReport"));

        var page = Open("reports");
        Assert.Contains("&lt;script&gt;بد&lt;/script&gt;", page, StringComparison.Ordinal);
        Assert.DoesNotContain("<script", page, StringComparison.Ordinal);
        Assert.Contains("۱ ساعت بدون میزهای گپ", page, StringComparison.Ordinal);
        string States() => string.Join(' ', Pool(a)["private_data"]!.AsArray().Select(static report => $"{report!["status"]}"));
        // Forms from other sites lack the page's seal, and so do links.
        var seal = page.Split("name=\"seal\" value=\"")[1].Split('"')[0];
        Assert.Equal(403, house.Visit("reports", Key, isPost: true, ("id", 1), ("guilty", 1)).Status);
        Assert.Equal(403, house.Visit("reports", "another key", isPost: true, ("id", 1), ("guilty", 1), ("seal", seal)).Status);
        house.Visit("reports", Key, isPost: false, ("id", 1), ("guilty", 1), ("seal", seal));
        Assert.Equal("PendingReview PendingReview", States());
        Assert.Equal(303, house.Visit("reports", Key, isPost: true, ("id", 1), ("guilty", 1), ("seal", seal)).Status);
        Assert.Equal("PendingReview Accept", States());
        int Limits() => b.Get("GetEntityLimits")["entity_report_data"]!["limits"]!.AsArray().Count;
        Assert.NotEqual(0, Limits());
        Assert.Equal("Access Denied", $"{b.Get("ProtestToReportResult", ("report_id", 1))["request_response"]!["result"]}");
        house.Visit("reports", Key, isPost: true, ("id", 1), ("seal", seal));
        Assert.Equal(("PendingReview Reject", 0), (States(), Limits()));
        Pass(31);
        Assert.Equal("Reject Reject", States());
        // A report whose recording was lost goes to the host, too.
        File.Delete(Accuse());
        Pass(1);
        Assert.Equal(315, judge.ErrorOf("PullReport"));
        Assert.Contains(accused.Name, Open("reports"), StringComparison.Ordinal);
    }

    /// <summary>Each further penalty is longer, so its writer would be punished for days.</summary>
    [Fact]
    public void AMessageThatSeveralPlayersReportIsPunishedOnce()
    {
        Guest[] members = [.. Enumerable.Range(0, 4).Select(i => house.Friend($"عضو {i}"))];
        house.Play("m", members);
        var (writer, reporters) = (members[0], members[1..]);
        var group = writer.Get("RequestToCreateGroup", ("group_name", "رفیقان"), ("group_is_open", "True"))["group_id"]!;
        foreach (var one in reporters) one.Get("GroupRequest", ("request", "Join"), ("group_id", group));
        // What he has written to one of them alone doesn't matter.
        writer.Get("FriendRequest", ("request", "Add"), ("target_unique_id", reporters[0].Id));
        reporters[0].Get("FriendRequest", ("request", "Accept"), ("target_unique_id", writer.Id));
        writer.Get("WriteMessage", ("channel_id", reporters[0].Get("JoinChannel", ("kind", 2), ("target", writer.Id))["channel_id"]!), ("text", "سلام"));
        var said = writer.Get("WriteMessage", ("channel_id", $"3.{group}"), ("text", "حرف زشت"))["message"]!["Id"]!;
        foreach (var one in reporters) one.Report(writer, 20, $"Social/{said}");
        Assert.Contains("از عضو 1، عضو 2، عضو 3", Open("reports"), StringComparison.Ordinal);
        Decide(isGuilty: true);
        Assert.DoesNotContain("جریمه‌اش کن", Open("reports"), StringComparison.Ordinal);
        Assert.All(reporters, one => Assert.Equal("1", $"{Pool(one)["public_data"]!["accepts_report"]}"));
    }

    /// <summary>The host would never read an insult if its writer had ended with the same harmless word as in an earlier report.</summary>
    [Fact]
    public void AnotherDeedIsAnotherReport()
    {
        var other = Experienced("دیگری");
        int Waiting() => Open("reports").Split("جریمه‌اش کن").Length - 1;
        house.Backend.Wrote(accused.Id, "سلام", [accuser.Id]);
        accuser.Report(accused, 20, "Unknown");
        foreach (var said in new[] { "گم شو", "سلام" }) house.Backend.Wrote(accused.Id, said, [other.Id]);
        other.Report(accused, 20, "Unknown");
        Assert.Contains("گم شو\nسلام", Open("reports"), StringComparison.Ordinal);
        Assert.Equal(2, Waiting());
        // After a match there are no words.
        foreach (var one in new[] { accuser, other })
        {
            house.Now = house.Now.AddMinutes(2);
            one.Report(accused, 20, "Match_Result");
        }
        Assert.Equal(3, Waiting());
        Pass(1);
        Experienced("سومی").Report(accused, 20, "Match_Result");
        Assert.Equal(4, Waiting());
    }

    /// <summary>Its writer may have written much since, and the game's own messages about what he did as a leader aren't his words.</summary>
    [Theory, InlineData(1), InlineData(3)]
    public void TheHostReadsTheReportedMessage(int kind)
    {
        var (a, b) = (house.Friend("مهسا"), house.Friend("بابک"));
        house.Play("m", [a]);
        var group = b.Get("RequestToCreateGroup", ("group_name", "رفیقان"), ("group_is_open", "True"))["group_id"]!;
        a.Get("GroupRequest", ("request", "Join"), ("group_id", group));
        JsonNode Write(int kind, string text) => b.Get("WriteMessage", ("channel_id", $"{kind}.{group}"), ("text", text))["message"]!["Id"]!;
        Write(3, "سلام");
        for (var i = 0; i < 5; i++) b.Get("RequestToUpdateGroupField", ("group_id", group), ("field_name", "description"), ("field_value", $"{i}"));
        var reported = Write(kind, "حرف زشت");
        var next = Write(kind, "حرف زشت‌تر");
        for (var i = 0; i < 5; i++) Write(3, "چای بیاور");
        foreach (var message in new[] { reported, next })
            a.Get("AddPlayerReport", ("target_entity_type", "Player"), ("target_entity_public_id", b.Id), ("report_id", 20), ("location", $"Social/{message}"));
        var page = Open("reports");
        foreach (var said in new[] { ">سلام\nحرف زشت<", ">سلام\nحرف زشت\nحرف زشت‌تر<" }) Assert.Contains(said, page, StringComparison.Ordinal);
    }
}
