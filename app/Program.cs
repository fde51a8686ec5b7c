using System.Globalization;
using Tarnwick.App;
using Tarnwick.Devtools;
using Tarnwick.Engine;
using Tarnwick.Scenes;
using Tarnwick.Services;
using Tarnwick.Services.Api;

try
{
    return args switch
    {
        [['{', ..], ..] => MatchServerProgram.Run(string.Concat(args)),
        [] => ServicesProgram.RunBeside(static (balancer, shown) => PhoneProgram.Run(LoginScene.Name, balancer, shown)),
        ["--balancer", var address] when NetworkSettings.Read(address) is var (balancer, network) => PhoneProgram.Run(LoginScene.Name, balancer, network: network),
        ["--services"] => ServicesProgram.Run(ServicePorts.Usual),
        ["--services", "--port", var text] when NetworkSettings.Port(text) is { } port => ServicesProgram.Run(port),
        ["--gallery"] => PhoneProgram.Run(GalleryScene.Name),
        ["--workshop"] => ServicesProgram.RunBeside(static (balancer, shown) => PhoneProgram.Run(WorkshopScene.Name, balancer, shown)),
        ["--bench"] => Bench.Run(),
        ["--bench-server"] => MatchServerBench.Run(),
        ["--bench-regulars", var setup, var matches] when int.TryParse(matches, CultureInfo.InvariantCulture, out var count) => RegularsBench.Run(setup, count),
        ["--bench-regulars", var setup, var matches, var players] when int.TryParse(matches, CultureInfo.InvariantCulture, out var count)
            && int.TryParse(players, CultureInfo.InvariantCulture, out var seats) => RegularsBench.Run(setup, count, seats),
        ["--bench-voice"] => VoiceBench.Run(),
        ["--bench-sockets"] => VoiceBench.CompareNetworks(),
        ["--bench-social"] => SocialBench.Run(),
        ["--bench-floods"] => FloodBench.Run(),
        [SocialBench.Argument] => SocialBench.Serve(),
        [VoiceBench.Argument, var match] => VoiceBench.Serve(match, NetworkSettings.Open),
        ["--items", var file] => ExportCsvFileForItems.Run(file),
        ["--duplicates", var folder, .. var options] => CheckDuplicateFilesName.Run(folder, options),
        ["--sounds", var folder] => SoundStudio.Run(folder),
        ["--videos", var folder] => VideoStudio.Run(folder),
        [Flood.Argument, var port, var strangers] => Flood.Run(port, strangers),
        [BareServer.Argument, var port] => BareServer.Run(port),
        [PhoneAtMatch.Argument, var match, var id] => PhoneAtMatch.Run(match, id),
        _ => Usage(),
    };
}
catch (NoWindowException e)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}

static int Usage()
{
    Console.Error.WriteLine("""
        tarnwick                               play
        tarnwick --balancer HOST:PORT          play with those who use the same services; where no UDP gets through, with
                                               ws://HOST:PORT or wss://HOST:PORT if the host opens web sockets. Where the
                                               system doesn't know the host's certificate, TARNWICK_CERTIFICATE names it
        tarnwick --services [--port PORT]      only the services, for several players: on port 9500 and those after it, or on others
                                               TARNWICK_ENCODER names a program that makes OGG files of recorded voices,
                                               TARNWICK_WATCHERS the players who may watch any match, by their codes: A,B,
                                               TARNWICK_MATCHES how many matches may run at once (20, of some 60 MB each),
                                               TARNWICK_GATEWAY and TARNWICK_MERCHANT where real money is paid, and the
                                               house's name there; phones read theirs in content/market.json
                                               TARNWICK_GOOGLE where players prove their Google accounts, as five words: the page
                                               on which they do it, the address that exchanges its code, the house's client id
                                               and secret there, and the address of the house's own GoogleAuth.php,
                                               TARNWICK_WEB_SOCKETS=1 lets friends play too whose network lets no UDP through;
                                               each port for UDP has one for web sockets above it,
                                               TARNWICK_CERTIFICATE a file that names the certificate for all web sockets, also
                                               those on which players hear of each other: {"path": "…", "password": "…"}
                                               TARNWICK_HOST_KEY the key, of 16 letters or more, to the page on which you
                                               read and answer letters; without it each start prints a new one
        tarnwick --gallery                     every widget in its states
        tarnwick --workshop                    what content and code are made with: a tailor, requests, lines, checks, a yard
        tarnwick --bench                       how fast it is on this machine
        tarnwick --bench-server                what a match server costs beside a bare process
        tarnwick --bench-regulars SETUP N [SEATS]
                                               how N matches end that only regulars play, ten at a table or as many as you say
        tarnwick --bench-voice                 what it costs when all speak at once, and when a phone listens
        tarnwick --bench-sockets               what web sockets cost a match server beside UDP
        tarnwick --bench-social                what a thousand players cost who are here at once, and how fast they read each other
        tarnwick --bench-floods                what players notice of strangers who flood their match or the services
        tarnwick --sounds FOLDER               writes the game's sounds anew
        tarnwick --videos FOLDER               draws the moving pictures anew that explain roles
        tarnwick --items FILE                  adds the items of the content to a store's catalogue, as CSV
        tarnwick --duplicates FOLDER [--rename] [--here] [--names PATTERN] [--repeated NUMBER]
                                               files below it that share a name, and gives them numbers if told to
        tarnwick {...}                         the server of one match, as its description says; whoever sends the word in
                                               TARNWICK_WATCHMAN_PASS as his device id moderates it,
                                               and with TARNWICK_BY_HAND=1 also holds it before its next state (key H),
                                               sends it on to that (N) and lets it go (G)
        """);
    return 2;
}
