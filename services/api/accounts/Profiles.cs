using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Tarnwick.Services.Api;

/// <summary>Players' profiles, and everything that a phone is told at sign-in.</summary>
sealed class Profiles(Desk desk, DisplayNames names, Shop shop, Rewards rewards, MatchBook matches, Tallies tallies, Conduct conduct)
{
    const int LongestValue = 64 * 1024, MostStores = 10;
    static readonly string[] keys = ["Deck-List", "CharacterCustomJson", "EmojiCustomJson", "SimpleTutorial", "TutorialSteps"];

    ApiStore Store => desk.Store;

    public object Bundle(long account, string? key, Request form)
    {
        Equip(desk.Find(account));
        rewards.Visit(desk.Find(account));
        Store.Run($"UPDATE account SET last_login_at = {desk.Now} WHERE id = {account}");
        var me = desk.Find(account);
        return new
        {
            auth_key = key, profile = Own(me), currency = desk.Book.Currency(me), inventory = desk.Book.Inventory(me), shop = shop.List(),
            game_data = matches.GameData(me, form),
            custom_data = Store.All<(string Key, string Value)>($"SELECT key, value FROM custom_data WHERE account = {me.Id}").ToDictionary(),
            last_match_data = matches.Last(me, form) ?? MatchBook.NoMatch, filter_version = desk.Content.FilterVersion, spinners = rewards.Wheels(),
            cooldowns = rewards.Cooldowns(me), medals_score = Medals(),
        };
    }

    /// <summary>Gives old accounts what new ones begin with, and a figure to those without one.</summary>
    void Equip(Account me)
    {
        foreach (var item in desk.Content.Store.Start.Items)
            if (desk.Book.Claim(me.Id, $"start/{item}") && !desk.Book.Owns(me.Id, item)) desk.Book.Give(me.Id, new(item), "start");
        if (Store.First<int>($"SELECT count(*) FROM custom_data WHERE account = {me.Id} AND key = 'CharacterCustomJson'") > 0) return;
        var face = RandomNumberGenerator.GetItems<Newcomer>([.. desk.Content.Newcomers.Where(one => one.Gender == me.Gender)], 1)[0];
        if (!desk.Book.Owns(me.Id, face.Id)) desk.Book.Give(me.Id, new(face.Id), "start");
        Store.Run($"INSERT INTO custom_data (account, key, value) VALUES ({me.Id}, 'CharacterCustomJson', {face.Worn})");
    }

    IEnumerable<object> Medals() => desk.Content.Levels.Select((level, at) => new
    {
        medal = level.Medal, medal_level = level.Level, min_score = level.Start,
        max_score = at + 1 < desk.Content.Levels.Count ? desk.Content.Levels[at + 1].Start : int.MaxValue,
    });

    public object Get(Account me) => new { profile = Own(me), currency = desk.Book.Currency(me) };

    object Own(Account me)
    {
        var medal = desk.Content.LevelOf(me.Score);
        // A guest has already given his age, so he isn't asked at tables.
        var isConfirmed = me.BirthDate.Length > 0 || me.Phone is null;
        return new
        {
            display_profile = new
            {
                unique_id = me.UniqueId, notif_id = "", social_key = me.SocialKey, display_name = me.Name, gender = me.Gender, age = me.Age,
                age_group = me.AgeGroup, birth_date = me.BirthDate, birth_date_confirm = isConfirmed ? 1 : 0, total_score = me.Score,
                rank = RankOf(me), total_random_play = me.RandomPlay,
                total_party_play = me.PartyPlay, medal_id = medal.Medal, medal_level = medal.Level, gold = desk.Book.Balance(me.Id, Book.Gold),
                gem = desk.Book.Balance(me.Id, Book.Gems), energy = 0, created_at = me.CreatedAt, authenticate = me.Phone is null ? 0 : 1,
                phone_number = me.Phone ?? "", email = me.Google ?? "", warning_light = conduct.Lights(me), bp = me.BP, group_max_count = Groups.MostGroups,
                min_group_level_to_create_lobby = desk.Content.Groups.TablesFrom, free_name_change = DisplayNames.IsMadeUp(me.Name),
                store_score = StoreScore(me),
                last_match_count_to_check_for_store_score = 20, store_score_show_period = 30, last_login_at = me.LastLoginAt,
            },
            statistics = tallies.Of(me),
        };
    }

    int RankOf(Account player) => Store.First<int>($"SELECT count(*) + 1 FROM account WHERE score > {player.Score}");

    public object Other(Account me, Request form)
    {
        var other = desk.AccountAtTable(form["target_unique_id"]);
        var medal = desk.Content.LevelOf(other.Score);
        return new
        {
            other_profile = new
            {
                display_profile = new
                {
                    unique_id = other.UniqueId, display_name = other.Name, total_score = other.Score, rank = RankOf(other),
                    total_random_play = other.RandomPlay,
                    total_party_play = other.PartyPlay, medal_id = medal.Medal, medal_level = medal.Level, bp = other.BP, created_at = other.CreatedAt,
                    // Others see the day of his last sign-in, but not the time.
                    last_login_at = other.LastLoginAt.Date, gender = other.Gender,
                    custom = Store.First<string>($"SELECT value FROM custom_data WHERE account = {other.Id} AND key = 'CharacterCustomJson'") ?? "",
                },
            },
        };
    }

