using Tarnwick.Regulars;
using static Tarnwick.Backend.CharacterNames;

namespace Tarnwick.Tests.Match;

public class RegularsTests
{
    /// <summary>They react to the same words, and don't hear of each other's gestures before they show their own.</summary>
    [Fact]
    public void RegularsDoNotAllShowTheSameGesture()
    {
        var evening = new Evening(8, seed: 1, plays: false, setup: "Classic");
        var (table, faces, shown) = (evening.Table, new Faces(), new List<(string Who, string What, double At)>());
        foreach (var phone in table.Phones)
            phone.Process.Run(() => phone.Process.Scenes.Kept.Add(new SceneObject("Regular") { Components = [new RegularPlayer { Faces = faces }] }));
        table.Server.Run(() => MasterBroadcast.SubscripBroadcast(this, (StatusEffectDurableAddedEvent told) =>
        {
            if (told.Status.ApplierId == told.Entity.ControllerId) shown.Add((told.Status.ApplierId, told.Status.StatusName, table.Clock.Time));
        }));
        Assert.True(evening.Reach("FirstVoting"));
        Assert.InRange(shown.Count, 15, 200);
        Assert.DoesNotContain(shown.Index(), one =>
            shown.Take(one.Index).Any(other => other.Who != one.Item.Who && other.What == one.Item.What && one.Item.At - other.At < 3));
    }

    /// <summary>Everybody accuses the only mafioso, also the joker, whom no shot harms.</summary>
    [Theory]
    [InlineData("Classic", "StartNight", Dun, Citizen, Citizen)]
    [InlineData("Hybird", "Night", Hybird_Mafia_Godfather, Hybird_Independent_Joker, Hybird_Citizen_SimpleCitizen)]
    public void TheMafiaShootsAtEachAccuserOnceInNoOrderOfTheirIds(
        string setup, string night, CharacterNames mafioso, CharacterNames guest, CharacterNames citizen)
    {
        var deck = new DeckInformation("میز", [mafioso, guest, .. Enumerable.Repeat(citizen, 6)], DeckInformationSettings.Create(), []);
        var evening = new Evening(8, seed: 16, plays: false, setup: setup, deck: deck);
        var (table, dead) = (evening.Table, new List<string>());
        Assert.True(evening.Reach(night));
        var hunter = table.Phones.First(phone => table.Ask(new MasterJobFindEntityCharacter(phone.Id)).Entity!.Character.team == TeamNames.Mafia);
        hunter.Process.Run(() => hunter.Process.Scenes.Kept.Add(new SceneObject("Regular") { Components = [new RegularPlayer()] }));
        table.Server.Run(() =>
        {
            MasterBroadcast.SubscripBroadcast(this, (PlayerDeadEvent told) => dead.Add(told.ControllerID));
            MasterBroadcast.SubscripBroadcast(this, (TurnSpeakPlayerStartEvent turn) =>
            {
                if (turn.ControllerId != hunter.Id)
                    table.Phones.First(phone => phone.Id == turn.ControllerId).Send(CommandNames.AddStatusEffectDurable,
                        new("EntityId", evening.Entity(hunter.Id)), new("ApplierId", turn.ControllerId), new("ApplierEntityId", evening.Entity(turn.ControllerId)),
                        new("Name", StatusEffectsData.TARGET), new("Self", false), new("SyncType", 0), new("SyncTarget", ""), new("Time", 5f));
            });
        });

        Assert.True(evening.End());
        Assert.All(evening.Winners.Values, static winner => Assert.Equal(TeamNames.Mafia, winner));
        // In the first night nobody had accused him yet.
        Assert.NotEqual(dead.Skip(1).Order(StringComparer.Ordinal), dead.Skip(1));
        Assert.InRange(evening.States.Count(state => state == night), dead.Count, dead.Count + 1);
        Assert.Empty(table.Errors);
    }

