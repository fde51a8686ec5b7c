namespace Tarnwick.Regulars;

// How a regular uses scripted abilities by day.
public sealed partial class RegularPlayer
{
    /// <summary>He uses them in one of this many speeches, because an ability for one use a match shouldn't go at the first chance.</summary>
    const int SpeechesPerUse = 8;

    /// <summary>During his speech, uses an ability on a player whom he has found out, or else suspects most.</summary>
    async Task UseByDay(Routine me)
    {
        if (await Abilities() is not { } abilities || Process.Random.Next(SpeechesPerUse) > 0) return;
        await me.Seconds(Patience.Least + 2);
        if (await Self() is not { } self || Array.Find(abilities.GetAll(), held =>
            held.Ability.enablingCondition.Check(new(abilities.Entity.TargetObject, held.Ability.Object)))?.Ability is not { } ability) return;
        if (ability.targetSelection is null) abilities.CommandAbility(ability, WorkerAbility.Use, []);
        else if (opinions.Ranked(ability.targetSelection.AllowedAmong(await Living(), self, ability)
            .Select(static player => player.ConnectionId).Except(MatesOf(self))).ToArray() is [var first, ..] suspects)
            abilities.CommandAbility(ability, WorkerAbility.Use, [new(WorkerAbility.Target, Array.Find(suspects, id => opinions.Found(id) == true) ?? first)]);
    }
}
