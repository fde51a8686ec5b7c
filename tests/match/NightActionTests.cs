using Tarnwick.Look;
using static Tarnwick.Backend.CharacterNames;

namespace Tarnwick.Tests.Match;

/// <summary>What roles choose at night, and what everybody finds in the morning.</summary>
public class NightActionTests
{
    static readonly Dictionary<string, CharacterNames[]> decks = new()
    {
        ["Classic"] = [Dun, MafiaNegotiator, MafiaSimple, Detective, Doctor, Sniper, Armored, Reporter, Citizen],
        ["GunSlinger"] = [Dun, HostageTaker, MafiaNato, Doctor, Guardian, Commando, Armored, Gunslinger, Citizen],
    };

    /// <summary>Each choice: action, actor, target; for a guess also the guessed role.</summary>
    [Theory]
    [InlineData("Classic", "")]
    [InlineData("Classic", "Citizen", "Mafia Shot, Dun, Citizen")]
    [InlineData("Classic", "", "Mafia Shot, Dun, Citizen", "Doctor Health, Doctor, Citizen")]
    [InlineData("Classic", "", "Mafia Shot, Dun, Armored")]
    [InlineData("Classic", "Reporter", "Mafia Shot, Dun, Reporter", "Mafia Shot Target, MafiaSimple, Citizen")]
    [InlineData("Classic", "Sniper", "Snipe, Sniper, Armored", "Doctor Health, Doctor, Sniper")]
    [InlineData("Classic", "", "Snipe, Sniper, Dun")]
    [InlineData("Classic", "MafiaSimple", "Snipe, Sniper, MafiaSimple")]
    [InlineData("GunSlinger", "Citizen", "Mafia Shot, Dun, Citizen", "Mafia Hostage, HostageTaker, Doctor", "Doctor Health, Doctor, Citizen")]
    [InlineData("GunSlinger", "", "Mafia Shot, Dun, Citizen", "Mafia Hostage, HostageTaker, Doctor", "Guardian Guard, Guardian, Doctor",
        "Doctor Health, Doctor, Citizen")]
    // Who chooses first doesn't matter.
    [InlineData("Classic", "", "Doctor Health, Doctor, MafiaSimple", "Snipe, Sniper, MafiaSimple")]
    [InlineData("GunSlinger", "MafiaNato", "Mafia Shot, Dun, Commando", "CommandoShot, Commando, MafiaNato")]
    [InlineData("GunSlinger", "Commando", "Mafia Shot, Dun, Commando", "CommandoShot, Commando, Citizen", "Doctor Health, Doctor, Commando")]
    [InlineData("GunSlinger", "Doctor", "Mafia Nato, MafiaNato, Doctor, Doctor", "Doctor Health, Doctor, Doctor")]
    [InlineData("GunSlinger", "", "Mafia Nato, MafiaNato, Doctor, Citizen")]
    [InlineData("GunSlinger", "", "Mafia Nato, MafiaNato, Citizen, Citizen")]
    [InlineData("GunSlinger", "Citizen", "Mafia Nato, MafiaNato, Doctor, Doctor", "Mafia Shot, Dun, Citizen")]
    public void NightActionsDecideWhoDies(string setup, string gone, params string[] choices)
    {
        var night = new Night(setup, decks[setup]);

        night.Play(choices);

        Assert.Equal(gone, string.Join(' ', night.Gone));
        Assert.Empty(night.Table.Errors);
    }

    [Theory]
    [InlineData(Citizen, true)]
    [InlineData(Armored, true)]
    [InlineData(Doctor, false)]
    public void ANegotiatedPlayerChangesSidesAndTheReporterFindsHim(CharacterNames asked, bool joins)
    {
        var night = new Night("Classic", decks["Classic"]);
        var player = night.Phone(asked).Id;

        // The Mafia can only negotiate after it has lost a member, so the sniper shoots one first.
        night.Play("Snipe, Sniper, MafiaSimple", $"Mafia Negotiate, MafiaNegotiator, {asked}");
        Assert.Equal(asked, night.RoleOf(player));
        night.Play($"Mafia Negotiate, MafiaNegotiator, {asked}", $"Report, Reporter, {asked}");

        Assert.Equal([MafiaSimple], night.Gone);
        Assert.Equal(joins ? Negotiated : asked, night.RoleOf(player));
        Assert.Equal([joins ? StatusEffectsData.Report_SUCCESS : StatusEffectsData.Report_FAILED], night.Seen(night.Phone(Reporter)));
        Assert.Empty(night.Table.Errors);
    }

