using System.Net;
using System.Runtime.CompilerServices;

namespace Tarnwick.Tests;

/// <summary>All that tests ask lies on this machine, to which the developer's proxy may know no way.</summary>
static class OwnMachine
{
    [ModuleInitializer]
    internal static void PassTheProxy() => HttpClient.DefaultProxy = new WebProxy();
}
