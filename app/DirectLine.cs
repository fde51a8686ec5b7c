using System.Net;

namespace Tarnwick.App;

/// <summary>
/// The system's proxy for everything but the services. Many players have one from a program that leads them abroad: it can't reach this machine or a friend's
/// network, and matches go past it anyway.
/// </summary>
/// <param name="host">Address of the services, as in requests to them.</param>
sealed class DirectLine(string host, IWebProxy system) : IWebProxy
{
    public ICredentials? Credentials { get => system.Credentials; set => system.Credentials = value; }

    public bool IsBypassed(Uri to) => to.Host.Equals(host, StringComparison.OrdinalIgnoreCase) || system.IsBypassed(to);

    public Uri? GetProxy(Uri to) => IsBypassed(to) ? null : system.GetProxy(to);
}