    /// <summary>Also the second one of a match takes the place of the Mafia's shot, and of another negotiation in the same night.</summary>
    [Fact]
    public void TheMafiaNegotiatesOrShoots()
    {
        var night = new Night("Classic",
            [Dun, MafiaNegotiator, MafiaNegotiator, MafiaSimple, Doctor, Sniper, Citizen, Citizen, Citizen, Armored, Reporter, Detective]);
        var first = night.Table.Phones.First(phone => night.RoleOf(phone.Id) == MafiaNegotiator);
        var (citizen, armoured) = (night.Phone(Citizen).Id, night.Phone(Armored).Id);
        night.Play("Snipe, Sniper, MafiaSimple");
        night.Reach("NightTurn_Mafia");
        night.Choose("Mafia Negotiate, MafiaNegotiator, Citizen", first);
        night.Choose("Mafia Negotiate, MafiaNegotiator, Armored");
        night.Reach("StartDay");
        Assert.Equal((Negotiated, Armored), (night.RoleOf(citizen), night.RoleOf(armoured)));

        night.Reach("NightTurn_Mafia");
        night.Choose("Mafia Shot Target, MafiaNegotiator, Reporter", first);
        night.Choose("Mafia Negotiate, MafiaNegotiator, Armored");
        night.Reach("StartDay");
        Assert.Equal(Negotiated, night.RoleOf(armoured));
        Assert.Equal([MafiaSimple], night.Gone);
        Assert.Empty(night.Table.Errors);
    }

    /// <summary>The reporter's turn comes only if the Mafia has negotiated.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ADeckCanLetPlayersRefuseANegotiation(bool accepts)
    {
        var night = new Night("Classic", decks["Classic"], asks: true);
        var citizen = night.Phone(Citizen);
        var offers = new List<IPlayerRequest>();
        foreach (var phone in night.Table.Phones)
            phone.Process.Run(() =>
                MasterBroadcast.SubscripBroadcast(this, (SetPlayerRequestEvent told) => { if (told.Request is { } offer) offers.Add(offer); }));
        night.Play("Snipe, Sniper, MafiaSimple");

        night.Reach("NightTurn_Mafia");
        night.Choose("Mafia Negotiate, MafiaNegotiator, Citizen");
        night.Reach("NightTurn_Citizen");
        night.Table.Clock.Run(1);
        var offer = Assert.Single(offers);
        Assert.Equal((citizen.Id, citizen.Id), (offer.RequestMakerControllerId, offer.RequestAcceptor));
        void Answer() => citizen.Send(CommandNames.AcceptPlayerRequest,
            new("EntityId", offer.RequestTargetEntityId), new("ControllerId", citizen.Id), new("RequestAcceptor", citizen.Id));
        if (accepts) Answer();
        night.Table.Clock.Run(1);
        Assert.Equal(accepts, night.Table.Ask(new MasterJobGetInGameData(InGameDataData.NEGOTIATED)).Value is not null);

        // By day an answer is too late.
        night.Reach("StartDay");
        Answer();
        night.Table.Clock.Run(1);
        Assert.Equal(accepts ? Negotiated : Citizen, night.RoleOf(citizen.Id));
        Assert.Empty(night.Table.Errors);
    }

    /// <summary>Nor does his phone learn who asked him.</summary>
    [Fact]
    public void AReturningPlayerIsNotAskedAgainForANegotiationThatHeAccepted()
    {
        var night = new Night("Classic", decks["Classic"], asks: true);
        var (table, id) = (night.Table, night.Phone(Citizen).Id);
        night.Play("Snipe, Sniper, MafiaSimple");
        night.Reach("NightTurn_Mafia");
        night.Choose("Mafia Negotiate, MafiaNegotiator, Citizen");
        night.Reach("NightTurn_Citizen");
        table.Clock.Run(1);
        night.Phone(Citizen).Send(CommandNames.AcceptPlayerRequest,
            new("EntityId", table.Ask(new MasterJobGetPlayer(id)).Player!.EntityId), new("RequestAcceptor", id));
        table.Clock.Run(1);

        var phone = table.Restart(table.Phones.FindIndex(phone => phone.Id == id));
        phone.Process.Use(Controls.Theme);
        phone.Process.Run(() => phone.Process.The<Screen>());
        var accepted = new List<string>();
        phone.Process.Run(() => MasterBroadcast.SubscripBroadcast(this, (AcceptRequestEvent told) => accepted.Add(told.ControllerId)));
        phone.Join();
        table.Clock.Run(4);
        Assert.Equal([id], accepted);
        Assert.DoesNotContain(phone.Process.Scenes.All<Label>(), static label => label.Text is "می‌پذیرم" or "مافیا تو را می‌خواهد!");
        Assert.Empty(table.Errors);
    }

