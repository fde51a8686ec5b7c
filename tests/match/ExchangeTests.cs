using System.Globalization;
using static Tarnwick.Backend.CharacterNames;

namespace Tarnwick.Tests.Match;

/// <summary>
/// Plays the same match twice, with two players' roles exchanged. Everybody except these two and the Mafia must be sent exactly the same data in the same
/// second: any difference could tell him their roles.
/// </summary>
public class ExchangeTests
{
    /// <summary>Each role once.</summary>
    static readonly CharacterNames[] classic = [Dun, Detective, Doctor, Citizen, MafiaSimple, Sniper, Armored, MafiaNegotiator, Reporter,
        Hybird_Citizen_SimpleCitizen];

    /// <summary>For «چهارسو».</summary>
    static readonly CharacterNames[] scripted = [Hybird_Mafia_Godfather, Hybird_Mafia_Silencer, Hybird_Citizen_Detective, Hybird_Citizen_Doctor,
        Hybird_Independent_Joker, .. Enumerable.Repeat(Hybird_Citizen_SimpleCitizen, 5)];

    /// <summary>What each role does at night, and in which turn. The sniper's shot is left out, because everybody sees its result at dawn.</summary>
    static readonly Dictionary<CharacterNames, (string Turn, string Action)> deeds = new()
    {
        [Dun] = ("NightTurn_Mafia", "Mafia Shot"),
        [MafiaSimple] = ("NightTurn_Mafia", "Mafia Shot Target"),
        [MafiaNegotiator] = ("NightTurn_Mafia", "Mafia Shot Target"),
        [Detective] = ("NightTurn_Citizen", "Inquiry"),
        [Doctor] = ("NightTurn_Citizen", "Doctor Health"),
        [Reporter] = ("NightTurn_Citizen", "Report"),
        [Hybird_Mafia_Godfather] = ("Night", "Ability-Shot"),
        [Hybird_Mafia_Silencer] = ("Night", "Ability-Silence"),
        [Hybird_Citizen_Doctor] = ("Night", "Ability-Heal"),
    };

    [Theory]
    [InlineData(Dun, Citizen)]
    [InlineData(MafiaSimple, Doctor)]
    [InlineData(Detective, Sniper)]
    [InlineData(Hybird_Mafia_Godfather, Hybird_Independent_Joker)]
    [InlineData(Hybird_Mafia_Silencer, Hybird_Citizen_Doctor)]
    public void NoMessageRevealsTheRolesOfOthers(CharacterNames one, CharacterNames other)
    {
        var deck = scripted.Contains(one) ? scripted : classic;
        var before = new Evening([one, other], deck);
        var after = new Evening([one, other], [.. deck.Select(role => role == one ? other : role == other ? one : role)]);
        Assert.Equal(before.Concerned, after.Concerned);
        Assert.NotEqual(before.RoleOf(before.Concerned[0]), after.RoleOf(before.Concerned[0]));

        string[] witnesses = [.. before.Outsiders.Intersect(after.Outsiders)];
        Assert.InRange(witnesses.Length, 5, 7);
        foreach (var witness in witnesses)
        {
            var (told, toldAfter) = (before.Told[witness], after.Told[witness]);
            var same = told.Zip(toldAfter).TakeWhile(static pair => pair.First == pair.Second).Count();
            Assert.True(same == told.Count && same == toldAfter.Count,
                $"{witness} is told\n{string.Join('\n', told.Skip(same).Take(3))}\nor\n{string.Join('\n', toldAfter.Skip(same).Take(3))}");
            Assert.True(same > 500);
        }
        Assert.Empty(before.Errors.Concat(after.Errors));
    }

    /// <summary>A match in which public actions depend on seats, and secret ones on roles. Nobody targets the two players.</summary>
    sealed class Evening
    {
        readonly Table table;
        readonly List<string> others;
        int days;

        public Evening(CharacterNames[] concerned, CharacterNames[] roles)
        {
            var settings = DeckInformationSettings.Create() with { SpeakTime = 8, NighPhaseTime = 6 };
            var setup = roles.Contains(Hybird_Mafia_Godfather) ? "Hybird" : "Classic";
            table = new(roles.Length, seed: 30,
                match => match with { SetupName = setup, Deck = (new DeckInformation("", roles, settings, []) { Pace = .2f }).Write() }, plays: true);
            // One additional message would shift all later random delays.
            table.Network.Jitter = 0;
            foreach (var phone in table.Phones)
            {
                phone.Process.FramesASecond = 15;
                Told[phone.Id] = [];
            }
            table.Network.Sent.Add(Note);
            table.Server.Run(Direct);
            table.JoinAll();
            Assert.True(table.Clock.Until(() => days > 0, 300));
            Concerned = [.. table.Phones.Select(static phone => phone.Id).Where(id => concerned.Contains(RoleOf(id)))];
            others = [.. table.Phones.Select(static phone => phone.Id).Except(Concerned)];
            Assert.True(table.Clock.Until(() => days == 3, 1200));
        }

