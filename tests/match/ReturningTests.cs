using System.Text.RegularExpressions;

namespace Tarnwick.Tests.Match;

public partial class ReturningTests(ITestOutputHelper output)
{
    /// <summary>At all kinds of moments a player's program ends. When he has started it again, he must see what he saw before.</summary>
    [Theory]
    [InlineData("Classic", 9, 1)]
    [InlineData("GunSlinger", 10, 2)]
    [InlineData("Sniper", 8, 3)]
    [InlineData("Hybird", 8, 4)]
    [InlineData("Russian", 9, 5)]
    public void ARestartedPhoneShowsTheSameAsBefore(string setup, int players, int seed)
    {
        var evening = new Evening(players, seed, setup: setup, screens: true);
        var (table, chance) = (evening.Table, new Random(seed));
        var (compared, faults) = (new List<string>(), new List<string>());
        while (!evening.IsOver)
        {
            table.Clock.Run(chance.NextDouble() * 25);
            var seat = chance.Next(players);
            var situation = Situation(table, seat);
            // Until all phones have heard of it.
            table.Clock.Run(.3);
            var before = table.Phones.ConvertAll(Shown);
            evening.Return(seat);
            table.Clock.Run(3.8);
            var after = table.Phones.ConvertAll(Shown);
            if (evening.IsOver || !situation.SequenceEqual(Situation(table, seat))) continue;

            compared.Add(evening.States.LastOrDefault("Initializing"));
            // Ignores changes that other phones show, too.
            var stayed = Enumerable.Range(0, players).Where(other => other != seat).ToArray();
            var missing = string.Join(" | ", before[seat].Except(after[seat]).Except(stayed.SelectMany(other => before[other].Except(after[other]))));
            var added = string.Join(" | ", after[seat].Except(before[seat]).Except(stayed.SelectMany(other => after[other].Except(before[other])))
                // A player who is just being dealt his role gets the small card a moment later.
                .Where(line => compared[^1] != "ShowRoles" || !line.StartsWith("Hud/Own/Role card", StringComparison.Ordinal)));
            if (missing.Length + added.Length > 0) faults.Add($"{compared[^1]} {table.Phones[seat].Id}\n  lost: {missing}\n  new: {added}");
        }
        output.WriteLine($"{compared.Count} returns: {string.Join(' ', compared.CountBy(static state => state))}");
        Assert.True(faults.Count == 0, string.Join('\n', faults));
        Assert.Empty(table.Errors);
    }

    /// <summary>Everything that affects a phone's screen, except the passing seconds.</summary>
    static string[] Situation(Table table, int seat) =>
    [
        .. table.OfTheMatch(table.Server).Where(static line => !line.StartsWith("countdown", StringComparison.Ordinal))
            .Select(static line => Seconds().Replace(line, "")),
        $"{table.Ask(new MasterJobGetTurnedPlayerData()).Player?.ConnectionId} {table.Ask(new MasterJobGetSpeakChallenger()).Player?.ConnectionId}",
        $"ends now: {table.Server.Scenes.Find<MasterWorkerTimer>()!.Timer <= 1}",
        .. table.OfThePlayer(table.Server, table.Phones[seat].Id).Where(static line => !line.Contains(StatusEffectsData.DISCONNECT, StringComparison.Ordinal)),
    ];

    /// <summary>All texts and pictures on a phone's screen.</summary>
    static string[] Shown(Phone phone)
    {
        var shown = new HashSet<string>();
        foreach (var canvas in phone.Process.Scenes.All<Canvas>())
            // Announcements and the role's description aren't repeated.
            if (canvas.Name is not ("Popups" or "Roles")) Look(canvas, canvas.Name);
        return [.. shown];

        void Look(Widget at, string where)
        {
            if (!at.Active || at.Opacity <= .05f || at.Name is "Phone" or "Mini popup") return;
            // A choice that isn't confirmed yet exists only on the phone itself.
            if (at.Name.StartsWith("Target ", StringComparison.Ordinal) || at is Label && where == "Hud/Own/Actions") return;
            // The seconds until the player can pass on his turn are counted on his phone only.
            if (at is Label { Text.Length: > 0 } label && $"{where}: {Digits().Replace(label.Text, "#")}" is var line && line != "Hud/Own/My turn/Next: #")
                shown.Add(line);
            if (at is Image { Picture: { } picture }) shown.Add($"{where}: {picture}");
            foreach (var child in at.Children.OfType<Widget>()) Look(child, child.Name.Length > 0 ? $"{where}/{child.Name}" : where);
        }
    }

    [GeneratedRegex(", \\d+ left")] private static partial Regex Seconds();
    [GeneratedRegex("\\d+")] private static partial Regex Digits();
}
