namespace Tarnwick.Services.Api;

/// <summary>Achievements. The reward for a reached one waits until the player takes it, once.</summary>
sealed class Achievements(Desk desk, Tallies tallies)
{
    const string Group = "Achievement";

    static string Why(Achievement one) => $"achievement/{one.Id}";

    public object List(Account me) => new { reward = Rewards(me) };

    object Rewards(Account me) => desk.Content.Achievements.Select(one => new
    {
        id = one.Id, group = Group, type = Gifts.TypeOf(one.Rewards[0].Item), title = one.Title, description = one.Description,
        cur_points = Math.Min(one.MaxPoints, tallies.Count(me, one.Deed)), max_points = one.MaxPoints, claimed = desk.Book.HasClaimed(me.Id, Why(one)) ? 1 : 0,
        rewards = one.Rewards.Select(static prize => new { reward = prize.Item, value = prize.Amount }),
    });

    public object Consume(Account me, Request form)
    {
        var one = Array.Find(desk.Content.Achievements, one => one.Id == form["reward_id"]);
        if (one is null || form["reward_group"] != Group || tallies.Count(me, one.Deed) < one.MaxPoints || !desk.Book.Claim(me.Id, Why(one)))
            throw new Refusal(VellErrorCode.ThereIsNoReward);
        foreach (var (at, prize) in one.Rewards.Index()) desk.Book.Present(me.Id, Group, prize, $"{Why(one)}/{at}");
        return new { consume_reward = true, reward = Rewards(me) };
    }
}
