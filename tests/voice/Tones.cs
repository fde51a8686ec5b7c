using System.Globalization;
using Tarnwick.Tests.Match;
using Tarnwick.Voice;

namespace Tarnwick.Tests.Voice;

/// <summary>Gives each phone at a table a tone as its voice, and finds out who hears whom.</summary>
sealed class Tones(Table table)
{
    static int Number(Phone phone) => int.Parse(phone.Id.Split('-')[1], CultureInfo.InvariantCulture);

    // Multiples of 50 Hz have whole waves in each frame; others would cancel themselves out where a frame is missing.
    static int Hertz(Phone phone) => 300 + 150 * Number(phone);

    /// <summary>Lets everybody speak at once, and returns who hears whom: "1 to 2 3, 4 to 1".</summary>
    public string Hear()
    {
        var plugged = table.Phones.ConvertAll(static phone => Plug(phone.Process, Hertz(phone)));
        // Earlier sounds fade, and the noise filters adapt.
        Listen(.7);
        var heard = Listen(.4);
        foreach (var unplug in plugged) unplug();
        return string.Join(", ",
            from speaker in table.Phones
            let listeners = table.Phones.Where(phone => Loudness(heard[phone], Hertz(speaker)) > .03).Select(Number).ToArray()
            where listeners.Length > 0
            select $"{Number(speaker)} to {string.Join(' ', listeners)}");
    }

    /// <summary>Plugs a microphone in. It is unplugged after each test, because recording all the time would take longer than the match.</summary>
    static Action Plug(GameProcess phone, int hertz)
    {
        const int Silence = VoiceCodec.Rate * 3 / 10;
        var none = phone.The<Microphone>();
        phone.Do(() =>
        {
            phone.Use<Microphone>(new SyntheticMicrophone(
                [.. Enumerable.Range(0, VoiceCodec.Rate * 2).Select(i => i < Silence ? 0 : .2f * MathF.Sin(MathF.Tau * i * hertz / VoiceCodec.Rate))]));
            none.Added.Raise();
        });
        return () => phone.Do(() =>
        {
            phone.The<Microphone>().Stop();
            phone.Use(none);
        });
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
