using System.Globalization;
using System.Text;
using Tarnwick.App;
using Tarnwick.Devtools;
using Tarnwick.Engine;
using Tarnwick.Scenes;
using Tarnwick.Services;

if (args is [] || args is ["--balancer", var host] && NetworkSettings.Read(host) is not null) PlayersConsole.Close();
// By default, Windows prints question marks in place of Persian letters.
Console.OutputEncoding = new UTF8Encoding(false);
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
        ["--help"] => Help(),
        ["--balancer"] => Refuse("\"--balancer\" needs an address like HOST:PORT."),
        ["--balancer", var text] => Refuse($"\"{text}\" is no address like HOST:PORT."),
        ["--services", "--port", var text] => Refuse($"\"{text}\" is no port."),
        _ => Refuse($"\"{string.Join(' ', args)}\" is no command."),
    };
}
catch (NoWindowException e)
{
    Console.Error.WriteLine(e.Message);
    MessageBox.Show($"پنجره‌ی بازی باز نشد.\n{e.Message}");
    return 1;
}
catch (HeldFileException e)
{
    Console.Error.WriteLine(e.Message);
    MessageBox.Show("برنامه‌ی دیگری فایل‌های بازی را نگه داشته است. آن را ببند و دوباره بیا.");
    return 1;
}

static int Refuse(string why)
{
    Console.Error.WriteLine($"{why} All commands: tarnwick --help");
    return 2;
}

static int Help()
{
    Console.WriteLine("""
        Play (the key M mutes the game's own sounds, not voices)
          tarnwick                         play with computer players
          tarnwick --balancer HOST:PORT    play with friends, at the address that their host gives you. If your network
                                           blocks UDP: ws://HOST:PORT or wss://HOST:PORT, if the host allows web sockets

        Host games for friends
          tarnwick --services [--port PORT]
                                           run only the services, on port 9500 and the following ones, or on others. They
                                           print what a host needs to know. Environment variables change more:
            TARNWICK_HOST_KEY              key for the host's page, at least 16 characters; by default a new one at each start
            TARNWICK_MATCHES               most matches at the same time: 20 by default; each needs about 30 MB of memory
            TARNWICK_WATCHERS              players who may watch any match, by their friend codes: A,B
            TARNWICK_WEB_SOCKETS           1 also lets players join whose network blocks UDP
            TARNWICK_CERTIFICATE           JSON file that names the certificate for web sockets: {"path": "…",
                                           "password": "…"}. Friends whose system doesn't trust it set the same variable
            TARNWICK_ENCODER               program that compresses recordings of reported players to OGG, with the arguments
                                           of oggenc: "-b KBIT --resample RATE FILE.wav"
            TARNWICK_GATEWAY, TARNWICK_MERCHANT
                                           address of a gateway for payments with real money, and your merchant id there.
                                           Phones read theirs from content/market.json
            TARNWICK_GOOGLE                how players prove their Google accounts, as five values separated by blanks:
                                           sign-in page, address that exchanges its codes, client id, client secret,
                                           address of your GoogleAuth.php

        Develop
          tarnwick --gallery               show every widget in its states
          tarnwick --workshop              try out content and code: outfits, requests, lines, popups, scripts
          tarnwick --bench                 measure how fast and how smoothly everything is shown on this machine
          tarnwick --bench-server          measure what a match server costs, compared with an empty process
          tarnwick --bench-regulars SETUP MATCHES [SEATS]
                                           count how matches between computer players end, with ten players each or as
                                           many as you say; SETUP is a name in content/setups
          tarnwick --bench-voice           measure what it costs when all players speak at once, and when a phone listens
          tarnwick --bench-sockets         measure what web sockets cost a match server, compared with UDP
          tarnwick --bench-social          measure what a thousand players cost who are online at once
          tarnwick --bench-floods          measure what players notice when strangers flood their match or the services
          tarnwick --sounds FOLDER         generate the game's sounds again, which are in content/sounds
          tarnwick --videos FOLDER         draw the videos again that explain roles, which are in content/videos
          tarnwick --items FILE            add the items of the content to a store's catalogue, as CSV
          tarnwick --duplicates FOLDER [--rename] [--here] [--names PATTERN] [--repeated NUMBER]
                                           list names that at least ten files of the folder share, or as many as you say;
                                           --rename numbers them, --here leaves out subfolders
          tarnwick {...}                   run the server of one match, described as JSON. Environment variables:
            TARNWICK_WATCHMAN_PASS         password with which a phone joins as moderator, sent as its device id
            TARNWICK_BY_HAND               1 lets moderators stop the match before its next state (key H), start that state
                                           (N), let the match go on by itself (G) and pause it (P)
        """);
    return 0;
}