        public string[] Concerned { get; }
        public Dictionary<string, List<string>> Told { get; } = [];
        public List<string> Errors => table.Errors;
        public IEnumerable<string> Outsiders => others.Where(id => Role(id).Character.team != TeamNames.Mafia);

        public CharacterNames RoleOf(string id) => Role(id).Character.characterName;

        EntityBaseCharacter Role(string id) => table.Server.Scenes.Find<MasterWorkerCharacters>()!.GetCharacterByUniqueId(id)!;
        Player Seat(string id) => table.Server.Scenes.Find<MasterWorkerPlayers>()!.GetPlayerByUniqId(id)!;
        Phone Of(string id) => table.Phones.First(phone => phone.Id == id);

        void Note(Datagram sent)
        {
            if (sent.From != table.Server) return;
            foreach (var message in SentMessages.Read(sent.Bytes))
            {
                // The deck is public and sent in the order in which it was made.
                if (message is MessageSyncDeck) continue;
                // Abilities and the like get new ids in each match.
                var told = SentMessages.Leaves(message).Where(static leaf => !Guid.TryParse($"{leaf}", out _));
                Told[sent.To.Name].Add(string.Create(CultureInfo.InvariantCulture,
                    $"{table.Clock.Time:0.0} {message.GetType().Name} {string.Join(' ', told)}"));
            }
        }

        void Direct()
        {
            MasterBroadcast.SubscripBroadcast(this, (ActiveSpeakingHudsEvent huds) =>
            {
                if (huds.NextButton) Of(huds.ControllerId).Send(CommandNames.GoNextPlayer);
            });
            MasterBroadcast.SubscripBroadcast(this, (StatusQueryStartEvent _) =>
            {
                foreach (var phone in table.Phones) phone.Send(CommandNames.StatusQueryVote, new CustomDynamicData("ControllerId", phone.Id));
            });
            MasterBroadcast.SubscripBroadcast(this, (TurnSpeakPlayerStartEvent turn) =>
            {
                // Each player once asks for a challenge, from the speaker before him.
                var asker = table.Phones[(table.Phones.FindIndex(phone => phone.Id == turn.ControllerId) + 1) % table.Phones.Count];
                asker.Send(CommandNames.ChallengeRequest, new("EntityId", Seat(asker.Id).EntityId), new("ControllerId", asker.Id));
            });
            MasterBroadcast.SubscripBroadcast(this, (StartVotingForSpecificPlayerEvent vote) =>
            {
                if (vote.ControllerId != Victim) return;
                foreach (var phone in table.Phones) phone.Send(CommandNames.PlayerAddVote, new CustomDynamicData("EntityId", Seat(phone.Id).EntityId));
            });
            MasterBroadcast.SubscripBroadcast(this, (StateMachineStateChangedEvent told) =>
            {
                if (told.To.Name is "StartDay" or "Talk") days++;
                if (days == 0) return;
                // A returning player is told everything again, and the others hear that he is back.
                if (told.To.Name is "Speaking" or "Talk") table.Phones[days * 3 % table.Phones.Count].Join();
                if (told.To.Name is "FirstVoting" or "StartNight" or "EndNight" or "Vote" or "Dawn") Of(Concerned[days % 2]).Join();
                foreach (var phone in table.Phones)
                    if (deeds.TryGetValue(RoleOf(phone.Id), out var deed) && deed.Turn == told.To.Name) Act(phone, deed.Action);
            });
        }

        void Act(Phone phone, string deed)
        {
            if (deed.StartsWith("Ability", StringComparison.Ordinal))
                phone.Send(CommandNames.UseAbility, new("Ability-Id", deed), new("Command", "Use"), new("Target-Id", others[^1]));
            else
                phone.Send(CommandNames.AddAction, new("ActionName", deed), new("ExecutorEntityId", Role(phone.Id).EntityId),
                    new("TargetEntityId", Seat(others[^1]).EntityId), new("SubActionName", ""));
        }

        /// <summary>The player who is voted out today.</summary>
        string Victim => others[days];
    }
}
