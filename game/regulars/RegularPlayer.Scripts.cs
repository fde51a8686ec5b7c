namespace Tarnwick.Regulars;

// How a regular uses the scripted abilities of his role by night.
public sealed partial class RegularPlayer
{
    const string Shot = "Ability-Shot", Smoke = "Ability-Smoke", Silence = "Ability-Silence", Heal = "Ability-Heal";

    /// <summary>Seconds that he waits for the others of the Mafia to choose first, so that he can follow them.</summary>
    const double WaitForMates = 6;

    string investigated = "";

    void ListenToScripts()
    {
        MasterBroadcast.SubscripBroadcast(this, (GoNightSuccessEvent _) => Run(UseAbility));
        MasterBroadcast.SubscripBroadcast(this, (TurnSpeakPlayerStartEvent told) =>
        {
            if (told.ControllerId == Me) Run(UseByDay);
        });
        MasterBroadcast.SubscripBroadcast(this, (EventReceivedPopupRequest told) =>
        {
            if (told.PopupName is "Inquiry-Mafia" or "Inquiry-Clean") opinions.Find(investigated, told.PopupName == "Inquiry-Mafia");
        });
    }

    static async Task<WorkerAbility?> Abilities() =>
        (await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(Me))).Entity?.FindWorker<WorkerAbility>() is { Count: > 0 } held ? held : null;

    static RuntimeAbility[] Usable(WorkerAbility abilities) =>
        Array.FindAll(abilities.GetAll(), held => held.Ability.enablingCondition.Check(new(abilities.Entity.TargetObject, held.Ability.Object)));

    /// <summary>Uses one of the abilities that are possible now, if there are any.</summary>
    async Task UseAbility(Routine me)
    {
        if (await Abilities() is not { } abilities) return;
        await me.Seconds(Patience.Least + 1 + Process.Random.NextDouble() * Patience.Most + (abilities.Find(Shot) is null ? 0 : WaitForMates));
        if (await Self() is not { } self) return;
        while (await IsPersonChoosing(MatesOf(self))) await me.Seconds(.5);
        var living = await Living();
        string[] mates = [.. living.Select(static player => player.ConnectionId).Intersect(MatesOf(self))];
        var usable = Usable(abilities);
        // A member of the Mafia uses other abilities only if another member shoots.
        if ((Array.Find(usable, held => held.Id switch
            {
                Smoke => ChosenFor(Shot, living).Length > 0 && Chance(67),
                Silence => (mates.Any(Faces.IsRegular) || ChosenFor(Shot, living).Length > 0) && Chance(50),
                _ => false,
            }) ?? Array.Find(usable, static held => held.Id is not (Smoke or Silence)))?.Ability is not { } ability) return;
        if (ability.targetSelection is null) abilities.CommandAbility(ability, WorkerAbility.Use, []);
        else if (ability.targetSelection.AllowedAmong(living, self, ability).ToArray() is { Length: > 0 } possible)
        {
            investigated = Aim(ability.Id, possible, [Me, .. mates]);
            abilities.CommandAbility(ability, WorkerAbility.Use, [new(WorkerAbility.Target, investigated)]);
        }
    }

    /// <summary>Whether a person among his mates may still choose whom the Mafia shoots. Only one shot counts, so he waits for it nearly until dawn.</summary>
    async Task<bool> IsPersonChoosing(string[] mates)
    {
        var living = await Living();
        // In the end the regulars choose one after another, so that they can follow each other.
        var last = 4 + mates.Count(mate => Faces.IsRegular(mate) && string.CompareOrdinal(mate, Me) < 0);
        return living.Any(player => mates.Contains(player.ConnectionId) && !Faces.IsRegular(player.ConnectionId)) && ChosenFor(Shot, living).Length == 0
            && (await MasterJobManager.DoJob(new MasterJobGetTimerDetail())).Timer > last;
    }

    /// <summary>Players whom a mate has chosen for an ability tonight.</summary>
    static string[] ChosenFor(string ability, Player[] players) =>
        [.. players.Where(player => player.Entity.FindWorker<WorkerBuff>()?.GetAll().Any(buff => buff.Id == "Buff-Chosen" && buff.SourceId == ability) == true)
            .Select(static player => player.ConnectionId)];

    string Aim(string ability, Player[] possible, string[] side)
    {
        // The Mafia doesn't shoot and silence the same player: one of the two would be wasted.
        var spared = ability switch { Shot => ChosenFor(Silence, possible), Silence => ChosenFor(Shot, possible), _ => [] };
        string[] ids = [.. possible.Select(static player => player.ConnectionId)];
        if (ids.Except(spared).ToArray() is { Length: > 0 } others) ids = others;
        string[] trusted = [.. opinions.Ranked(ability == Shot ? NotShotAt(ids) : ids).TakeLast(3)];
        string[] wanted = ability switch
        {
            // The Mafia shoots at one target: the one that a mate has chosen, or else a player who accuses one of them.
            Shot => [.. ChosenFor(Shot, possible), .. Foes(side).Except(shotAt), trusted[night % trusted.Length]],
            // The Mafia shoots at its accusers.
            Heal when Chance(67) => [.. opinions.AccusersOf(null).OrderBy(id => Faces.Chance($"{night} save {id}")), .. trusted],
            Heal => [trusted[Process.Random.Next(trusted.Length)]],
            _ => [],
        };
        var target = Array.Find(wanted, ids.Contains) ?? Pick(ids);
        if (ability == Shot) shotAt.Add(target);
        return target;
    }
}