    /// <summary>Otherwise he would think that his guess was wrong, or that the player can't be bought.</summary>
    [Theory]
    [InlineData("GunSlinger", MafiaNato, "Mafia Nato, MafiaNato, Doctor, Doctor")]
    [InlineData("Classic", MafiaNegotiator, "Mafia Negotiate, MafiaNegotiator, Armored")]
    public void WhoeverChoseInsteadOfTheShotLearnsThatTheMafiaShot(string setup, CharacterNames role, string choice)
    {
        var (night, told) = (new Night(setup, decks[setup]), new List<string>());
        foreach (var phone in night.Table.Phones)
            phone.Process.Run(() => MasterBroadcast.SubscripBroadcast(this, (CreateCustomPopupEvent popup) =>
            {
                if (popup.Info.Contains("حساب نشد", StringComparison.Ordinal)) told.Add(phone.Id);
            }));
        if (setup == "Classic") night.Play("Snipe, Sniper, MafiaSimple");
        night.Play(choice, "Mafia Shot, Dun, Citizen");
        Assert.Equal([night.Phone(role).Id], told);
        Assert.Empty(night.Table.Errors);
    }

    /// <summary>Combinations that only players' own decks have, over several nights.</summary>
    [Theory]
    [InlineData("Classic", "MafiaSimple, Doctor", "Dun MafiaSimple MafiaShotless Doctor Sniper Citizen Armored Reporter",
        "Snipe, Sniper, MafiaSimple", "Mafia Shotless Target, MafiaShotless, Doctor")]
    [InlineData("GunSlinger", "Doctor", "HostageTaker HostageTaker Doctor Guardian Citizen Armored", "Mafia Shot, HostageTaker, Doctor")]
    public void EveryMafiaRoleCanAttack(string setup, string gone, string deck, params string[] nights)
    {
        var night = new Night(setup, [.. deck.Split(' ').Select(Enum.Parse<CharacterNames>)]);
        foreach (var choice in nights) night.Play(choice);
        Assert.Equal(gone.Split(", ").Order(), night.Gone.Select(static role => $"{role}").Order());
        Assert.Empty(night.Table.Errors);
    }

    [Theory]
    [InlineData("Classic", Sniper)]
    [InlineData("GunSlinger", Commando)]
    public void PlayersWithTheSameRoleHaveSeparateBullets(string setup, CharacterNames shooter)
    {
        var night = new Night(setup, [Dun, MafiaSimple, shooter, shooter, Citizen, Doctor, Armored]);
        var shooters = night.Table.Phones.Where(phone => night.RoleOf(phone.Id) == shooter).Select(phone => phone.Id).ToArray();
        // One of them shoots at somebody who is immune to shots.
        if (shooter == Commando) night.Play("Mafia Shot, Dun, Commando", "CommandoShot, Commando, Dun");
        else night.Play("Snipe, Sniper, Dun");
        night.Reach("StartNight");
        night.Table.Clock.Run(1);
        Assert.Equal([0, 1], shooters.Select(id => night.Table.Ask(new MasterJobFindEntityCharacter(id)).Entity!
            .FindWorker<WorkerAttribute>()!.GetAttributeValue(AttributesData.ATTRIBUTE_AMO)).Order());
    }

    /// <summary>A moderator can call for day and night at any time.</summary>
    [Theory]
    [InlineData("Citizen", CommandNames.GoNight)]
    [InlineData("Citizen", CommandNames.GoDay, CommandNames.GoNight)]
    [InlineData("", CommandNames.GoDay)]
    public void AModeratorsNightKeepsWhatWasChosenAndHisDayEndsChoosing(string gone, params CommandNames[] orders)
    {
        var night = new Night("Classic", decks["Classic"], moderators: 1);
        night.Reach("NightTurn_Mafia");
        if (gone != "") night.Choose("Mafia Shot, Dun, Citizen");
        foreach (var order in orders)
        {
            night.Moderators[0].Send(order);
            night.Table.Clock.Run(1);
        }
        if (gone == "") night.Choose("Mafia Shot, Dun, Citizen");
        night.Reach("StartDay");
        Assert.Equal(gone, string.Join(' ', night.Gone));
        Assert.Empty(night.Table.Errors);
    }

