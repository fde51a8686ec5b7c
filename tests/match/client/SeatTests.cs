using System.Numerics;

namespace Tarnwick.Tests.Match.Client;

public class SeatTests
{
    sealed class Sitter : EntityObject;

    static readonly Vector3 center = new(1, 2, 0);

    /// <summary>A player's marks stand on the side of the table's centre, the report button on the other.</summary>
    [Theory]
    [InlineData(0, 2, true)]
    [InlineData(2, 2, false)]
    [InlineData(1, 2, false)]
    [InlineData(1, 0, false)]
    public void MarksAndButtonsStandBesideThePlayer(float x, float y, bool centreIsRight)
    {
        var clock = new HandClock();
        var phone = new GameProcess("phone");
        clock.Add(phone);
        SceneObject vote = new("vote"), challenge = new("challenge"), report = new("report");
        var places = new PlayerContentPlaces
        {
            mounts = [new("VoteCounterPoint", vote), new("ChallengePoint", challenge), new("ReportPlayer", report)],
        };
        var sitter = new Sitter();
        _ = new SceneObject { Components = [sitter, places], Children = [vote, challenge, report] };
        phone.Do(() =>
        {
            MasterJobManager.Init();
            MasterJobManager.SubscriptJob(this, (MasterJobGetSpawnPoint job) =>
                new MasterJobGetSpawnPointCallback(null, job.GroupName == "Center" ? center : new(x, y, 0), default));
            sitter.Setup("id", 1, "name", "", [new("PointTag", "Players_2"), new("Number", 1), new("Position", new Vector3(x, y, 0))]);
        });
        clock.Await(phone, places.Init);
        clock.Await(phone, places.Init);

        var side = centreIsRight ? 1 : -1;
        Assert.Equal((new Vector3(.6f * side, .35f, 0), new Vector3(.6f * side, .25f, 0), new Vector3(-.55f * side, .5f, 0)),
            (vote.Position, challenge.Position, report.Position));
        Assert.Equal((vote, null), (places.GetPlace("VoteCounterPoint"), places.GetPlace("Hat")));

        phone.Do(() => sitter.CustomDataHandler.Add("Position", new Vector3(centreIsRight ? 9 : -9, 2, 0)));
        Assert.Equal(-.6f * side, vote.Position.X);
        Assert.Equal(.6f * side, challenge.Position.X);
    }
}
