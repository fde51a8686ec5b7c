/*
 * Fills a temporary SQLite file from the SQL dump of an earlier release, starts a House on it, and
 * checks through ordinary requests that the player's data survived. It then signs up a newcomer
 * and compares the table layout with that of a House started without a file. The dump must be
 * loaded and its connection closed before the House opens the file.
 */
using Microsoft.Data.Sqlite;

namespace Tarnwick.Tests.Services.Api;

public sealed class OldDatabaseTests
{
    /// <param name="release">A dump of the database as an earlier release left it.</param>
    /// <param name="owned">The player's name, gold and gems.</param>
    /// <param name="played">His matches, victories and guesses.</param>
    /// <param name="society">His friends, his group, and what was last written there.</param>
    [Theory]
    [InlineData("first-release", "قدیمی 90 7", "1 1 0.75", "")]
    [InlineData("eight-steps", "مهسا 330 490", "1 1 ", "بابک رفیقان سلام به همه")]
    public void AnOldDatabaseIsUpgraded(string release, string owned, string played, string society)
    {
        var file = Path.GetTempFileName();
        // Without pooling, disposing the connection really closes the file; a pooled one would
        // stay open while the House starts on it.
        using (var old = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString()))
        {
            old.Open();
            using var dump = old.CreateCommand();
            dump.CommandText = File.ReadAllText(Path.Combine(AppContext.BaseDirectory, $"services/api/{release}.sql"));
            dump.ExecuteNonQuery();
        }
        using var house = new House(file);
        var login = house.Ask("Login", ("device_id", "old phone"))["response"]!;
        var (profile, told) = (login["profile"]!["display_profile"]!, login["profile"]!["statistics"]!);
        Assert.Equal(owned, $"{profile["display_name"]} {login["currency"]!["gold"]} {login["currency"]!["gem"]}");
        // A missing rate prints as nothing, which is why one case expects "1 1 " with a trailing
        // blank.
        Assert.Equal(played, $"{told["total_match"]} {told["total_win"]} {told["character_win_rates"]!.AsArray().FirstOrDefault()?["total_value"]}");
        Assert.Equal(society, Society());
        Assert.Equal(0, Guest.Error(house.Guest("تازه‌وارد".Replace("\u200C", " ")).SignedUp));

        // Its tables have the columns of a new database, in the same order.
        using var fresh = new House();
        // Yields one string of "table.column type" entries, sorted by table and then by column
        // position, so a column added in another place also fails the comparison.
        const string columns = """
            SELECT group_concat(about) FROM (SELECT master.name || '.' || col.name || ' ' || col.type AS about FROM sqlite_master AS master
            JOIN pragma_table_info(master.name) AS col WHERE master.type = 'table' ORDER BY master.name, col.cid)
            """;
        Assert.Equal(fresh.Run(columns), house.Run(columns));

        string Society()
        {
            System.Text.Json.Nodes.JsonNode Ask(string tag, params (string, object)[] fields) =>
                house.Ask(tag, [("device_id", "old phone"), ("unique_id", profile["unique_id"]!), .. fields])["response"]!;
            // An answer without friends ends here, giving the empty text that the first case
            // expects.
            if (Ask("GetFriends")["friends"] is not { } friends) return "";
            var group = Ask("GetGroups")["groups"]![0]!["group"]!;
            return $"{friends[0]!["DisplayName"]} {group["Name"]} {Ask("GetMessages", ("channel_id", $"3.{group["Id"]}"))["messages"]![0]!["Text"]}";
        }
    }
}
