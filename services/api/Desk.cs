namespace Tarnwick.Services.Api;

/// <summary>The store, content and clock that all parts of the API share.</summary>
/// <param name="clock">Tells the time as players read it: they are shown dates as they come.</param>
sealed class Desk(ApiStore store, ApiContent content, Func<DateTime> clock)
{
    public ApiStore Store => store;
    public ApiContent Content => content;
    public DateTime Now => clock();
    public TimeSpan Time() => new(Now.Ticks);
    public Book Book => field ??= new(this);

    public Account Find(long id) => store.First<Account>($"SELECT * FROM account WHERE id = {id}")!;

    /// <summary>A player by the id under which others met him: the regulars have another one at every table.</summary>
    public Account Met(string id) =>
        store.First<Account>($"SELECT * FROM account WHERE unique_id = {id} OR id = (SELECT account FROM match_player WHERE seat = {id})")
        ?? throw new Refusal(VellErrorCode.PlayerNotFound);
}

/// <summary>A player as he is kept, column by column.</summary>
/// <param name="IsRegular">Nobody plays him from a phone: he belongs to the house.</param>
/// <param name="Score">What his medal follows from; it falls with each season.</param>
/// <param name="Visits">Days in a row.</param>
sealed record Account(
    long Id, string UniqueId, string Name, string NameKey, bool IsRegular, string Gender, int Age, string BirthDate, string? Phone, string? Google,
    string SocialKey, int Score, int Lifetime, int BP, int RandomPlay, int PartyPlay, int Visits, DateTime VisitedAt, DateTime CreatedAt,
    DateTime LastLoginAt)
{
    // The compiler would print his telephone too.
    public override string ToString() => UniqueId;
}
