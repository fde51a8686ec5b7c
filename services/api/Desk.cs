namespace Tarnwick.Services.Api;

/// <summary>The store, content and clock that all parts of the API share.</summary>
/// <param name="clock">The time as players read it: dates are shown to them unchanged.</param>
sealed class Desk(ApiStore store, ApiContent content, Func<DateTime> clock)
{
    public ApiStore Store => store;
    public ApiContent Content => content;
    public DateTime Now => clock();
    public TimeSpan Time() => new(Now.Ticks);
    public Book Book => field ??= new(this);

    public Account Find(long id) => store.First<Account>($"SELECT * FROM account WHERE id = {id}")!;

    /// <summary>The account of a player met at a table, where regulars have another id each time.</summary>
    public Account AccountAtTable(string id) =>
        store.First<Account>($"SELECT * FROM account WHERE unique_id = {id} OR id = (SELECT account FROM match_player WHERE seat = {id})")
        ?? throw new Refusal(VellErrorCode.PlayerNotFound);
}

/// <summary>A player's row in the database, column by column.</summary>
/// <param name="IsRegular">Whether he is a regular, played by the services.</param>
/// <param name="Score">Score of the season, which decides his medal.</param>
/// <param name="Visits">Consecutive days on which he has played.</param>
sealed record Account(
    long Id, string UniqueId, string Name, string NameKey, bool IsRegular, string Gender, int Age, string BirthDate, string? Phone, string? Google,
    string SocialKey, int Score, int Lifetime, int BP, int RandomPlay, int PartyPlay, int Visits, DateTime VisitedAt, DateTime CreatedAt,
    DateTime LastLoginAt)
{
    public int AgeGroup => Age > 16 ? 1 : 0;

    // The generated text would contain his phone number.
    public override string ToString() => UniqueId;
}
