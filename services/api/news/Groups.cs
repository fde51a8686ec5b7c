namespace Tarnwick.Services.Api;

/// <summary>What groups cost. Their keeper acts while the price lies on the table: refuses he, it never left the purse.</summary>
sealed class Groups(Desk desk, DisplayNames names)
{
    const string Name = "name";

    GroupData Prices => desk.Content.Groups;

    public IGroups? Keeper { get; set; }

    void Act(Account me, int price, Func<IGroups, VellErrorCode> act)
    {
        desk.Book.Pay(me.Id, Book.Gems, price, "group");
        if ((Keeper is null ? VellErrorCode.OperationFailed : act(Keeper)) is not VellErrorCode.Ok and var refusal) throw new Refusal(refusal);
    }

    public object? Create(Account me, Request form)
    {
        var group = new GroupText(
            form["group_name"], form["group_description"], form["group_avatar"], form["group_language"], IsOpen(form["group_is_open"]));
        names.CheckWords(group.Name);
        Act(me, Prices.Price, keeper => keeper.Create(me.UniqueId, group));
        return null;
    }

    static bool IsOpen(string flag) => flag.Equals("true", StringComparison.OrdinalIgnoreCase);

    public object? Upgrade(Account me, Request form)
    {
        Act(me, Prices.Upgrade, keeper => keeper.Upgrade(me.UniqueId, form["group_id"]));
        return null;
    }

    public object? UpdateField(Account me, Request form)
    {
        var (field, value) = (form["field_name"], form["field_value"]);
        if (field == Name) names.CheckWords(value);
        Act(me, field == Name ? Prices.Rename : 0, keeper => keeper.Update(me.UniqueId, form["group_id"], field, value));
        return null;
    }

    public object? Update(Account me, Request form)
    {
        var group = new GroupText(form[Name], form["description"], form["avatar"], form["language"], IsOpen(form["open"]));
        names.CheckWords(group.Name);
        var isNew = Keeper?.NameOf(form["group_id"]) != group.Name;
        Act(me, isNew ? Prices.Rename : 0, keeper => keeper.Update(me.UniqueId, form["group_id"], group));
        return null;
    }

    public object? Remove(Account me, Request form)
    {
        Act(me, 0, keeper => keeper.Remove(me.UniqueId, form["group_id"]));
        return null;
    }

    public object UpgradeCost(Account me, Request form)
    {
        var level = Math.Clamp(form.Int("group_level"), 1, Prices.Levels);
        object At(int level) => new
        {
            level, max_member = level * Prices.MembersALevel, can_create_lobby_by_group_tag = level >= Prices.TablesFrom,
        };
        return new
        {
            upgrade_data = new
            {
                cost = new { currency_name = "GE", currency_value = Prices.Upgrade }, current_group_data = At(level),
                next_group_data = At(Math.Min(level + 1, Prices.Levels)),
            },
        };
    }

    public object UpdatesCost() => new { cost = (object[])[new { field_name = Name, currency_name = "GE", currency_value = Prices.Rename }] };
}