    /// <summary>Fake guns end with the real ones.</summary>
    [Fact]
    public void EachGunslingerHasHisOwnGuns()
    {
        var night = new Night("GunSlinger", [Dun, MafiaSimple, Gunslinger, Gunslinger, Citizen, Doctor, Armored]);
        Phone[] givers = [.. night.Table.Phones.Where(phone => night.RoleOf(phone.Id) == Gunslinger).Reverse()];
        string Guns(Phone giver)
        {
            var attributes = night.Table.Ask(new MasterJobFindEntityCharacter(giver.Id)).Entity!.FindWorker<WorkerAttribute>()!;
            return $"{attributes.GetAttributeValue(AttributesData.ATTRIBUTE_AMO)} real, {attributes.GetAttributeValue(AttributesData.ATTRIBUTE_ENERGY)} fake";
        }
        night.Reach("NightTurn_Second");
        Assert.All(givers, giver => Assert.Equal("1 real, 2 fake", Guns(giver)));
        night.Choose("Gunslinger GiveRealGun, Gunslinger, Citizen", givers[0]);
        night.Choose("Gunslinger GiveFakeGun, Gunslinger, Doctor", givers[0]);
        night.Choose("Gunslinger GiveFakeGun, Gunslinger, Armored", givers[1]);
        Assert.Equal("1 real, 1 fake", Guns(givers[1]));
        night.Reach("Speaking");
        night.Choose("Cititzen Fake Gun Shot, Citizen, MafiaSimple");
        Assert.Equal([1, 0], givers.Select(giver => night.Table.Ask(new MasterJobGetPlayer(giver.Id)).Player!.Entity.FindWorker<WorkerScore>()!
            .GetScores().Count(static line => line.Name == ScoresData.SHOT_REAL_GUN_NAME)));
        night.Reach("NightTurn_Second");
        Assert.Equal("0 real, 0 fake", Guns(givers[0]));
        Assert.Equal("1 real, 2 fake", Guns(givers[1]));
        Assert.Empty(night.Table.Errors);
    }

    [Theory]
    [InlineData(StatusEffectsData.INQUIRY_SUCCESS, "Inquiry, Detective, MafiaSimple")]
    [InlineData(StatusEffectsData.Report_FAILED, "Report, Reporter, Citizen", "Snipe, Sniper, MafiaSimple", "Mafia Negotiate, MafiaNegotiator, Doctor")]
    public void TwoPlayersWhoAskAboutTheSameOneBothGetAnAnswer(string answer, string question, params string[] nights)
    {
        var role = Enum.Parse<CharacterNames>(question.Split(", ")[1]);
        var night = new Night("Classic", [Dun, MafiaNegotiator, MafiaSimple, role, role, Doctor, Sniper, Citizen, Armored]);
        foreach (var choice in nights.SkipLast(1)) night.Play(choice);
        night.Reach("NightTurn_Mafia");
        foreach (var choice in nights.TakeLast(1)) night.Choose(choice);
        night.Reach("NightTurn_Citizen");
        Phone[] asking = [.. night.Table.Phones.Where(phone => night.RoleOf(phone.Id) == role)];
        foreach (var phone in asking) night.Choose(question, phone);
        Assert.All(asking, phone => Assert.Equal([answer], night.Seen(phone)));
        Assert.Empty(night.Table.Errors);
    }

