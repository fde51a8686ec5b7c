using System.Globalization;
using Tarnwick.Regulars;

namespace Tarnwick.Tests.Match;

public class PaceTests(ITestOutputHelper output)
{
    const int Seats = 10;

    /// <summary>
    /// The person at the table. He speaks for as long as he may, and shoots if he is in the Mafia. Records how long he has nothing to do and nothing to decide.
    /// </summary>
    sealed class Person
    {
        readonly GameProcess process;
        double last;
        bool isOut, mayChallenge;

        public Person(Phone phone)
        {
            process = phone.Process;
            process.Run(() =>
            {
                Hear<CharacterCreatedEvent>(static _ => true);
                Hear<ActiveChallengeRequestEvent>(told => mayChallenge = told is { Active: true, NumberOfLegalChallenge: > 0 });
                Hear<TurnSpeakPlayerStartEvent>(told => mayChallenge || told.ControllerId == phone.Id);
                Hear<TurnSpeakPlayerEndEvent>(told => told.ControllerId == phone.Id);
                Hear<SetPlayerRequestEvent>(told => told.Request?.RequestAcceptor == phone.Id);
                Hear<StartVotingForSpecificPlayerEvent>(told => told.ControllerId != phone.Id);
                Hear<StatusQueryStartEvent>(static _ => true);
                // The last three players can talk freely.
                Hear<CommunicationActionActivationEvent>(static told => told.CommunicationActionActivation);
                Hear<ChangePlayerAbilityActivation>(told => told.Activation && told.ControllerId == phone.Id);
                MasterBroadcast.SubscripBroadcast(this, (PlayerDeadEvent dead) => { isOut |= dead.ControllerID == phone.Id; });
                MasterBroadcast.SubscripBroadcast(this, (ChangePlayerAbilityActivation may) =>
                {
                    if (may.Activation && may.ControllerId == phone.Id)
                        foreach (var shot in (string[])[ActionsData.MAFIA_SHOT_ACTION_NAME, ActionsData.MAFIA_SHOT_TARGET_ACTION_NAME])
                            phone.Send(CommandNames.ActionSelect, new CustomDynamicData("ActionName", shot));
                });
                MasterBroadcast.SubscripBroadcast(this, async (ActionSelectEvent may) =>
                {
                    var living = (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(false))).Players;
                    var target = living.LastOrDefault(player => player.ConnectionId != phone.Id && !may.IgnoreList.Contains(player.ConnectionId));
                    if (may.CanExecute && target is not null)
                        phone.Send(CommandNames.AddAction, new("ActionName", may.ActionName), new("TargetEntityId", target.EntityId), new("SubActionName", ""));
                });
            });
        }

        public double LongestWait { get; private set; }

        void Hear<T>(Func<T, bool> concernsHim) where T : IMasterWorkerArgs => MasterBroadcast.SubscripBroadcast(this, (T told) =>
        {
            if (isOut || !concernsHim(told)) return;
            if (last > 0) LongestWait = Math.Max(LongestWait, process.Time - last);
            last = process.Time;
        });
    }

    [Theory]
    [InlineData("Classic", 9, 13, 18)]
    [InlineData("Hybird", 6, 13, 18)]
    public void AMatchWithNineRegularsIsShortWithoutLongWaits(string setup, double shortest, double longest, double most)
    {
        var content = new GameProcess("content");
        var deck = "";
        content.Do(() => deck = DataFile.Read<DeckInformation[]>($"decks/{setup}")!
            .First(static deck => deck.Roles.Length == Seats).WithTimesOf(DataFile.Read<DeckInformation[]>("decks/Local")!.Single()).Write());
        var ends = new List<double>();
        output.WriteLine("seed  first vote, min  end, min  days  longest wait, s");
        for (var seed = 1; seed <= 6; seed++)
        {
            var table = new Table(Seats, seed, match => match with { SetupName = setup, Deck = deck }, plays: true);
            var (vote, days, over) = (0d, 0, false);
            var faces = new Faces();
            foreach (var phone in table.Phones) phone.Process.FramesASecond = 15;
            foreach (var phone in table.Phones.Skip(1))
                phone.Process.Run(() => phone.Process.Scenes.Kept.Add(new SceneObject("Guest") { Components = [new RegularPlayer { Faces = faces }] }));
            var person = new Person(table.Phones[0]);
            table.Server.Run(() =>
            {
                MasterBroadcast.SubscripBroadcast(this, (StartVotingEvent _) => { vote = vote > 0 ? vote : table.Clock.Time; });
                MasterBroadcast.SubscripBroadcast(this, (StateMachineStateChangedEvent told) =>
                {
                    if (told.To.Name is "StartDay" or "Dawn") days++;
                });
            });
            table.Phones[0].Process.Run(() =>
            {
                MasterBroadcast.SubscripBroadcast(this, (PostGameProcessEvent _) => { over = true; });
                MasterBroadcast.SubscripBroadcast(this, (EventGameOverHyBirdSynced _) => { over = true; });
            });
            table.JoinAll();
            Assert.True(table.Clock.Until(() => over, 3600));
            output.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"{seed,4} {vote / 60,16:0.0} {table.Clock.Time / 60,9:0.0} {days,5} {person.LongestWait,16:0}"));
            Assert.InRange(vote, 60, 200);
            Assert.InRange(person.LongestWait, 10, 60);
            ends.Add(table.Clock.Time / 60);
        }
        Assert.InRange(ends.Average(), shortest, longest);
        Assert.InRange(ends.Max(), shortest + 1, most);
    }
}
