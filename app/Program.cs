using Tarnwick.App;

return args switch
{
    [['{', ..], ..] => MatchServerProgram.Run(string.Concat(args)),
    [] => PhoneProgram.Run("Gallery"),
    ["--gallery"] => PhoneProgram.Run("Gallery"),
    _ => Usage(),
};

static int Usage()
{
    Console.Error.WriteLine("""
        tarnwick               play
        tarnwick --gallery     every widget in its states
        tarnwick {...}         the server of one match, as its description says
        """);
    return 2;
}
