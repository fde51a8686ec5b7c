namespace Tarnwick.Regulars;

// What it does by day with the powers that scripts give it.
public sealed partial class RegularPlayer
{
    /// <summary>One speech in so many: whoever can do something once a match doesn't do it at the first chance.</summary>
    const int Restraint = 8;

    /// <summary>Aims at whom it has found out, or suspects most, while it has the floor.</summary>
    async Task UseByDay(Routine me)
    {
        if (await Abilities() is not { } abilities || Process.Random.Next(Restraint) > 0) return;
        await me.Seconds(Patience.Least + 2);
        if (await Self() is not { } self
            || Array.Find(abilities.GetAll(), held => held.Ability.enablingCondition.Check(new(abilities.Entity.TargetObject, held.Ability.Object)))?.Ability is not { } ability) return;
        if (ability.targetSelection is null) abilities.CommandAbility(ability, WorkerAbility.Use, []);
        else if (opinions.Ranked(ability.targetSelection.Among(await Living(), self, ability).Select(static player => player.ConnectionId).Except(MatesOf(self))).ToArray() is [var first, ..] suspects)
            abilities.CommandAbility(ability, WorkerAbility.Use, [new(WorkerAbility.Target, Array.Find(suspects, id => opinions.Found(id) == true) ?? first)]);
    }
}