    [Fact]
    public void EachModeratorSeesTheRolesForHisOwnTime()
    {
        var night = new Night("Classic", decks["Classic"], moderators: 2);
        night.Reach("NightTurn_Mafia");
        int[] Shown() => [.. night.Moderators.Select(moderator => moderator.Process.Scenes.Find<MasterWorkerPlayers>()!.GetAllPlayers(alive: true)
            .Count(static player => player.Entity.FindWorker<WorkerStatusEffect>()!.GetAllStatusEffect()
                .Any(static mark => mark.StatusName.EndsWith(StatusEffectsData.REVEALED, StringComparison.Ordinal))))];
        void Ask(int moderator)
        {
            night.Moderators[moderator].Send(CommandNames.ActionSelect, new CustomDynamicData("ActionName", ActionsData.SHOW_PLAYER_ROLE_ACTION_NAME));
            night.Table.Clock.Run(5);
        }
        Ask(0);
        Ask(1);
        Assert.Equal([9, 9], Shown());
        night.Table.Clock.Run(2);
        Assert.Equal([0, 9], Shown());
        Assert.Empty(night.Table.Errors);
    }

    /// <summary>While one of the Mafia guesses a role, the votes of the others have no effect.</summary>
    [Fact]
    public void NobodyIsAskedForATargetThatHasNoEffect()
    {
        var night = new Night("GunSlinger", [Dun, MafiaSimple, MafiaNato, Doctor, Guardian, Commando, Armored, Gunslinger, Citizen]);
        var simple = night.Phone(MafiaSimple);
        var (answers, withdrawn) = (new List<bool>(), new List<string>());
        simple.Process.Run(() =>
        {
            MasterBroadcast.SubscripBroadcast(this, (ActionSelectEvent told) => answers.Add(told.CanExecute));
            MasterBroadcast.SubscripBroadcast(this, (ActionCanceledSuccessfullyEvent told) => withdrawn.Add(told.ActionId));
        });
        night.Reach("NightTurn_First");
        void Ask()
        {
            simple.Send(CommandNames.ActionSelect, new CustomDynamicData("ActionName", "Mafia Shot Target"));
            night.Table.Clock.Run(1);
        }
        Ask();
        Assert.True(answers[^1]);
        night.Choose("Mafia Shot Target, MafiaSimple, Doctor");
        night.Choose("Mafia Nato, MafiaNato, Citizen, Doctor");
        Assert.Equal(["Mafia Shot Target"], withdrawn);
        Ask();
        Assert.False(answers[^1]);
        Assert.Empty(night.Table.Errors);
    }

    /// <summary>The scores of classic matches are calculated from these groups.</summary>
    [Fact]
    public void TheMatchLogBeginsAGroupEachDay()
    {
        var night = new Night("Classic", decks["Classic"]);
        night.Play();
        night.Reach("Speaking");
        night.Play();
        night.Reach("Speaking");
        Assert.Equal([1, 2, 3], night.Table.Ask(new MasterJobGetGroupGameLogs()).GroupGameLogs.Select(static day => day.Turn));
    }

    /// <summary>Other programs rely on both.</summary>
    [Fact]
    public void ActionDataIsEchoedAndAGuessNeedsARole()
    {
        var night = new Night("Classic", decks["Classic"]);
        var doctor = night.Phone(Doctor);
        CustomDynamicData[] told = [];
        doctor.Process.Run(() => MasterBroadcast.SubscripBroadcast(this, (ActionSelectEvent answer) => { told = answer.Data; }));
        night.Reach("NightTurn_Citizen");
        doctor.Send(CommandNames.ActionSelect, new("ActionName", "Doctor Health"), new("Round", 3));
        night.Table.Clock.Run(1);
        Assert.Equal([("ActionName", "Doctor Health"), ("Round", "")], told.Select(static entry => (entry.key, entry.value.stringValue)));

        doctor.Send(CommandNames.AddAction, new("ActionName", "Doctor Health"),
            new("TargetEntityId", night.Table.Ask(new MasterJobGetPlayer(Table.Id(1))).Player!.EntityId));
        night.Table.Clock.Run(1);
        Assert.Empty(night.Table.Server.Scenes.Find<MasterWorkerActionManager>()!.WaitingOf(doctor.Id));
        Assert.Empty(night.Table.Errors);
    }

