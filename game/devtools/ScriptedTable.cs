using System.Diagnostics;
using Tarnwick.Lobby;
using Tarnwick.Match.Net.Origin;
using Tarnwick.Scenes;

namespace Tarnwick.Devtools;

/// <summary>The phones of the scripted guests at a local table, on a thread of their own so that the person's phone is not kept waiting.</summary>
public sealed class ScriptedTable
{
    volatile bool ends;

    /// <summary>Seats the guests that the blackboard names, if any, at the match server whose address stands there too.</summary>
    public static void Seat(CustomDynamicDataHandler known)
    {
        var guests = ScriptedPlayer.Read(known);
        if (guests.Length == 0) return;
        CustomDynamicData[] address =
            [.. known.data.Where(static entry => entry.key is "Ip" or "Port" or "MatchId" or "SetupId" or "MatchType").Select(static entry => new CustomDynamicData(entry.key, entry.value))];
        var table = new ScriptedTable();
        GameProcess.Current.Use(table);
        new Thread(() => table.Play(guests, address)) { IsBackground = true, Name = "Scripted guests" }.Start();
    }

    /// <summary>The guests that sit at this phone's table go home.</summary>
    public static void Leave()
    {
        if (GameProcess.Current.Has<ScriptedTable>(out var table)) table.ends = true;
    }

    void Play(ScriptedPlayer[] guests, CustomDynamicData[] address)
    {
        var clock = new HandClock();
        var people = new AssetBundle(Content.Root).People;
        var phones = guests.Select(guest => Open(guest, address, people.FirstOrDefault(person => person.displayName == guest.DisplayName))).ToArray();
        foreach (var phone in phones) clock.Add(phone);
        for (var watch = Stopwatch.StartNew(); !ends; Thread.Sleep(15)) clock.Run(watch.Elapsed.TotalSeconds - clock.Time);
        foreach (var phone in phones) phone.Run(phone.Scenes.Close);
    }

    static GameProcess Open(ScriptedPlayer guest, CustomDynamicData[] address, OutfitCustom? person)
    {
        var process = new GameProcess(guest.DisplayName) { FramesASecond = 15 };
        process.Log.Written.Add(static entry => { if (entry.Kind == LogKind.Error) ConsoleLog.Print(entry); });
        process.Run(() =>
        {
            process.The<Preferences>().Set("DeviceId", guest.DeviceId);
            process.Scenes.Kept.Add(new SceneObject("Blackboard")
            {
                Components =
                [
                    new PublicData
                    {
                        dataHandler = new(
                        [
                            .. address, new("IsServer", false), new("UniqId", guest.UniqId), new("DisplayName", guest.DisplayName),
                            new("CharacterCustomJson", person?.ToJson()),
                        ]),
                    },
                    new ScriptedGuest(),
                ],
            });
            MatchScene.Define(process.Scenes);
            process.Scenes.Load(MatchScene.Name).Detach(process.Name);
        });
        return process;
    }
}
