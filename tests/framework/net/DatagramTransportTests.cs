namespace Tarnwick.Tests.Framework;

/// <summary>Further rules for networks on which each side must notice by itself that the other is silent.</summary>
public abstract class DatagramTransportTests : TransportTests
{
    [Fact]
    public void AnUnansweredConnectionEndsAndCanBeTriedAgain()
    {
        var (server, phone) = (Start("server"), Start("phone"));
        var began = Clock.Time;
        Assert.False(Answer(phone.Connect(Port)));
        Assert.InRange(Clock.Time - began, 5.4, 6);
        Assert.Equal(["disconnected"], phone.Events);

        var patient = phone.Connect(Port);
        Assert.False(Until(() => patient.IsCompleted, 2));
        Assert.True(server.Listen(Port));
        Assert.True(Answer(patient));

        phone.Disconnect();
        var given = phone.Connect(Port + 1);
        phone.Disconnect();
        Assert.False(Answer(given, 0.5));
    }

    [Fact]
    public void ACrashedPhoneIsNoticedAndItsIdIsReused()
    {
        var (server, phone) = Connected();
        Assert.False(Until(() => server.Events.Count > 1, 6));
        var began = Clock.Time;
        phone.Process.Quit();
        Assert.True(Until(() => server.Events.Count > 1, 6));
        Assert.InRange(Clock.Time - began, 4, 5.2);
        Assert.True(Answer(Start("next").Connect(Port)));
        Assert.Equal(["0 came", "0 went", "0 came"], server.Events);
    }

    [Fact]
    public void APatientConnectionOutlastsAServerThatHangs()
    {
        var (server, phone) = (Start("server"), Start("phone"));
        server.Transport.IsPatient = phone.Transport.IsPatient = true;
        Assert.True(server.Listen(Port));
        Assert.True(Answer(phone.Connect(Port)));
        Clock.Remove(server.Process);
        Until(static () => false, 4);
        phone.Send(new Ask { Text = "once" });
        Until(static () => false, 4);
        Clock.Add(server.Process);
        Assert.False(Until(() => server.Events.Count > 1 || phone.Events.Count > 1, 2));
        Assert.Equal(["0: once"], server.Heard);

        phone.Process.Quit();
        Assert.True(Until(() => server.Events is [_, "0 went"], 11));
    }

    [Fact]
    public void ADisconnectedPhoneIsNotHeardButCanReconnect()
    {
        var (server, phone) = Connected();
        phone.Send(new Ask { Text = "before" });
        Assert.True(Until(() => server.Heard.Count == 1));
        phone.Send(new Ask { Text = "lost" });
        phone.Disconnect();
        Assert.True(Until(() => server.Events is [_, "0 went"] && phone.Events is [_, "disconnected"]));
        Assert.Equal(["0: before"], server.Heard);

        Assert.True(Answer(phone.Connect(Port)));
        Assert.Equal([0], phone.Transport.GetClients());
        var id = Assert.Single(server.Transport.GetClients());
        server.Disconnect(id);
        Assert.Empty(server.Transport.GetClients());
        Assert.True(Until(() => server.Events is [.., var last] && last == $"{id} went" && phone.Events is [_, _, _, "disconnected"]));
        server.Disconnect(id);
        server.Send(new Tell { Text = "to nobody" }, id);
        Assert.False(Until(() => phone.Heard.Count > 0, 0.2));
        Assert.Empty(server.Log);
    }
}
