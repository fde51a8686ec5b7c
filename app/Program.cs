using Tarnwick.App;
using Tarnwick.Devtools;
using Tarnwick.Engine;
using Tarnwick.Scenes;

try
{
    return args switch
    {
        [['{', ..], ..] => MatchServerProgram.Run(string.Concat(args)),
        [] => PhoneProgram.Run(GalleryScene.Name),
        ["--gallery"] => PhoneProgram.Run(GalleryScene.Name),
        ["--bench"] => Bench.Run(),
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
        tarnwick               play
        tarnwick --gallery     every widget in its states
        tarnwick --bench       how fast it is on this machine
        tarnwick {...}         the server of one match, as its description says
        """);
    return 2;
}
