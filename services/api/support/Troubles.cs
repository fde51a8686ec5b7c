using System.Text.Json;

namespace Tarnwick.Services.Api;

/// <summary>Errors that phones report. Their number is limited, because anybody can send them, even before signing in.</summary>
sealed class Troubles(Desk desk)
{
    const int MostKept = 500, LongestWord = 100, LongestText = 8000;

    readonly Allowance<string> senders = new(atOnce: 10, TimeSpan.FromMinutes(5), desk.Time);

    /// <param name="Phone">The phone's model, never its id, which is used to sign in.</param>
    /// <param name="Player">The player's code, if known.</param>
    public sealed record Trouble(long Id, string Name, string Scene, string Version, string Text, string Phone, string Player, int Times, DateTime At);

    public object? Record(Request form, Account? who) => Keep(form, who, form["error"], form["scene"], form["message"], "", form["device_model"]);

    public object? ReportNamed(Request form, Account? who) =>
        Keep(form, who, form["error_name"], form["scene_name"], form["description"], form["version"], Phone(form["device_info"]));

    /// <summary>The short part of a phone's description that is stored; the full text contains secrets.</summary>
    static string Phone(string told)
    {
        try
        {
            var facts = CustomStringDataExtensions.Deserialize(told);
            return $"{facts.GetData("Device Model")?.value} {facts.GetData("Operating system")?.value}".Trim();
        }
        catch (JsonException) { return ""; }
    }

    /// <summary>Stores an error report. The reply is the same if it was ignored, because a phone that knew would only send more.</summary>
    object? Keep(Request form, Account? who, string name, string scene, string text, string version, string phone)
    {
        if (name.Length == 0 || !senders.TryTake(form.From)) return null;
        Store.Run($"""
            INSERT INTO trouble (name, scene, version, text, phone, player, at)
            VALUES ({Cut(name)}, {Cut(scene)}, {Cut(version)}, {Cut(text, LongestText)}, {Cut(phone)}, {who?.UniqueId ?? ""}, {desk.Now})
            ON CONFLICT DO UPDATE SET times = times + 1, at = excluded.at, player = excluded.player, phone = excluded.phone
            """);
        Store.Run($"DELETE FROM trouble WHERE id IN (SELECT id FROM trouble ORDER BY at DESC, id DESC LIMIT -1 OFFSET {MostKept})");
        return null;
    }

    ApiStore Store => desk.Store;

    static string Cut(string text, int most = LongestWord) => text.Length > most ? text[..most] : text;

    public List<Trouble> All(int most) => Store.All<Trouble>($"""
        SELECT id, name, scene, version, text, phone, player, times, at FROM trouble ORDER BY at DESC, id DESC LIMIT {most}
        """);

    public void Forget(long id) => Store.Run($"DELETE FROM trouble WHERE id = {id}");
}
