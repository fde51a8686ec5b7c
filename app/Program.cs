using System.Globalization;
using System.Net;
using Tarnwick.App;
using Tarnwick.Match.Net.Origin;
using Tarnwick.Services;

return args switch
{
    [['{', ..], ..] => MatchServerProgram.Run(string.Concat(args)),
    [] => ServicesProgram.RunBeside(static balancer => PhoneProgram.Run("Gallery", balancer)),
    ["--balancer", var address] when Address(address) is { } balancer => PhoneProgram.Run("Gallery", balancer),
    ["--services"] => ServicesProgram.Run(MatchServerPrograms.FreePort()),
    ["--services", "--port", var text] when Port(text) is { } port => ServicesProgram.Run(port),
    ["--gallery"] => PhoneProgram.Run("Gallery"),
    _ => Usage(),
};

static int? Port(string text) =>
    int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var port) && port is > 0 and <= IPEndPoint.MaxPort
        ? port
        : null;

static OriginAddress? Address(string text) =>
    text.Split(':') is [{ Length: > 0 } host, var end] && Port(end) is { } port ? new(host, port) : null;

static int Usage()
{
    Console.Error.WriteLine("""
        tarnwick                               play
        tarnwick --balancer HOST:PORT          play with those who use the same services
        tarnwick --services [--port PORT]      only the services, for several players
        tarnwick --gallery                     every widget in its states
        tarnwick {...}                         the server of one match, as its description says
        """);
    return 2;
}