    /// <summary>With two hostage takers, either may have taken the player whom he frees.</summary>
    [Theory]
    [InlineData("Doctor", 1)]
    [InlineData("Gunslinger", 1)]
    [InlineData("Commando", 0)]
    public void TheGuardianScoresForEachHostageWhomHeFrees(string guarded, int credited)
    {
        var night = new Night("GunSlinger", [HostageTaker, HostageTaker, Guardian, Doctor, Gunslinger, Commando, Citizen, Armored]);
        night.Reach("NightTurn_First");
        night.Choose("Mafia Hostage, HostageTaker, Gunslinger", night.Table.Phones.First(phone => night.RoleOf(phone.Id) == HostageTaker));
        night.Choose("Mafia Hostage, HostageTaker, Doctor");
        night.Choose($"Guardian Guard, Guardian, {guarded}");
        night.Reach("StartDay");
        var scores = night.Table.Ask(new MasterJobGetPlayer(night.Phone(Guardian).Id)).Player!.Entity.FindWorker<WorkerScore>()!.GetScores();
        Assert.Equal(credited, scores.Count(static line => line.Name == ScoresData.GUARD_NAME));
        Assert.Empty(night.Table.Errors);
    }

    [Theory]
    [InlineData(Sniper, AttributesData.ATTRIBUTE_AMO, 0, TestStatus.Success)]
    [InlineData(Sniper, AttributesData.ATTRIBUTE_AMO, 1, TestStatus.Failed)]
    [InlineData(MafiaSimple, AttributesData.ATTRIBUTE_HEALTH, 0, TestStatus.Success)]
    public void ATestNightIsPlayedAutomaticallyAndReportsItsResult(CharacterNames role, string attribute, float left, TestStatus expected)
    {
        var test = new ActionTestInfo("He shoots", "StartDay", [new("Snipe", "NightTurn_Citizen", Sniper, MafiaSimple)], [new(role, attribute, left)])
        {
            active = true,
        };
        var night = new Night("Classic", decks["Classic"], tests: [test]);
        night.Play();
        night.Table.Clock.Run(1);
        Assert.Equal([MafiaSimple], night.Gone);
        Assert.Equal(expected, test.status);
    }

    /// <summary>A scenario can call the guardian by himself before the Mafia wakes.</summary>
    [Fact]
    public void TheGuardianCanActInHisOwnTurn()
    {
        var table = new Table(2, change: static match => match with { SetupName = "GunSlinger" }, scenario: new()
        {
            States =
            [
                new StartNight { Name = "StartNight", NextStates = [new("Before")] },
                new NightTurn_GunSlinger_Third { Name = "Before", nightTurn_Duration = 10, NextStates = [new("NightTurn_Guardian")] },
                new NightTurn_Guardian { Name = "NightTurn_Guardian", nightTurn_Guardian_Duration = 60 },
            ],
        });
        table.JoinAll();
        var roles = table.Server.Scenes.Find<MasterWorkerCharacters>()!;
        table.Clock.Await(table.Server, () => roles.CreateDirectCharacter(Table.Id(1), -1, Guardian, false, []));
        table.Clock.Run(15);
        var target = table.Ask(new MasterJobGetPlayer(Table.Id(2))).Player!.Entity;
        table.Phones[0].Send(CommandNames.AddAction, new("ActionName", "Guardian Guard"), new("TargetEntityId", target.EntityId), new("SubActionName", ""));
        table.Clock.Run(1);
        Assert.True(target.FindWorker<WorkerStatusEffect>()!.HaveStatusEffect(StatusEffectsData.GUARDED));
    }

    [Fact]
    public void ANegotiationThatCanBeRefusedReplacesTheMafiasShot()
    {
        var night = new Night("Classic", [Dun, MafiaNegotiator, MafiaSimple, MafiaShotless, Doctor, Sniper, Citizen, Reporter, Armored], asks: true);
        night.Play("Snipe, Sniper, MafiaSimple");
        night.Play("Mafia Negotiate, MafiaNegotiator, Citizen", "Mafia Shotless Target, MafiaShotless, Reporter");
        Assert.Equal([MafiaSimple], night.Gone);
    }

