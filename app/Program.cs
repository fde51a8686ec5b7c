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
        ["--balancer", var address] when NetworkSettings.Read(address) is var (balancer, network) =>
            PhoneProgram.Run(LoginScene.Name, balancer, network: network),
        ["--services"] => ServicesProgram.Run(ServicePorts.Default),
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
        ["--help"] => Help(Console.Out, 0),
        _ => Help(Console.Error, 2),
    };
}
catch (NoWindowException e)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}

static int Help(TextWriter console, int exitCode)
{
    console.WriteLine("""
        Play; the key M silences the sounds
          tarnwick                         play with the regulars of the house
          tarnwick --balancer HOST:PORT    play with friends, at the address that their host tells you. Where no UDP gets
                                           through: ws://HOST:PORT or wss://HOST:PORT, if the host opens web sockets

        Host, for friends
          tarnwick --services [--port PORT]
                                           only the services, on port 9500 and those after it, or on others. They print
                                           all that a host needs. More can be set in the environment:
            TARNWICK_HOST_KEY              key to the host's page, of 16 letters or more; else each start prints a new one
            TARNWICK_MATCHES               how many matches can run at once: 20, of some 30 MB each
            TARNWICK_WATCHERS              players who may watch any match, by the codes with which they invite others: A,B
            TARNWICK_WEB_SOCKETS           1 lets friends play whose network lets no UDP through
            TARNWICK_CERTIFICATE           file that names the certificate for all web sockets: {"path": "…",
                                           "password": "…"}. Friends whose system doesn't know it set the same
            TARNWICK_ENCODER               program that makes small OGG files of the voices of reported players, and takes
                                           "-b KBIT --resample RATE FILE.wav", as oggenc does
            TARNWICK_GATEWAY, TARNWICK_MERCHANT
                                           address where real money is paid, and the house's name there. Phones read theirs
                                           in content/market.json
            TARNWICK_GOOGLE                where players prove their Google accounts, as five words: the page on which they
                                           do it, the address that exchanges its code, the house's client id and secret
                                           there, and the address of the house's own GoogleAuth.php

        Develop
          tarnwick --gallery               every widget in its states
          tarnwick --workshop              try what content and code are made of: outfits, requests, lines, popups, scripts
          tarnwick --bench                 how soon and how smoothly everything is seen on this machine
          tarnwick --bench-server          what a match server costs beside a bare process
          tarnwick --bench-regulars SETUP MATCHES [SEATS]
                                           how matches end that only regulars play, ten at a table or as many as you
                                           say; SETUP is a name in content/setups
          tarnwick --bench-voice           what it costs when all speak at once, and when a phone listens
          tarnwick --bench-sockets         what web sockets cost a match server beside UDP
          tarnwick --bench-social          what a thousand players cost who are here at once
          tarnwick --bench-floods          what players notice of strangers who flood their match or the services
          tarnwick --sounds FOLDER         make the game's sounds anew, which lie in content/sounds
          tarnwick --videos FOLDER         draw the moving pictures anew that explain roles, which lie in content/videos
          tarnwick --items FILE            add the items of the content to a store's catalogue, as CSV
          tarnwick --duplicates FOLDER [--rename] [--here] [--names PATTERN] [--repeated NUMBER]
                                           names that at least ten files of the folder share, or as many as you say;
                                           --rename numbers them, --here leaves out the folders below
          tarnwick {...}                   the server of one match, as its description says. In the environment:
            TARNWICK_WATCHMAN_PASS         whoever sends this word as his device id moderates the match
            TARNWICK_BY_HAND               1 lets him hold it before its next state (key H), send it on (N), let it go (G) and pause it (P)
        """);
    return exitCode;
}