    /// <summary>Both take the place of the Mafia's shot. The leader may have chosen his target before.</summary>
    [Theory]
    [InlineData("GunSlinger", MafiaNato, ActionsData.MAFIA_NATO_ACTION_NAME, 1)]
    [InlineData("GunSlinger", MafiaNato, ActionsData.MAFIA_NATO_ACTION_NAME, 10)]
    [InlineData("Classic", MafiaNegotiator, ActionsData.MAFIA_NEGOTIATE_ACTION_NAME, 10)]
    public void TheMafiasLeaderHoldsHisFireForAMate(string setup, CharacterNames mate, string action, double after)
    {
        var deck = new DeckInformation("میز", [Dun, mate, MafiaSimple, Doctor, .. Enumerable.Repeat(Citizen, 5)], DeckInformationSettings.Create(), []);
        var evening = new Evening(9, seed: 5, plays: false, setup: setup, deck: deck);
        var table = evening.Table;
        Assert.True(evening.Reach("StartNight"));
        Phone Has(CharacterNames role) =>
            table.Phones.First(phone => table.Ask(new MasterJobFindEntityCharacter(phone.Id)).Entity!.Character.characterName == role);
        var (leader, friend, doctor) = (Has(Dun), Has(mate), Has(Doctor));
        leader.Process.Run(() => leader.Process.Scenes.Kept.Add(new SceneObject("Regular") { Components = [new RegularPlayer()] }));
        // The Mafia can only negotiate after it has lost a member.
        table.Ask(new MasterJobRemovePlayer(Has(MafiaSimple).Id));
        Assert.True(evening.Reach(setup == "Classic" ? "NightTurn_Mafia" : "NightTurn_First"));
        table.Clock.Run(after);
        friend.Send(CommandNames.AddAction,
            new("ActionName", action), new("TargetEntityId", evening.Entity(doctor.Id)), new("SubActionName", $"{Doctor}"));
        Assert.True(evening.Reach("StartDay"));
        Assert.Equal(mate == MafiaNato ? 7 : 8, evening.Living.Length);
        Assert.Equal(mate == MafiaNato, !evening.Living.Contains(doctor.Id));
        Assert.Empty(table.Errors);
    }

    /// <summary>His own target would always outweigh his mate's.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(8)]
    public void TheMafiasLeaderShootsAtWhomAMateProposes(double after)
    {
        var deck = new DeckInformation("میز", [Dun, MafiaSimple, .. Enumerable.Repeat(Citizen, 6)], DeckInformationSettings.Create(), []);
        var evening = new Evening(8, seed: 5, plays: false, setup: "Classic", deck: deck);
        var table = evening.Table;
        Assert.True(evening.Reach("StartNight"));
        var roles = table.Phones.ToLookup(phone => table.Ask(new MasterJobFindEntityCharacter(phone.Id)).Entity!.Character.characterName);
        var (leader, mate) = (roles[Dun].Single(), roles[MafiaSimple].Single());
        leader.Process.Run(() => leader.Process.Scenes.Kept.Add(new SceneObject("Regular") { Components = [new RegularPlayer()] }));
        foreach (var target in roles[Citizen].Take(3).Select(static phone => phone.Id).ToArray())
        {
            Assert.True(evening.Reach("NightTurn_Mafia"));
            table.Clock.Run(after);
            mate.Send(CommandNames.AddAction,
                new("ActionName", ActionsData.MAFIA_SHOT_TARGET_ACTION_NAME), new("TargetEntityId", evening.Entity(target)), new("SubActionName", ""));
            Assert.True(evening.Reach("NightResults"));
            table.Clock.Run(1);
            Assert.DoesNotContain(target, evening.Living);
        }
        Assert.Empty(table.Errors);
    }

