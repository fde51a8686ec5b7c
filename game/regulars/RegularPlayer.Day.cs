namespace Tarnwick.Regulars;

// How a regular uses scripted abilities by day.
public sealed partial class RegularPlayer
{
    /// <summary>He uses them in one of this many speeches, because an ability for one use a match shouldn't go at the first chance.</summary>
    const int SpeechesPerUse = 8;

    /// <summary>During his speech, uses an ability on a player whom he has found out, or else suspects most.</summary>
    async Task UseByDay(Routine me)
    {
        if (await Abilities() is not { } abilities) return;
        var usesOne = Process.Random.Next(SpeechesPerUse) == 0;
        if (!usesOne) return;
        await me.Seconds(Patience.Least + 2);
        if (await Self() is not { } self || Usable(abilities) is not [{ Ability: var ability }, ..]) return;
        if (ability.targetSelection is null)
        {
            abilities.CommandAbility(ability, WorkerAbility.Use, []);
            return;
        }
        var possible = ability.targetSelection.AllowedAmong(await Living(), self, ability).Select(static player => player.ConnectionId);
        string[] suspects = [.. opinions.Ranked(possible.Except(MatesOf(self)))];
        var target = Array.Find(suspects, id => opinions.Found(id) == true) ?? suspects.FirstOrDefault();
        if (target is not null) abilities.CommandAbility(ability, WorkerAbility.Use, [new(WorkerAbility.Target, target)]);
    }
}