    public object Rename(Account me, Request form)
    {
        var name = form["display_name"];
        // A repeated request costs nothing.
        if (name == me.Name) return Get(me);
        conduct.Refuse(me, ReportJobName.LIMIT_RENAME);
        names.Check(name, me.Id);
        if (!DisplayNames.IsMadeUp(me.Name)) desk.Book.Pay(me.Id, Book.Gems, desk.Content.Store.Rename, "rename");
        Store.Run($"UPDATE account SET name = {name}, name_key = {DisplayNames.Key(name)} WHERE id = {me.Id}");
        return Get(desk.Find(me.Id));
    }

    /// <summary>The request's phone number is ignored: it has to be proven by a code.</summary>
    public object Complete(Account me, Request form)
    {
        Store.Run($"UPDATE account SET gender = {(form["gender"] == "Female" ? "Female" : "Male")} WHERE id = {me.Id}");
        return Get(desk.Find(me.Id));
    }

    public object SetAge(Account me, Request form)
    {
        Store.Run($"UPDATE account SET age = {Math.Clamp(form.Int("age"), 1, 120)} WHERE id = {me.Id}");
        return Get(desk.Find(me.Id));
    }

    public object? SetBirthDate(Account me, Request form)
    {
        var date = Digits.Plain(form["birth_date"]);
        if (date.Length is 0 or > 20 || !date.All(static c => char.IsAsciiDigit(c) || c is '-' or '/' or ' ' or ':'))
            throw new Refusal(VellErrorCode.InvalidRequest);
        Store.Run($"UPDATE account SET birth_date = {date}, age = {Math.Clamp(form.Int("age"), 1, 120)} WHERE id = {me.Id}");
        return null;
    }

    public object? Keep(Account me, Request form)
    {
        var (key, value) = (form["key"], form["value"]);
        // His clothes are sent to everybody who meets him, so their size is limited.
        var longest = key == "CharacterCustomJson" ? MessageUserConnectionData.LongestCustom : LongestValue;
        if (!keys.Contains(key) || Encoding.UTF8.GetByteCount(value) > longest) throw new Refusal(VellErrorCode.InvalidRequest);
        if (key is "CharacterCustomJson" or "EmojiCustomJson" && !Array.TrueForAll(Worn(value), item => desk.Book.Owns(me.Id, item)))
            throw new Refusal(VellErrorCode.AccessDenied);
        Store.Run($"""
            INSERT INTO custom_data (account, key, value) VALUES ({me.Id}, {key}, {value}) ON CONFLICT (account, key) DO UPDATE SET value = excluded.value
            """);
        return null;
    }

    /// <summary>Items used by an outfit or a bag.</summary>
    static string[] Worn(string json)
    {
        if (json.Length == 0) return [];
        try
        {
            using var outfit = JsonDocument.Parse(json);
            return [.. outfit.RootElement.GetProperty("Items").EnumerateArray().Select(static part => part.GetProperty("outfitId").GetString() ?? "")
                .Where(static id => id.Length > 0).Distinct()];
        }
        catch (Exception e) when (e is JsonException or KeyNotFoundException or InvalidOperationException)
        {
            throw new Refusal(VellErrorCode.InvalidRequest);
        }
    }

    public object Bands()
    {
        var starts = desk.Content.Conduct.Bands;
        return new { bps_range = starts.Select((start, at) => new { id = at + 1, min = start, max = at + 1 < starts.Length ? starts[at + 1] : 101 }) };
    }

    /// <summary>Stars that the player gave each app store; 0 if he may still be asked.</summary>
    Dictionary<string, string> StoreScore(Account me)
    {
        var given = desk.Content.Store.Rated.ToDictionary(static store => store, static _ => "0");
        foreach (var (store, stars) in Store.All<(string, string)>($"SELECT substr(kind, 7), id FROM seen WHERE account = {me.Id} AND kind LIKE 'stars/%'"))
            given[store] = stars;
        return given;
    }

    public object? Rate(Account me, Request form)
    {
        var store = string.Concat(form["release_store"].Where(char.IsAsciiLetterOrDigit).Take(30)).ToLowerInvariant();
        if (store.Length == 0) throw new Refusal(VellErrorCode.InvalidRequest);
        // Limits the number of stores, because a phone could invent names without end.
        if (Store.First<int>($"SELECT count(*) FROM seen WHERE account = {me.Id} AND kind LIKE 'stars/%' AND kind <> {"stars/" + store}") >= MostStores)
            return null;
        Store.Run($"DELETE FROM seen WHERE account = {me.Id} AND kind = {"stars/" + store}");
        Store.Run($"INSERT INTO seen (account, kind, id) VALUES ({me.Id}, {"stars/" + store}, {Math.Clamp(form.Int("score"), 0, 5)})");
        return null;
    }
}
