using Tarnwick.Services;

namespace Tarnwick.Tests.Services;

public class PortTests
{
    /// <summary>Match servers start slowly, so another host on the same machine must see before that their ports are taken.</summary>
    [Fact]
    public void TwoHostsOnOneMachineGiveTheirMatchesDifferentPorts()
    {
        var first = Ports.Take();
        var seen = new List<int>();
        ServicePorts[] hosts = [new(first) { Taken = seen.Add }, new(first)];
        int[] given = [.. Enumerable.Range(0, 6).Select(i => hosts[i % 2].TakeForMatch())];
        try
        {
            Assert.Equal(6, given.Distinct().Count());
            Assert.Equal(given.Where(static (_, i) => i % 2 == 0), seen);
            hosts[0].Return(given[0]);
            Assert.Equal(given[0], hosts[1].TakeForMatch());
        }
        finally
        {
            foreach (var host in hosts)
                foreach (var port in given) host.Return(port);
        }
    }
}
