namespace Tarnwick.Tests.Engine;

public class DeviceTests
{
    sealed class Phone : Device
    {
        public List<string> Opened { get; } = [];

        protected override bool Open(Uri link)
        {
            Opened.Add(link.AbsoluteUri);
            return true;
        }
    }

    [Fact]
    public void OnlyWebAndMailLinksAreOpened() => new GameProcess("phone").Do(() =>
    {
        var phone = new Phone();
        string[] good = ["https://example.org/a?b=c", "http://example.org/", "mailto:help@example.org"];
        string[] bad = ["", "example.org", "file:///etc/passwd", "javascript:alert(1)", "/bin/sh", "intent://x#Intent;end", "--help"];
        Assert.All(good, link => Assert.True(phone.OpenLink(link)));
        Assert.All(bad, link => Assert.False(phone.OpenLink(link)));
        Assert.Equal(good, phone.Opened);
    });
}
