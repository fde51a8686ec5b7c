using System.Security.Cryptography;

namespace Tarnwick.Services.Api;

/// <summary>Free rewards: the daily calendar, the wheel, and those with a cool-down.</summary>
sealed class Rewards(Desk desk)
{
    const int DailyTickets = 1;

    ApiStore Store => desk.Store;
    DailyReward[] Calendar => desk.Content.Daily;

    /// <summary>Counts a day on which the player has come, and gives him its ticket for the wheel.</summary>
    public void Visit(Account me)
    {
        var today = desk.Now.Date;
        if (me.VisitedAt >= today) return;
        var row = me.VisitedAt == today.AddDays(-1) ? me.Visits + 1 : 1;
        Store.Run($"UPDATE account SET visits = {row}, visited_at = {today} WHERE id = {me.Id}");
        foreach (var wheel in desk.Content.Wheels) desk.Book.Give(me.Id, new(wheel.Ticket, DailyTickets), "day");
    }

    /// <summary>The calendar day that a player has reached, and the name of his round through the calendar.</summary>
    (int Day, string Round) Reached(Account me)
    {
        Visit(me);
        var visits = desk.Find(me.Id).Visits;
        var day = (visits - 1) % Calendar.Length + 1;
        return (day, $"daily/{Book.Day(desk.Now.Date.AddDays(1 - day))}");
    }

    public object Daily(Account me, Request form)
    {
        if (form["tag"] != "daily") throw new Refusal(VellErrorCode.InvalidRequest);
        var (day, round) = Reached(me);
        return new
        {
            login_count_day = day, max_login_count = Calendar.Length,
            rewards = Calendar.Select((reward, at) => new
            {
                Day = at + 1, item_id = reward.Item, Value = reward.Amount, reward.Description, tag = "daily",
                ItemCatalog = desk.Content.Items[reward.Item].Catalog, desk.Content.Items[reward.Item].ItemClass,
                ItemType = Gifts.TypeOf(reward.Item), Claimed = desk.Book.HasClaimed(me.Id, $"{round}/{at + 1}") ? 1 : 0,
            }),
        };
    }

    public object? ClaimDaily(Account me, Request form)
    {
        var (reached, round) = Reached(me);
        var day = form.Int("day");
        if (form["tag"] != "daily" || day < 1 || day > reached || !desk.Book.Claim(me.Id, $"{round}/{day}")) throw new Refusal(VellErrorCode.ThereIsNoReward);
        desk.Book.Present(me.Id, "Daily", new(Calendar[day - 1].Item, Calendar[day - 1].Amount), $"{round}/{day}");
        return null;
    }

    public object Wheels() => desk.Content.Wheels.Select(wheel => new
    {
        id = wheel.Id, name = wheel.Name, can_purchase = false, cost_store_item_id = "", cost_store_item_price = 0, cost_item_id = wheel.Ticket,
        cost_item_amount = 1,
        slots = wheel.Slots.Select((slot, at) => new
        {
            slot = at, item_type = Book.CurrencyOf(slot.Item) is null ? "type_item" : "type_currency",
            item_catalog = Book.CurrencyOf(slot.Item) ?? desk.Content.Items[slot.Item].Catalog.ToLowerInvariant(),
            item_class = desk.Content.Items[slot.Item].ItemClass, amount = slot.Amount,
        }),
    });

    public object Spin(Account me, Request form)
    {
        var wheel = Array.Find(desk.Content.Wheels, wheel => wheel.Id == form.Int("spinner_id")) ?? throw new Refusal(VellErrorCode.InvalidRequest);
        if (!desk.Book.Use(me.Id, wheel.Ticket)) throw new Refusal(VellErrorCode.CurrencyIsNotEnough);
        var draw = RandomNumberGenerator.GetInt32(wheel.Slots.Sum(static slot => slot.Weight));
        var won = 0;
        while ((draw -= wheel.Slots[won].Weight) >= 0) won++;
        desk.Book.Present(me.Id, "Wheel", new(wheel.Slots[won].Item, wheel.Slots[won].Amount), $"wheel/{Guid.NewGuid():n}");
        return new { spin_result = new { spinner_id = wheel.Id, slot = won } };
    }

    DateTime? Next(Account me, Cooldown cooldown) =>
        Store.First<DateTime?>($"SELECT at FROM claim WHERE account = {me.Id} AND what = {"cooldown/" + cooldown.Name}")?.AddHours(cooldown.Hours);

    public object Cooldowns(Account me) => desk.Content.Cooldowns.Select(cooldown => new
    {
        id = cooldown.Id, name = cooldown.Name, status = "Active", next_use_on = Next(me, cooldown) ?? desk.Now, now = desk.Now,
    });

    public object? Take(Account me, Request form)
    {
        var cooldown = Array.Find(desk.Content.Cooldowns, cooldown => cooldown.Id == form.Int("reward_id")) ?? throw new Refusal(VellErrorCode.IllegalRequest);
        if (Next(me, cooldown) > desk.Now) throw new Refusal(VellErrorCode.IllegalRequest);
        Store.Run($"""
            INSERT INTO claim (account, what, at) VALUES ({me.Id}, {"cooldown/" + cooldown.Name}, {desk.Now})
            ON CONFLICT (account, what) DO UPDATE SET at = excluded.at
            """);
        desk.Book.Give(me.Id, cooldown.Prize, $"cooldown/{Guid.NewGuid():n}");
        return null;
    }
}
