namespace Tarnwick.Tests.Match;

public class RequestTests
{
    /// <summary>Others could learn from it who has which ability.</summary>
    [Fact]
    public void ARequestAndItsAnswerAreSentOnlyToTheirAudience()
    {
        var (table, heard) = (new Table(3), new List<string>());
        table.JoinAll();
        foreach (var phone in table.Phones)
            phone.Process.Run(() =>
            {
                MasterBroadcast.SubscripBroadcast(this, (SetPlayerRequestEvent told) =>
                {
                    heard.Add($"{phone.Id} {told.Request?.RequestType} {told.Request?.Handler.Text("PopupName")}");
                });
                MasterBroadcast.SubscripBroadcast(this, (AcceptRequestEvent told) => { heard.Add($"{phone.Id} accepted {told.ControllerId}"); });
            });

        var asking = table.Clock.Await(table.Server, () => MasterJobManager.DoJob(new MasterJobGetPlayer(Table.Id(1)))).Player!;
        table.Clock.Await(table.Server, () => MasterJobManager.DoJob(new MasterJobSetPlayerRequest(
            asking.EntityId, PlayerRequestsData.PLAYER_REQUEST_DUAL, Table.Id(1), Table.Id(2),
            new(SyncTargetType.Player, [Table.Id(1), Table.Id(2)]), [new("PopupName", "PopupRequestDual")])));
        foreach (var phone in table.Phones.AsEnumerable().Reverse())
        {
            phone.Send(CommandNames.AcceptPlayerRequest,
                new("EntityId", asking.EntityId), new("ControllerId", Table.Id(1)), new("RequestAcceptor", phone.Id));
            table.Clock.Run(1);
        }

        Assert.Equal(
            ["player-1 Popup PopupRequestDual", "player-1 accepted player-1", "player-2 Popup PopupRequestDual", "player-2 accepted player-1"],
            heard.Order(StringComparer.Ordinal));
        Assert.Empty(table.Errors);
    }
}
