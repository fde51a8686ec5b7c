namespace Tarnwick.Devtools;

/// <summary>Creates the game's sounds in content/sounds, from this code alone. Each run creates the same files.</summary>
public static class SoundStudio
{
    // Loudness in decibels. Speech has about -20, so all sounds are softer, most of all those heard while somebody speaks.
    const double Quiet = -38, Soft = -33, Clear = -28, Full = -25;

    // Notes of the scales in cents. Persian music has some that lie between Western semitones.
    static readonly int[] mahur = [0, 200, 400, 500, 700, 900, 1100], shur = [0, 150, 300, 500, 700, 800, 1000],
        chahargah = [0, 140, 400, 500, 700, 840, 1100];

    static readonly Dictionary<string, Func<float[]>> sounds = new()
    {
        ["Press"] = static () => Record(.09, Quiet, static take => take.Drum(0, 620, rings: .06)),
        // Steps in soft shoes on a carpet.
        [nameof(MatchSound.Steps)] = static () => Record(1.05, Quiet, static take =>
        {
            for (var step = 0; step < 4; step++) take.Drum(step * .25, step % 2 == 0 ? 92 : 84, .8, .07);
        }),
        [nameof(MatchSound.LastSeconds)] = static () => Record(.16, Quiet, static take =>
        {
            take.Drum(0, 430, .5, .08);
            take.Glass(0, 1750, .25, .12);
        }),
        [nameof(MatchSound.VoteOpened)] = static () => Record(.8, Soft, static take =>
        {
            take.Glass(0, 1480, .7);
            take.Glass(.11, 1976);
        }),
        [nameof(MatchSound.VoteCounted)] = static () => Record(.9, Soft, static take =>
        {
            take.Drum(0, 390, .5, .12);
            take.Drum(.12, 390, .6, .12);
            take.Drum(.24, 165, 1, .4);
            take.Glass(.24, 1318, .35);
        }),
        [nameof(MatchSound.Challenge)] = static () => Record(.7, Soft, static take =>
        {
            take.Setar(0, Note(shur, 4), .8);
            take.Setar(.08, Note(shur, 4), .6);
            take.Setar(.17, Note(shur, 8));
        }),
        [nameof(MatchSound.Night)] = static () => Record(2.1, Clear, static take =>
        {
            take.Drum(0, 120, .7, .6);
            for (var step = 0; step < 5; step++) take.Santur(.05 + step * .19, Note(shur, 4 - step), 1 - step * .1, 2.2);
            take.Santur(1.0, Note(shur, -7), .9, 2.4);
        }),
        [nameof(MatchSound.Day)] = static () => Record(1.5, Clear, static take =>
        {
            var at = 0.0;
            foreach (var step in new[] { 0, 2, 4, 7 }) take.Santur((at += .13) - .13, Note(mahur, step), .7 + step * .04);
            take.Glass(.55, 2349, .3);
            take.Glass(.67, 1760, .2);
        }),
        [nameof(MatchSound.Death)] = static () => Record(2, Clear, static take =>
        {
            take.Drum(0, 104, .8, .8);
            take.Rings(.01, .5);
            take.Setar(.32, Note(shur, 1) / 2, .9, 1.6);
            take.Setar(.74, Note(shur, 0) / 2, .9, 2.2);
        }),
        [nameof(MatchSound.MyTurn)] = static () => Record(1, Full, static take =>
        {
            take.Santur(0, Note(mahur, 4), .7);
            take.Santur(.1, Note(mahur, 7), .8);
            take.Santur(.22, Note(mahur, 9));
        }),
        // A card is laid on the table and turned over: cheerful for a citizen, secretive for the Mafia.
        [nameof(MatchSound.CitizenDealt)] = static () => Record(1.8, Clear, static take =>
        {
            take.Drum(0, 300, .5, .07);
            take.Drum(.7, 390, .6, .09);
            var at = .75;
            foreach (var step in new[] { 0, 4, 7 }) take.Santur((at += .12) - .12, Note(mahur, step), .7 + step * .03);
        }),
        [nameof(MatchSound.MafiaDealt)] = static () => Record(2, Clear, static take =>
        {
            take.Drum(0, 300, .5, .07);
            take.Drum(.7, 104, .9, .5);
            take.Setar(.78, Note(chahargah, 1) / 2, .9, 1.4);
            take.Setar(.98, Note(chahargah, 0) / 2, 1, 2);
        }),
        [nameof(MatchSound.CityWins)] = static () => Record(2.1, Full, static take =>
        {
            Beat(take, 165, 0, .3, .6, .75, .9);
            var at = 0.0;
            foreach (var step in new[] { 0, 2, 4, 2, 4, 7 }) take.Santur((at += .15) - .15, Note(mahur, step), .8);
            // A tremolo on the last note.
            for (var blow = 0; blow < 9; blow++) take.Santur(.9 + blow * .07, Note(mahur, blow % 2 == 0 ? 9 : 7), .75 - blow * .05);
        }),
        [nameof(MatchSound.MafiaWins)] = static () => Record(2.3, Full, static take =>
        {
            Beat(take, 98, 0, .45, .9, 1.2);
            var at = 0.0;
            foreach (var step in new[] { 4, 3, 2, 1, 2, 1 }) take.Santur((at += .15) - .15, Note(chahargah, step) / 2, .9, 1.8);
            take.Santur(1.2, Note(chahargah, 0) / 2, 1, 2.4);
            take.Santur(1.2, Note(chahargah, 0), .5, 2.4);
        }),
        [nameof(MatchSound.IndependentWins)] = static () => Record(1.8, Full, static take =>
        {
            var at = 0.0;
            foreach (var step in new[] { 0, 3, 4, 5, 4 }) take.Setar((at += .16) - .16, Note(chahargah, step), .8, 1.2);
            take.Setar(.86, Note(chahargah, 7), 1, 2);
            take.Glass(.86, 2349, .15);
        }),
        // Repeated for as long as the night lasts.
        ["Crickets"] = static () => Record(6, Quiet, static take =>
        {
            for (var chirp = 0; chirp < 5; chirp++) take.Cricket(.15 + chirp * 1.1, 4300, 1);
            for (var chirp = 0; chirp < 3; chirp++) take.Cricket(.6 + chirp * 1.7, 3900, .45);
        }),
        // An evening in the tea-house, repeated: somebody plays in the corner, and sometimes a spoon touches a glass.
        ["Lobby"] = static () => Record(15.6, Quiet, static take =>
        {
            const double beat = .42;
            int?[] melody =
            [
                0, null, 2, 3, 4, null, null, 3, 2, null, 3, 2, 1, null, null, null,
                2, null, 3, 4, 5, null, 4, 3, 4, null, 2, 1, 0, null, null, null,
            ];
            foreach (var (at, step) in melody.Index())
                if (step is { } note) take.Santur(.05 + at * beat, Note(shur, note), .55 + at % 4 * .04, 2);
            foreach (var (bar, step) in new[] { 0, 4, 3, 1, 2, 3, 4, 0 }.Index())
            {
                take.Setar(.05 + bar * 4 * beat, Note(shur, step) / 2, .8, 2);
                take.Setar(.05 + (bar * 4 + 2) * beat, Note(shur, step + 4) / 2, .4, 1.4);
            }
            take.Glass(6.1, 2349, .12);
            take.Glass(12.9, 1976, .1);
        }),
    };

    public static IEnumerable<string> Names => sounds.Keys;

    public static byte[] Make(string name) => Wav.Write(sounds[name](), Take.Rate);

    /// <summary>Writes all sounds into a folder.</summary>
    public static int Run(string folder)
    {
        Directory.CreateDirectory(folder);
        foreach (var name in Names) File.WriteAllBytes(Path.Combine(folder, name + ".wav"), Make(name));
        return 0;
    }

    static float[] Record(double seconds, double loudness, Action<Take> play)
    {
        var take = new Take(seconds, seed: 1);
        play(take);
        return take.Finish(loudness);
    }

    /// <summary>The frequency of a scale's note, counted from d'.</summary>
    static double Note(int[] scale, int step)
    {
        var octave = (int)Math.Floor(step / 7.0);
        return 293.66 * Math.Pow(2, octave + scale[step - octave * 7] / 1200.0);
    }

    static void Beat(Take take, double pitch, params double[] times)
    {
        foreach (var at in times) take.Drum(at, pitch, .6, .4);
        take.Rings(times[^1], .3);
    }
}
