namespace Tarnwick.Services.Api;

/// <summary>Players who invited friends. Their rewards depend on the matches that those friends have played.</summary>
sealed class Referrals(Desk desk)
{
    const string FinalClaim = "referral/final";

    ApiStore Store => desk.Store;
    ReferralData Rules => desk.Content.Referrals;

    /// <summary>Whether enough invited friends have signed up and played.</summary>
    bool IsComplete(IReadOnlyCollection<(long, string, int Matches)> friends) =>
        friends.Count(friend => friend.Matches >= Rules.Steps[0].Matches) >= Rules.Friends;

    /// <summary>
    /// The friends who count: whoever played first. One who never plays leaves his place to a later one, and nobody who has played loses his.
    /// </summary>
    List<(long Id, string Name, int Matches)> FriendsOf(Account me) => Store.All<(long, string, int)>($"""
        SELECT referral.id, name, random_play FROM referral JOIN account ON account.id = invited WHERE inviter = {me.Id}
        ORDER BY random_play = 0, (SELECT min(started_at) FROM match_player JOIN match ON match.id = match WHERE account = invited AND type = {MatchType.Random}),
            referral.id LIMIT {Rules.Friends}
        """);

    bool MayRegister(Account me) =>
        desk.Now < me.CreatedAt.AddDays(Rules.Days) && Store.First<int>($"SELECT count(*) FROM referral WHERE invited = {me.Id}") == 0;

    /// <summary>A step's id combines the friend and the step's number.</summary>
    int IdOf(long friend, int step) => (int)friend * Rules.Steps.Length + step;

    static string Reason(long friend, int step) => $"referral/{friend}/{step}";

    public object Get(Account me)
    {
        object Step(long friend, int matches, int step) => new
        {
            id = IdOf(friend, step),
            status = desk.Book.HasClaimed(me.Id, Reason(friend, step)) ? "Claimed" : matches >= Rules.Steps[step].Matches ? "Reached" : "Available",
            parameter_value = Rules.Steps[step].Matches, item_id = Rules.Steps[step].Prize.Item, amount = Rules.Steps[step].Prize.Amount,
        };
        var friends = FriendsOf(me);
        var steps = Enumerable.Range(0, Rules.Steps.Length);
        return new
        {
            referral_info = new
            {
                referral_code = me.UniqueId, count_data = new { current = friends.Count, max = Rules.Friends },
                access_data = new { access = MayRegister(me) ? 1 : 0, start_date = me.CreatedAt, duration = Rules.Days, now_date = desk.Now },
                final_reward = new
                {
                    item_id = Rules.Final.Item, amount = Rules.Final.Amount,
                    available = IsComplete(friends) && !desk.Book.HasClaimed(me.Id, FinalClaim),
                },
                referrals_data = friends.Select(friend => new
                {
                    ref_display_name = friend.Name, ref_parameter_value = friend.Matches, steps = steps.Select(step => Step(friend.Id, friend.Matches, step)),
                }),
                next_step_reward = steps.Select(step => Step(0, 0, step)),
            },
        };
    }

    public object? Register(Account me, Request form)
    {
        var typed = Digits.Plain(form["target_unique_id"]).Trim().ToUpperInvariant();
        var inviter = Store.First<long?>($"SELECT id FROM account WHERE unique_id = {typed} AND NOT is_regular")
            ?? throw new Refusal(VellErrorCode.NotSignedUp);
        if (Store.First<long?>($"SELECT inviter FROM referral WHERE invited = {me.Id}") == inviter) return null;
        if (!MayRegister(me)) throw new Refusal(VellErrorCode.CantAddReferral);
        // Refuses circles, in which a player would have invited himself through his friends.
        for (long? next = inviter; next is not null; next = Store.First<long?>($"SELECT inviter FROM referral WHERE invited = {next}"))
            if (next == me.Id) throw new Refusal(VellErrorCode.CantAddReferral);
        Store.Run($"INSERT INTO referral (invited, inviter) VALUES ({me.Id}, {inviter})");
        return null;
    }

    public object? ClaimStep(Account me, Request form)
    {
        var (friend, step) = Math.DivRem(form.Int("player_referral_step_id"), Rules.Steps.Length);
        if (step < 0 || FriendsOf(me).Find(known => known.Id == friend) is not { Id: > 0 } found || found.Matches < Rules.Steps[step].Matches
            || !desk.Book.Claim(me.Id, Reason(friend, step))) throw new Refusal(VellErrorCode.ThereIsNoReward);
        desk.Book.Present(me.Id, "Referral", Rules.Steps[step].Prize, Reason(friend, step));
        return null;
    }

    public object? ClaimFinal(Account me)
    {
        if (!IsComplete(FriendsOf(me)) || !desk.Book.Claim(me.Id, FinalClaim)) throw new Refusal(VellErrorCode.ThereIsNoReward);
        desk.Book.Present(me.Id, "Referral", Rules.Final, FinalClaim);
        return null;
    }
}
