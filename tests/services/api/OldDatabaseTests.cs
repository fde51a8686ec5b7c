using Microsoft.Data.Sqlite;

namespace Tarnwick.Tests.Services.Api;

public sealed class OldDatabaseTests
{
    [Fact]
    public void ADatabaseOfTheFirstReleaseIsUpgraded()
    {
        var file = Path.GetTempFileName();
        using (var old = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = file, Pooling = false }.ToString()))
        {
            old.Open();
            using var release = old.CreateCommand();
            release.CommandText = File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "services/api/first-release.sql"));
            release.ExecuteNonQuery();
        }
        using var house = new House(file);
        var login = house.Ask("Login", ("device_id", "old phone"))["response"]!;
        var profile = login["profile"]!;
        Assert.Equal("قدیمی 90 7", $"{profile["display_profile"]!["display_name"]} {login["currency"]!["gold"]} {login["currency"]!["gem"]}");
        var played = profile["statistics"]!;
        Assert.Equal("1 1 0.75", $"{played["total_match"]} {played["total_win"]} {played["character_win_rates"]![0]!["total_value"]}");
        Assert.Equal(0, Guest.Error(house.Guest("تازه‌وارد".Replace("\u200C", " ")).SignedUp));
    }
}