    [Theory]
    [InlineData(null, "FakeGun Doctor, RealGun Citizen")]
    [InlineData(EnumActionOperation.Cancel, "RealGun Citizen")]
    [InlineData(EnumActionOperation.Remove, "RealGun Citizen")]
    [InlineData(EnumActionOperation.Add, "RealGun Citizen, FakeGun Citizen", false)]
    public void ChoosingAnActionCanAddOrCancelOthers(EnumActionOperation? does, string chosen, bool givesFakeGun = true)
    {
        var night = new Night("GunSlinger", decks["GunSlinger"]);
        if (does is { } operation) night.Table.Server.Use(new ActionLinks
        {
            Actions = new Dictionary<string, ActionLinks.ActionFullData>
            {
                ["Gunslinger GiveRealGun"] = new() { links = [new(EnumActionOperation.Add, "Gunslinger GiveFakeGun", operation)] },
                // Two actions that each grant the other must not do so for ever.
                ["Gunslinger GiveFakeGun"] = new() { links = givesFakeGun ? [] : [new(EnumActionOperation.Add, "Gunslinger GiveRealGun", operation)] },
            },
        });
        night.Reach("NightTurn_Second");
        if (givesFakeGun) night.Choose("Gunslinger GiveFakeGun, Gunslinger, Doctor");
        var cancelled = new List<string>();
        night.Phone(Gunslinger).Process.Run(() =>
            MasterBroadcast.SubscripBroadcast(this, (ActionCanceledSuccessfullyEvent told) => cancelled.Add(told.ActionId)));
        night.Choose("Gunslinger GiveRealGun, Gunslinger, Citizen");
        night.Table.Clock.Run(1);
        Assert.Equal(does is EnumActionOperation.Cancel or EnumActionOperation.Remove ? ["Gunslinger GiveFakeGun"] : [], cancelled);
        var waiting = night.Table.Server.Scenes.Find<MasterWorkerActionManager>()!.WaitingOf(night.Phone(Gunslinger).Id);
        var guns = waiting.Select(action => $"{action.ActionName["Gunslinger Give".Length..]} {night.RoleOf(action.TargetCid)}");
        Assert.Equal(chosen, string.Join(", ", guns));
        Assert.Empty(night.Table.Errors);
    }

    [Theory]
    [InlineData("Gunslinger GiveRealGun", true, "Speaking")]
    [InlineData("Gunslinger GiveFakeGun", false, "Speaking")]
    [InlineData("Gunslinger GiveRealGun", true, "TimesForUsingGuns")]
    public void AGunIsFiredByDay(string gift, bool kills, string when)
    {
        var night = new Night("GunSlinger", decks["GunSlinger"]);
        night.Play($"{gift}, Gunslinger, Citizen");
        Assert.Empty(night.Gone);

        night.Reach(when);
        night.Choose("Cititzen Fake Gun Shot, Citizen, Dun");
        night.Choose("Cititzen Fake Gun Shot, Citizen, Doctor");
        night.Reach("StartNight");

        Assert.Equal(kills ? [Dun] : [], night.Gone);
        Assert.Empty(night.Table.Errors);
    }

    /// <summary>
    /// Plays the same night twice; a player acts differently in a way without a public result. Only players who may know of it may be told anything different,
    /// or at another moment.
    /// </summary>
    [Theory]
    [InlineData("Classic", "Doctor", "Doctor Health, Doctor, Citizen", "Doctor Health, Doctor, Armored")]
    [InlineData("Classic", "Sniper", "Snipe, Sniper, Dun", "")]
    [InlineData("Classic", "Detective", "Inquiry, Detective, Citizen", "Inquiry, Detective, MafiaSimple")]
    [InlineData("Classic", "Doctor Dun MafiaNegotiator MafiaSimple", "Mafia Shot, Dun, Citizen; Doctor Health, Doctor, Citizen",
        "Mafia Shot, Dun, Reporter; Doctor Health, Doctor, Reporter")]
    [InlineData("GunSlinger", "HostageTaker Guardian", "Mafia Hostage, HostageTaker, Doctor; Guardian Guard, Guardian, Doctor",
        "Mafia Hostage, HostageTaker, Gunslinger; Guardian Guard, Guardian, Gunslinger")]
    [InlineData("GunSlinger", "Gunslinger", "Gunslinger GiveRealGun, Gunslinger, Citizen", "Gunslinger GiveFakeGun, Gunslinger, Citizen")]
    public void NightActionsStayHiddenFromOthers(string setup, string knowing, string choices, string otherChoices)
    {
        Dictionary<CharacterNames, string> Told(string made)
        {
            var night = new Night(setup, decks[setup]);
            night.Play(made.Split("; ", StringSplitOptions.RemoveEmptyEntries));
            night.Reach("Speaking");
            Assert.Empty(night.Gone);
            return night.Told;
        }

        var (one, other) = (Told(choices), Told(otherChoices));

        Assert.Equal(knowing.Split(' ').Order(), one.Keys.Where(role => one[role] != other[role]).Select(static role => $"{role}").Order());
    }