    /// <summary>Without an offer, the reporter has nothing to do.</summary>
    [Fact]
    public void TheNegotiatorMakesHisOffer()
    {
        var deck = new DeckInformation("میز", [MafiaNegotiator, MafiaSimple, .. Enumerable.Repeat(Citizen, 7)], DeckInformationSettings.Create(), []);
        var evening = new Evening(9, seed: 5, plays: false, setup: "Classic", deck: deck);
        var (table, done) = (evening.Table, new List<string>());
        Assert.True(evening.Reach("StartNight"));
        var roles = table.Phones.ToLookup(phone => table.Ask(new MasterJobFindEntityCharacter(phone.Id)).Entity!.Character.characterName);
        var negotiator = roles[MafiaNegotiator].Single();
        negotiator.Process.Run(() => negotiator.Process.Scenes.Kept.Add(new SceneObject("Regular") { Components = [new RegularPlayer()] }));
        table.Server.Run(() => MasterBroadcast.SubscripBroadcast(this, (ActionExecutedEvent told) => done.Add(told.ActionName)));
        // He can only negotiate after the Mafia has lost a member.
        table.Ask(new MasterJobRemovePlayer(roles[MafiaSimple].Single().Id));
        for (var nights = 0; nights < 3; nights++) Assert.True(evening.Reach("NightResults"));
        Assert.Contains(ActionsData.MAFIA_NEGOTIATE_ACTION_NAME, done);
        Assert.Empty(table.Errors);
    }

    [Theory]
    [InlineData(StatusEffectsData.INQUIRY_SUCCESS)]
    [InlineData(StatusEffectsData.Report_SUCCESS)]
    public void ARegularVotesAgainstWhomHeHasFoundOutByNight(string answer)
    {
        var evening = new Evening(6, seed: 5, plays: false, setup: "Classic");
        var (table, votes) = (evening.Table, new List<string>());
        Assert.True(evening.Reach("StartNight"));
        var (regular, found) = (table.Phones[0], table.Phones[1].Id);
        regular.Process.Run(() => regular.Process.Scenes.Kept.Add(new SceneObject("Regular") { Components = [new RegularPlayer()] }));
        table.Server.Run(() => MasterBroadcast.SubscripBroadcast(this, (VoterAddedEvent vote) => votes.Add(vote.Entity.ControllerId)));
        Assert.True(evening.Reach("Speaking"));
        var entity = regular.Ask(new MasterJobGetPlayer(found)).Player!.Entity;
        regular.Process.Run(() => MasterBroadcast.Broadcast(
            new StatusEffectStackOwnerAddedEvent(entity, new(regular.Id, answer, "Normal"), SyncInfo.Only(regular.Id))).Detach(this));
        Assert.True(table.Clock.Until(() => votes.Count == 1, 300));
        // A moderator can let everybody vote once more.
        table.Ask(new MasterJobResetAllPlayersVote());
        Assert.True(evening.Reach("EndDay"));
        Assert.Equal([found, found], votes);
    }

    /// <summary>A regular in one role of «چهارسو», and for whom he has used his abilities by night.</summary>
    static (Scripting.Night Night, List<(string Ability, string Target)> Uses) Plays(string role)
    {
        var (night, uses) = (new Scripting.Night(), new List<(string, string)>());
        var regular = night.Phone(role);
        regular.Process.Run(() => regular.Process.Scenes.Kept.Add(new SceneObject("Regular") { Components = [new RegularPlayer()] }));
        night.Evening.Table.Server.Run(() => MasterBroadcast.SubscripBroadcast(uses, (EventAbilityUsed told) =>
        {
            if (told.Entity.ControllerId == regular.Id && told.RuntimeAbility.Id != "Ability-Duel") uses.Add((told.RuntimeAbility.Id, told.TargetId));
        }));
        return (night, uses);
    }

    [Fact]
    public void TheGodfatherSmokesWhenAMateShootsAndSparesWhomAMateSilences()
    {
        var (night, uses) = Plays("Godfather");
        foreach (var deed in (string[])["Silencer Silence Doctor", "Silencer Shot Joker", "Silencer Shot Joker", "Silencer Shot Joker"])
        {
            Assert.True(night.Evening.Reach("Night"));
            night.Do(deed);
        }
        Assert.True(night.Evening.Reach("Talk"));
        Assert.NotEqual(("Ability-Shot", night.Roles["Doctor"]), uses[0]);
        Assert.Contains(("Ability-Smoke", ""), uses);
        Assert.Empty(night.Evening.Table.Errors);
    }

