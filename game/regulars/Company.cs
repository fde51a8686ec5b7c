using System.Diagnostics;

namespace Tarnwick.Regulars;

/// <summary>
/// The regulars in one match, each with a phone without a screen. They go on playing when people leave, and leave when all people have closed the result.
/// </summary>
/// <param name="match">Names the ports of its server.</param>
/// <param name="make">Creates the process of a phone.</param>
public sealed class Company(MatchData match, Regular[] regulars, Func<string, GameProcess> make) : IDisposable, IOwner
{
    /// <summary>Seconds that they wait for somebody to play with.</summary>
    const double LongestWait = 90;

    /// <summary>
    /// Most seconds to go on at once. If the program stood still for a while, they don't catch up: they would wait in vain for the server's answers, and leave.
    /// </summary>
    const double LongestStep = 1;

    readonly Faces faces = new();
    bool isAlone = true, hadPeople, isOver;
    volatile bool isSentAway;

    public GameProcess[] Phones { get; private set; } = [];

    public bool IsDone => isSentAway || isAlone && (isOver || !hadPeople && Phones[0].Time > LongestWait);

    /// <summary>Seats the regulars at a match, on a thread of their own so that they hold up nobody else.</summary>
    public static Company Seat(MatchData match, Regular[] regulars)
    {
        var company = new Company(match, regulars, CreateTalker);
        new Thread(company.Play) { IsBackground = true, Name = "Regulars" }.Start();
        return company;
    }

    static GameProcess CreateTalker(string name)
    {
        var process = new GameProcess(name);
        process.Run(() => process.Use<Microphone>(new SyntheticMicrophone(Murmur.Of(name))));
        return process;
    }

    /// <summary>Has the regulars leave.</summary>
    public void Dispose() => isSentAway = true;

    bool IOwner.IsDestroyed => isSentAway;

    public void Sit()
    {
        var people = new AssetBundle(Content.Root).People;
        Phones = [.. regulars.Select(regular => Open(regular, people.FirstOrDefault(person => person.displayName == regular.DisplayName)))];
    }

    public void Leave()
    {
        foreach (var phone in Phones) phone.Run(phone.Scenes.Close);
    }

    void Play()
    {
        Sit();
        var clock = new HandClock();
        foreach (var phone in Phones) clock.Add(phone);
        for (var watch = Stopwatch.StartNew(); !IsDone; Thread.Sleep(15))
        {
            var passed = watch.Elapsed.TotalSeconds;
            watch.Restart();
            clock.Run(Math.Min(passed, LongestStep));
        }
        Leave();
    }

    GameProcess Open(Regular regular, OutfitCustom? outfit)
    {
        var process = make(regular.DisplayName);
        process.FramesASecond = 15;
        process.Log.Written.Add(static entry => { if (entry.Kind == LogKind.Error) ConsoleLog.Print(entry); });
        process.Run(() =>
        {
            MasterBroadcast.SubscripBroadcast(this, (DisconnectedPlayersChangedEvent told) =>
            {
                isAlone = !told.DisconnectedPlayers.Any(player => player.Connected && regulars.All(regular => regular.UniqId != player.UniqId));
                hadPeople |= !isAlone;
            });
            MasterBroadcast.SubscripBroadcast(this, (PostGameProcessEvent _) => { isOver = true; });
            MasterBroadcast.SubscripBroadcast(this, (EventGameOverHyBirdSynced _) => { isOver = true; });
            process.Scenes.Kept.Add(new SceneObject("Regular") { Components = [new RegularPlayer { Faces = faces }] });
        });
        SeatedPhone.Sit(process, match, regular.UniqId, regular.DisplayName, regular.DeviceId,
            new CustomDynamicData(PublicDataKeys.CharacterCustomJson, outfit?.ToJson()));
        return process;
    }
}
