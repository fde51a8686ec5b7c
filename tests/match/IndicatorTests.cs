namespace Tarnwick.Tests.Match;

public class IndicatorTests
{
    /// <summary>A commando who has fired leaves the list only after everybody has heard of a hit.</summary>
    [Fact]
    public void OnlyTheNatoLearnsWhichRolesHeCanGuess()
    {
        var table = new Table(4, change: static match => match with
        {
            SetupName = "GunSlinger",
            Deck = new DeckInformation(
                "میز", [CharacterNames.MafiaNato, CharacterNames.Gunslinger, CharacterNames.Commando, CharacterNames.Guardian], DeckInformationSettings.Create(), []).Write(),
        });
        table.JoinAll();
        var characters = table.Server.Scenes.Find<MasterWorkerCharacters>()!;
        table.Clock.Await(table.Server, characters.DealCharacters);
        table.Server.Run(() => characters.GetCharacterByRole(CharacterNames.Commando)!.FindWorker<WorkerAttribute>()!
            .DecreaseAttribute(AttributesData.ATTRIBUTE_AMO, 1));
        var told = new Dictionary<string, string[]>();
        foreach (var phone in table.Phones)
            phone.Process.Run(() => MasterBroadcast.SubscripBroadcast(this, (ReceiveListIndicatorEvent list) => { told[phone.Id] = list.IndicatorList; }));

        void Ask()
        {
            foreach (var phone in table.Phones)
                phone.Send(CommandNames.RequestForIndicatorList, new("ControllerId", phone.Id), new("IndicatorName", "Mafia Nato"));
            table.Clock.Run(1);
        }

        Ask();
        var (listener, list) = Assert.Single(told);
        Assert.Equal(characters.GetCharacterByRole(CharacterNames.MafiaNato)!.ControllerId, listener);
        Assert.Equal(["GunSlinger", "Commando", "Guardian"], list);

        table.Ask(new MasterJobSniperSuccessShot(Table.Id(1)));
        Ask();
        Assert.Equal(["GunSlinger", "Guardian"], told[listener]);
        Assert.Empty(table.Errors);
    }
}