    /// <summary>If both shot at different players, chance would decide. If neither shot, the night would be lost.</summary>
    [Fact]
    public void ARegularOfTheMafiaWaitsUntilAPersonHasChosen()
    {
        var (night, uses) = Plays("Silencer");
        foreach (var deed in (string[])["Godfather Shot Joker", "Godfather Smoke", "Godfather Shot Joker", "Godfather Shot Joker"])
        {
            Assert.True(night.Evening.Reach("Night"));
            night.Evening.Table.Clock.Run(11);
            night.Do(deed);
        }
        Assert.True(night.Evening.Reach("Talk"));
        Assert.Equal("Ability-Shot", uses[1].Ability);
        uses.RemoveAt(1);
        Assert.Equal(3, uses.Count);
        Assert.All(uses, use => Assert.Equal(use.Ability == "Ability-Shot", use.Target == night.Roles["Joker"]));
        Assert.Empty(night.Evening.Table.Errors);
    }

    /// <summary>The godfather is a person who does nothing, and his mates wait for him.</summary>
    [Fact]
    public void RegularsOfTheMafiaShootAtTheSamePlayer()
    {
        var deck = new DeckInformation(
            "میز", [Hybird_Mafia_Godfather, .. Enumerable.Repeat(Hybird_Mafia_SimpleMafia, 2), .. Enumerable.Repeat(Hybird_Citizen_SimpleCitizen, 7)],
            DeckInformationSettings.Create(), []);
        var evening = new Evening(10, seed: 1, plays: false, setup: "Hybird", deck: deck);
        var (table, faces, shots) = (evening.Table, new Faces(), new List<(int Night, string Target)>());
        Assert.True(evening.Reach("Settle"));
        foreach (var phone in table.Phones)
        {
            if (table.Ask(new MasterJobFindEntityCharacter(phone.Id)).Entity!.Character.characterName != Hybird_Mafia_SimpleMafia) continue;
            phone.Process.Run(() =>
            {
                faces.Show(phone.Id, TeamNames.Mafia);
                phone.Process.Scenes.Kept.Add(new SceneObject("Regular") { Components = [new RegularPlayer { Faces = faces }] });
            });
        }
        table.Server.Run(() => MasterBroadcast.SubscripBroadcast(this, (EventAbilityUsed told) =>
        {
            if (told.RuntimeAbility.Id == "Ability-Shot") shots.Add((evening.States.Count, told.TargetId));
        }));
        Assert.True(evening.End());
        Assert.Equal(8, shots.Count);
        Assert.Equal(4, shots.Distinct().Count());
        Assert.Empty(table.Errors);
    }

    [Fact]
    public void TheDoctorSavesNotOnlyWhoeverWasTheFirstToAccuse()
    {
        var (night, uses) = Plays("Doctor");
        var table = night.Evening.Table;
        table.Server.Run(() => MasterBroadcast.SubscripBroadcast(this, (TurnSpeakPlayerStartEvent turn) =>
        {
            var accused = night.Roles[turn.ControllerId == night.Roles["Joker"] ? "Silencer" : "Joker"];
            table.Phones.First(phone => phone.Id == turn.ControllerId).Send(CommandNames.AddStatusEffectDurable,
                new("EntityId", night.Evening.Entity(accused)), new("ApplierId", turn.ControllerId),
                new("ApplierEntityId", night.Evening.Entity(turn.ControllerId)),
                new("Name", StatusEffectsData.TARGET), new("Self", false), new("SyncType", 0), new("SyncTarget", ""), new("Time", 5f));
        }));
        for (var nights = 0; nights < 12; nights++) Assert.True(night.Evening.Reach("Night"));
        Assert.True(night.Evening.Reach("Talk"));
        Assert.InRange(uses.CountBy(static use => use.Target).Max(static target => target.Value), 1, 5);
        Assert.Empty(table.Errors);
    }
}
