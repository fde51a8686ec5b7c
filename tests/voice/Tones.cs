using System.Globalization;
using Tarnwick.Tests.Match;
using Tarnwick.Voice;

namespace Tarnwick.Tests.Voice;

/// <summary>Gives each phone at a table a tone for its voice, and finds out who hears whose.</summary>
sealed class Tones
{
    readonly Table table;
    readonly Dictionary<string, float[]> voices = [];

    public Tones(Table table)
    {
        this.table = table;
        foreach (var phone in table.Phones) Give(phone);
    }

    /// <summary>Lets also a phone that has taken another's place speak with its voice.</summary>
    public void Give(Phone phone) => phone.Process.Do(() =>
        phone.Process.Use<Microphone>(new SyntheticMicrophone(voices[phone.Id] = new float[VoiceCodec.Rate])));

    static int Number(Phone phone) => int.Parse(phone.Id.Split('-')[1], CultureInfo.InvariantCulture);

    // Of other tones no whole number of waves would fit into a frame, and where one is missing they would cancel themselves.
    static int Hertz(Phone phone) => 300 + 150 * Number(phone);

    /// <summary>Lets all speak at once, and tells who hears whom: "1 to 2 3, 4 to 1".</summary>
    public string Hear()
    {
        foreach (var phone in table.Phones)
            for (var i = 0; i < VoiceCodec.Rate; i++) voices[phone.Id][i] = .2f * MathF.Sin(MathF.Tau * i * Hertz(phone) / VoiceCodec.Rate);
        // What was on its way fades.
        Listen(.4);
        var heard = Listen(.4);
        foreach (var voice in voices.Values) Array.Clear(voice);
        return string.Join(", ",
            from speaker in table.Phones
            let listeners = table.Phones.Where(phone => Loudness(heard[phone], Hertz(speaker)) > .03).Select(Number).ToArray()
            where listeners.Length > 0
            select $"{Number(speaker)} to {string.Join(' ', listeners)}");
    }

    Dictionary<Phone, float[]> Listen(double seconds)
    {
        var heard = table.Phones.ToDictionary(static phone => phone, static _ => new List<float>());
        var block = new float[Sound.Rate / 50 * 2];
        for (var end = table.Clock.Time + seconds; table.Clock.Time < end; table.Clock.Run(.02))
            foreach (var (phone, samples) in heard)
            {
                phone.Process.The<Sound>().Mix(block);
                samples.AddRange(block);
            }
        return heard.ToDictionary(static pair => pair.Key, static pair => Speech.Mono(pair.Value));
    }

    public static double Loudness(float[] samples, double hertz)
    {
        double sine = 0, cosine = 0;
        for (var i = 0; i < samples.Length; i++)
        {
            var (s, c) = Math.SinCos(Math.Tau * i * hertz / VoiceCodec.Rate);
            (sine, cosine) = (sine + samples[i] * s, cosine + samples[i] * c);
        }
        return Math.Sqrt(sine * sine + cosine * cosine) / samples.Length;
    }
}
