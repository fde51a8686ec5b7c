using System.Runtime.CompilerServices;

namespace Tarnwick.Services.Api;

/// <summary>Totals of each player's scored matches, updated with each match, so that long histories needn't be read.</summary>
sealed class Tallies(Desk desk)
{
    /// <summary>
    /// Creates the totals, and fills them from earlier matches. A released step can't change with the statements below, so it repeats them.
    /// </summary>
    public const string Schema = """
        CREATE TABLE record (account INTEGER PRIMARY KEY REFERENCES account, played INTEGER NOT NULL, won INTEGER NOT NULL) STRICT;
        CREATE TABLE judged (
            account INTEGER NOT NULL REFERENCES account, name TEXT NOT NULL, tag TEXT NOT NULL, count INTEGER NOT NULL, good INTEGER NOT NULL,
            total REAL NOT NULL, PRIMARY KEY (account, name, tag)) STRICT;

        INSERT INTO record (account, played, won)
        SELECT account, count(*), sum(player.value ->> 'Team' = result ->> 'Winner' AND NOT player.value ->> 'Left')
        FROM match_player JOIN match ON match.id = match JOIN account ON account.id = account, json_each(result, '$.Players') AS player
        WHERE result ->> 'Scored' AND player.value ->> 'UniqId' = unique_id AND player.value ->> 'CharacterName' <> 'Unknown'
        GROUP BY 1;

        INSERT INTO judged (account, name, tag, count, good, total)
        SELECT account, line.value ->> 'Name', line.value ->> 'Tag', count(*), sum(line.value ->> 'Value' > .5), sum(line.value ->> 'Value')
        FROM match_player JOIN match ON match.id = match JOIN account ON account.id = account, json_each(result, '$.Players') AS player,
            json_each(player.value, '$.StatisticsData') AS line
        WHERE result ->> 'Scored' AND player.value ->> 'UniqId' = unique_id AND player.value ->> 'CharacterName' <> 'Unknown'
        GROUP BY 1, 2, 3;
        """;

    const string Records = """
        INSERT INTO record (account, played, won)
        SELECT account, count(*), sum(player.value ->> 'Team' = result ->> 'Winner' AND NOT player.value ->> 'Left')
        FROM match_player JOIN match ON match.id = match JOIN account ON account.id = account, json_each(result, '$.Players') AS player
        """;

    // Each guess about another player has a value from 0 to 1; 0.5 is chance.
    const string Judged = """
        INSERT INTO judged (account, name, tag, count, good, total)
        SELECT account, line.value ->> 'Name', line.value ->> 'Tag', count(*), sum(line.value ->> 'Value' > .5), sum(line.value ->> 'Value')
        FROM match_player JOIN match ON match.id = match JOIN account ON account.id = account, json_each(result, '$.Players') AS player,
            json_each(player.value, '$.StatisticsData') AS line
        """;

    const string Counts = "WHERE result ->> 'Scored' AND player.value ->> 'UniqId' = unique_id AND player.value ->> 'CharacterName' <> 'Unknown'";

    /// <summary>Adds a match whose result was stored.</summary>
    public void Count(string match)
    {
        desk.Store.Run(FormattableStringFactory.Create($$"""
            {{Records}} {{Counts}} AND match.id = {0} GROUP BY 1
            ON CONFLICT DO UPDATE SET played = played + excluded.played, won = won + excluded.won
            """, match));
        desk.Store.Run(FormattableStringFactory.Create($$"""
            {{Judged}} {{Counts}} AND match.id = {0} GROUP BY 1, 2, 3
            ON CONFLICT DO UPDATE SET count = count + excluded.count, good = good + excluded.good, total = total + excluded.total
            """, match));
    }

    public int Count(Account me, Deed deed) => deed switch
    {
        Deed.Matches => desk.Store.First<int>($"SELECT played FROM record WHERE account = {me.Id}"),
        Deed.Wins => desk.Store.First<int>($"SELECT won FROM record WHERE account = {me.Id}"),
        _ => desk.Store.First<int>($"""
            SELECT coalesce(sum(good), 0) FROM judged WHERE account = {me.Id} AND name LIKE {(deed is Deed.Guesses ? "Citizen%" : "Mafia%")}
            """),
    };

    public object Of(Account me)
    {
        var (played, won) = desk.Store.First<(int, int)>($"SELECT played, won FROM record WHERE account = {me.Id}");
        return new
        {
            global_win_rate = played == 0 ? 0 : 100 * won / played, total_match = played, total_win = won,
            character_win_rates = desk.Store.All<(string Name, string Tag, int Count, int Good, double Total)>(
                    $"SELECT name, tag, count, good, total FROM judged WHERE account = {me.Id}")
                .Select(static line => new { name = line.Name, tag = line.Tag, total_count = line.Count, correct_count = line.Good, total_value = line.Total }),
        };
    }
}