    /// <summary>A table whose players do only what the test says, from the first night on which they can choose.</summary>
    sealed class Night
    {
        readonly List<string> states = [], seen = [];
        readonly List<(string Id, string What)> told = [];
        readonly Dictionary<CharacterNames, Phone> phones;

        public Night(string setup, CharacterNames[] deck, bool asks = false, ActionTestInfo[]? tests = null, int moderators = 0)
        {
            Table = new(deck.Length, plays: true, tests: tests, change: match => match with
            {
                SetupName = setup,
                MatchType = moderators > 0 ? MatchType.Party : match.MatchType,
                WatchMenUniqIds = [.. Enumerable.Range(1, moderators).Select(ModeratorId)],
                Deck = new DeckInformation("میز", deck, DeckInformationSettings.Create() with { SpeakTime = 5 }, []) { OffersCanBeRefused = asks }.Write(),
            });
            foreach (var phone in Table.Phones)
            {
                phone.Process.FramesASecond = 15;
                phone.Process.Run(() => MasterBroadcast.SubscripBroadcast(this, (StatusEffectStackOwnerAddedEvent told) =>
                    seen.Add($"{phone.Id} {told.StatusEffect.StatusName}")));
            }
            Table.Server.Run(() => MasterBroadcast.SubscripBroadcast(this, (StateMachineStateChangedEvent told) => states.Add(told.To.Name)));
            Table.Network.Jitter = 0;
            Table.JoinAll();
            Moderators = [.. Enumerable.Range(1, moderators).Select(number => new Phone(Table, ModeratorId(number), "گرداننده", 90 + number))];
            foreach (var moderator in Moderators) moderator.Join();
            Reach("FirstNight");
            // If several players have the same role, the last one in the server's list plays it here.
            phones = Table.Phones.GroupBy(phone => RoleOf(phone.Id)).ToDictionary(static role => role.Key, static role => role.Last());
            Table.Network.Sent.Add(sent =>
            {
                if (sent.From == Table.Server) told.Add((sent.To.Name, $"{Table.Clock.Time:0.00} {Convert.ToHexString(sent.Bytes)}"));
            });
        }

        static string ModeratorId(int number) => $"moderator-{number}";

        public Table Table { get; }
        public Phone[] Moderators { get; }
        public CharacterNames[] Gone =>
            [.. phones.Where(player => Table.Ask(new MasterJobIsPlayerDead(player.Value.Id)).IsDead).Select(static player => player.Key)];

        /// <summary>Everything that each player was sent, with the time.</summary>
        public Dictionary<CharacterNames, string> Told => phones.ToDictionary(static player => player.Key,
            player => string.Join('\n', told.Where(message => message.Id == player.Value.Id).Select(static message => message.What)));

        public Phone Phone(CharacterNames role) => phones[role];
        public CharacterNames RoleOf(string id) => Table.Ask(new MasterJobFindEntityCharacter(id)).Entity!.Character.characterName;
        public string[] Seen(Phone phone) =>
            [.. seen.Where(mark => mark.StartsWith($"{phone.Id} ", StringComparison.Ordinal)).Select(mark => mark[(phone.Id.Length + 1)..])];

        public void Reach(string state)
        {
            var before = states.Count;
            Assert.True(Table.Clock.Until(() => states.Skip(before).Contains(state), 3600), $"{state} never comes.");
        }

        /// <summary>Plays one night. Each turn tries all choices; the server refuses those of other turns.</summary>
        public void Play(params string[] choices)
        {
            string[] turns = Table.Match.SetupName == "GunSlinger" ? ["NightTurn_First", "NightTurn_Second"] : ["NightTurn_Mafia", "NightTurn_Citizen"];
            foreach (var turn in turns)
            {
                Reach(turn);
                foreach (var choice in choices) Choose(choice);
            }
            Reach("StartDay");
        }

        public void Choose(string choice, Phone? other = null)
        {
            if (choice.Split(", ") is not [var action, var who, var whom, .. var guess]) throw new ArgumentException(choice);
            (other ?? phones[Enum.Parse<CharacterNames>(who)]).Send(CommandNames.AddAction, new("ActionName", action),
                new("TargetEntityId", Table.Ask(new MasterJobGetPlayer(phones[Enum.Parse<CharacterNames>(whom)].Id)).Player!.EntityId),
                new("SubActionName", string.Concat(guess)));
            Table.Clock.Run(1);
        }
    }
}
