namespace Tarnwick.Services.Api;

/// <summary>Features that open once a player meets their conditions.</summary>
sealed class Features(Desk desk)
{
    static int Value(Account me, Fact fact) => fact switch
    {
        Fact.Matches => me.RandomPlay + me.PartyPlay,
        Fact.Behaviour => me.BP,
        Fact.Phone => me.Phone is null ? 0 : 1,
        _ => me.BirthDate.Length > 0 ? 1 : 0,
    };

    bool IsOpen(Account me, Feature feature) =>
        Array.TrueForAll(feature.Conditions, condition => Value(me, condition.Fact) >= condition.Least)
            || (feature.Perk.Length > 0 && desk.Book.Owns(me.Id, feature.Perk));

    /// <summary>Whether the player meets a feature's conditions. One without conditions is open; an unknown name is not.</summary>
    public bool IsOpen(Account me, string name) =>
        KnownNames.Features.Contains(name) && (Array.Find(desk.Content.Features, feature => feature.Name == name) is not { } feature || IsOpen(me, feature));

    /// <summary>Refuses a request until the player may use the feature.</summary>
    public Func<Account, Request, object?> Needs(string name, Func<Account, Request, object?> answer) => (me, form) =>
        IsOpen(me, name) ? answer(me, form) : throw new Refusal(VellErrorCode.AccessLimited);

    public object List(Account me) => new
    {
        feature_access_list = desk.Content.Features.Select(feature => new
        {
            eng_feature = feature.Name, fa_feature = feature.Title, access = IsOpen(me, feature) ? 1 : 0,
            conditions = feature.Conditions.Select(condition => new
            {
                eng_name = condition.Fact, fa_name = condition.Title, user_value = Value(me, condition.Fact), target_value = condition.Least,
                @operator = "GTEQ",
            }),
        }),
    };

    public object Check(Account me, Request form) => new { result = IsOpen(me, form["feature"]) };
}
