using System.Text;

namespace Tarnwick.Tests.Framework;

public class PushRegistrationTests
{
    [Theory]
    [InlineData("Done", 200, 1, "GSM Everythings Done Now")]
    [InlineData("done", 200, 1, "GSM Upload Feild")]
    [InlineData("", 500, 10, "Can't Upload GCM RegID")]
    public void APushRegistrationIsSentToTheServiceOrGivenUp(string reply, int status, int requests, string said)
    {
        using var server = new WebServer { Reply = Encoding.UTF8.GetBytes(reply), Status = status };
        var (clock, phone, log) = (new HandClock(), new GameProcess("phone"), new List<string>());
        clock.Add(phone);
        phone.Log.Written.Add(entry => log.Add(entry.Text));
        phone.Do(() => phone.Scenes.Kept.Add(new SceneObject("Push")
        {
            Components = [new TivFCM { Settings = new(new(server.Root), "salt"), RegID = "a&b", UserID = "u 1", DoSendRegID = true }],
        }));
        clock.Run(20);
        Assert.Equal([said], log);
        Assert.Equal(requests, server.Requests.Count);
        Assert.StartsWith($"/?RegID=a%26b&UserID=u%201&Hash={TivFCM.Md5Sum("a&bu 1salt")}&UserKey=", server.Requests[0].Path);
    }
}
