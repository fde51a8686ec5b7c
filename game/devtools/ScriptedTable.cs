using System.Diagnostics;

namespace Tarnwick.Devtools;

/// <summary>
/// The scripted guests at a player's table. They sit down when he goes there. When he is back in the lobby they leave too, unless others play
/// on with them. Their phones run on a thread of their own, so that his is not kept waiting.
/// </summary>
public sealed class ScriptedTable : Component
{
    /// <summary>What the guests need to know to find their seats.</summary>
    static readonly string[] address =
        [PublicDataKeys.Ip, PublicDataKeys.Port, PublicDataKeys.VoicePort, PublicDataKeys.MatchId, PublicDataKeys.SetupId, PublicDataKeys.MatchType];

    Evening? evening;

    protected override void OnCreated()
    {
        MasterBroadcast.SubscripBroadcast(this, (LoadMatchEvent _) => Seat(PublicData.Instance.dataHandler));
        Process.Scenes.Opened.Add(scene =>
        {
            if (scene.Name == LobbyScene.Name) Leave();
        });
    }

    protected override void OnDestroyed()
    {
        MasterBroadcast.RemoveListeners(this);
        Leave();
    }

    /// <summary>Seats the guests that the blackboard names, if any, at the match server whose address stands there too.</summary>
    void Seat(CustomDynamicDataHandler known)
    {
        Leave();
        var guests = ScriptedPlayer.Read(known);
        ScriptedPlayer.Forget(known);
        if (guests.Length == 0) return;
        evening = new(guests, ScriptedPlayer.AreForOne(known),
            [.. known.data.Where(static entry => address.Contains(entry.key)).Select(static entry => new CustomDynamicData(entry.key, entry.value))]);
    }

    void Leave()
    {
        evening?.Leave();
        evening = null;
    }

    /// <summary>One match of the guests.</summary>
    sealed class Evening
    {
        /// <summary>Seconds after which no match can still go on.</summary>
        const double Longest = 3 * 3600;

        readonly bool isForOne;
        readonly Faces faces = new();
        volatile bool isLeft, isOver;

        public Evening(ScriptedPlayer[] guests, bool isForOne, CustomDynamicData[] address)
        {
            this.isForOne = isForOne;
            new Thread(() => Play(guests, address)) { IsBackground = true, Name = "Scripted guests" }.Start();
        }

        bool Ends => isLeft && (isForOne || isOver);

        /// <summary>The player whose phone this is has gone.</summary>
        public void Leave() => isLeft = true;

        void Play(ScriptedPlayer[] guests, CustomDynamicData[] address)
        {
            var clock = new HandClock();
            var people = new AssetBundle(Content.Root).People;
            var phones = guests.Select(guest => Open(guest, address, people.FirstOrDefault(person => person.displayName == guest.DisplayName))).ToArray();
            foreach (var phone in phones) clock.Add(phone);
            for (var watch = Stopwatch.StartNew(); !Ends && clock.Time < Longest; Thread.Sleep(15)) clock.Run(watch.Elapsed.TotalSeconds - clock.Time);
            foreach (var phone in phones) phone.Run(phone.Scenes.Close);
        }

        GameProcess Open(ScriptedPlayer guest, CustomDynamicData[] address, OutfitCustom? person)
        {
            var process = new GameProcess(guest.DisplayName) { FramesASecond = 15 };
            process.Log.Written.Add(static entry => { if (entry.Kind == LogKind.Error) ConsoleLog.Print(entry); });
            process.Run(() =>
            {
                MasterBroadcast.SubscripBroadcast(this, (PostGameProcessEvent _) => { isOver = true; });
                MasterBroadcast.SubscripBroadcast(this, (EventGameOverHyBirdSynced _) => { isOver = true; });
                process.Use<Microphone>(new SyntheticMicrophone(Murmur.Of(guest.DisplayName)));
                process.Scenes.Kept.Add(new SceneObject("Guest") { Components = [new ScriptedGuest { Faces = faces }] });
            });
            SeatedPhone.Sit(process, guest.UniqId, guest.DisplayName, guest.DeviceId, [.. address, new("CharacterCustomJson", person?.ToJson())]);
            return process;
        }
    }
}
