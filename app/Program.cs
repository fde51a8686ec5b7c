using Tarnwick.App;
using Tarnwick.Devtools;
using Tarnwick.Scenes;

return args switch
{
    [['{', ..], ..] => MatchServerProgram.Run(string.Concat(args)),
    [] => PhoneProgram.Run(GalleryScene.Name),
    ["--gallery"] => PhoneProgram.Run(GalleryScene.Name),
    ["--bench"] => Bench.Run(),
    _ => Usage(),
};

static int Usage()
{
    Console.Error.WriteLine("""
        tarnwick               play
        tarnwick --gallery     every widget in its states
        tarnwick --bench       how fast it is on this machine
        tarnwick {...}         the server of one match, as its description says
        """);
    return 2;
}
