using Tarnwick.Scenes.Scripts;

namespace Tarnwick.Regulars;

// What it does in a match whose powers are scripts.
public sealed partial class RegularPlayer
{
    const string Shot = "Ability-Shot", Smoke = "Ability-Smoke", Silence = "Ability-Silence", Heal = "Ability-Heal", Inquiry = "Ability-Inquiry";

    /// <summary>The seconds that it leaves the others of its side to choose first: then it does as they do.</summary>
    const double Courtesy = 6;

    string asked = "";
    int night;

    void ListenToScripts()
    {
        MasterBroadcast.SubscripBroadcast(this, (GoNightSuccessEvent told) =>
        {
            night = told.NightCount;
            Run(UseAbility);
        });
        MasterBroadcast.SubscripBroadcast(this, (EventReceivedPopupRequest told) =>
        {
            if (told.PopupName is "Inquiry-Mafia" or "Inquiry-Clean") opinions.Find(asked, told.PopupName == "Inquiry-Mafia");
        });
        MasterBroadcast.SubscripBroadcast(this, (CharacterCreatedEvent told) =>
        {
            if (told.Character.ControllerId == Me) Faces.Show(Me, told.Character.Character.team);
        });
        MasterBroadcast.SubscripBroadcast(this, (TurnSpeakPlayerStartEvent told) =>
        {
            if (told.ControllerId != Me) return;
            Run(Judge);
            Run(UseByDay);
        });
    }

    /// <summary>Those whom it knows to be on its side.</summary>
    static string[] MatesOf(Player self) =>
        [.. self.Entity.FindWorker<WorkerBelongs>()?.Find("Team")?.BelongsData.List()?.OfType<string>().Where(static id => id != Me) ?? []];

    static async Task<Player[]> Living() => (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(false))).Players;

    static async Task<WorkerAbility?> Abilities() =>
        (await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(Me))).Entity?.FindWorker<WorkerAbility>() is { Count: > 0 } held ? held : null;

    /// <summary>Uses one of the abilities that scripts have given its role, if there are any.</summary>
    async Task UseAbility(Routine me)
    {
        if (await Abilities() is not { } abilities) return;
        await me.Seconds(Patience.Least + 1 + Process.Random.NextDouble() * Patience.Most + (abilities.Find(Shot) is null ? 0 : Courtesy));
        if (await Self() is not { } self) return;
        var living = await Living();
        string[] mates = [.. living.Select(static player => player.ConnectionId).Intersect(MatesOf(self))];
        var usable = Array.FindAll(abilities.GetAll(), held => held.Ability.enablingCondition.Check(new(abilities.Entity.TargetObject, held.Ability.Object)));
        // Somebody has to shoot: all else is for those who leave that to a mate.
        if ((Array.Find(usable, held => held.Id switch
            {
                Smoke => mates.Length > 1 && Process.Random.Next(3) == 0,
                Silence => mates.Length > 0 && Process.Random.Next(2) == 0,
                _ => false,
            }) ?? Array.Find(usable, static held => held.Id is not (Smoke or Silence)))?.Ability is not { } ability) return;
        if (ability.targetSelection is null) abilities.CommandAbility(ability, WorkerAbility.Use, []);
        else if (ability.targetSelection.Among(living, self, ability).ToArray() is { Length: > 0 } possible)
        {
            asked = Aim(ability.Id, possible, [Me, .. mates]);
            abilities.CommandAbility(ability, WorkerAbility.Use, [new(WorkerAbility.Target, asked)]);
        }
    }

    string Aim(string ability, Player[] possible, string[] side)
    {
        string[] ids = [.. possible.Select(static player => player.ConnectionId)];
        string[] trusted = [.. opinions.Ranked(ids, round).TakeLast(3)];
        string[] wanted = ability switch
        {
            // All aim at the same one: at whom a mate aims, or else whoever is after them.
            Shot => [.. possible.Where(static player => player.Entity.FindWorker<WorkerBuff>()?.Find("Buff-Chosen") is not null).Select(static player => player.ConnectionId),
                .. opinions.AccusersOf(side).Order(StringComparer.Ordinal), trusted[night % trusted.Length]],
            Heal => [.. Process.Random.Next(3) > 0 ? opinions.AccusersOf(null) : [], trusted[Process.Random.Next(trusted.Length)]],
            _ => [],
        };
        return Array.Find(wanted, ids.Contains) ?? ids[Process.Random.Next(ids.Length)];
    }

    /// <summary>Tells the table whom it has found out, or now and then whom it suspects.</summary>
    async Task Judge(Routine me)
    {
        if (ScriptedMatches.Current is null || await Self() is not { } self) return;
        await me.Seconds(1);
        var living = await Living();
        string[] others = [.. opinions.Ranked(living.Select(static player => player.ConnectionId).Except([Me, .. MatesOf(self)]), round)];
        var whom = others.FirstOrDefault(id => opinions.Found(id) == true) ?? others.FirstOrDefault(id => opinions.Found(id) == false)
            ?? (Process.Random.Next(8) == 0 ? others.FirstOrDefault() : null);
        if (Array.Find(living, player => player.ConnectionId == whom) is { } judged)
            await Send(CommandNames.AddStatusEffectDurable,
                new("EntityId", judged.EntityId), new("ApplierId", Me), new("ApplierEntityId", self.EntityId),
                new("Name", opinions.Found(whom!) == false ? StatusEffectsData.COVER : StatusEffectsData.TARGET),
                new("Self", false), new("SyncType", 0), new("SyncTarget", ""), new("Time", 5f));
    }
}
