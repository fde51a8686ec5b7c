using System.Text.RegularExpressions;
using Tarnwick.Devtools;

namespace Tarnwick.Tests.Match;

public partial class ReturningTests(ITestOutputHelper output)
{
    /// <summary>At moments of all kinds somebody's program ends and he starts it anew; nothing of the match has changed meanwhile.</summary>
    [Theory]
    [InlineData("Classic", 9, 1)]
    [InlineData("GunSlinger", 10, 2)]
    [InlineData("Sniper", 8, 3)]
    [InlineData("Hybird", 8, 4)]
    [InlineData("Classic", 12, 11)]
    [InlineData("GunSlinger", 9, 12)]
    [InlineData("GunSlinger", 12, 14)]
    [InlineData("Hybird", 11, 13)]
    [InlineData("Hybird", 7, 15)]
    public void WhoeverComesBackSeesWhatHeSawBefore(string setup, int players, int seed)
    {
        var evening = new Evening(players, seed, setup: setup, screens: true);
        var (table, chance, compared) = (evening.Table, new Random(seed), new List<string>());
        var faults = new List<string>();
        while (!evening.IsOver)
        {
            table.Clock.Run(chance.NextDouble() * 12);
            if (evening.IsOver) break;
            var seat = chance.Next(players);
            var before = Situation(table, seat);
            // Until all have heard of it.
            table.Clock.Run(.3);
            var shown = table.Phones.ConvertAll(Shown);
            evening.Return(seat);
            table.Clock.Run(3.8);
            var after = table.Phones.ConvertAll(Shown);
            if (!before.SequenceEqual(Situation(table, seat))) continue;
            var state = table.Ask(new MasterJobGetStateMachineCoreStatus()).CurrentStateName;
            compared.Add(state);
            // What has changed on the others' phones too was to change.
            var stayed = Enumerable.Range(0, players).Where(other => other != seat).ToArray();
            string[] missing = [.. shown[seat].Except(after[seat]).Except(stayed.SelectMany(other => shown[other].Except(after[other])))];
            string[] added = [.. after[seat].Except(shown[seat]).Except(stayed.SelectMany(other => after[other].Except(shown[other])))];
            if (missing.Length + added.Length > 0)
                faults.Add($"{table.Clock.Time} {string.Join(' ', table.Phones[seat].Process.Scenes.Find<MasterWorkerNetworkManager>()!.transport.GetClients())} {state} {table.Phones[seat].Id} {table.Ask(new MasterJobFindEntityCharacter(table.Phones[seat].Id)).Entity?.Character.characterName}\n    missing: {string.Join(" | ", missing)}\n    new: {string.Join(" | ", added)}");
        }
        output.WriteLine($"{compared.Count}: {string.Join(' ', compared.CountBy(static state => state))}");
        Assert.True(faults.Count == 0, string.Join('\n', faults));
        Assert.Empty(table.Errors);
    }

    /// <summary>What would change a phone's picture beside the seconds that pass.</summary>
    static string[] Situation(Table table, int seat) =>
    [
        .. table.OfTheMatch(table.Server).Where(static line => !line.StartsWith("countdown", StringComparison.Ordinal)).Select(static line => Seconds().Replace(line, "")),
        $"{table.Ask(new MasterJobGetTurnedPlayerData()).Player?.ConnectionId} {table.Server.Scenes.Find<MasterWorkerTimer>()!.Timer <= 1} {table.Ask(new MasterJobGetSpeakChallenger()).Player?.ConnectionId}",
        .. table.OfThePlayer(table.Server, table.Phones[seat].Id).Where(static line => !line.Contains(StatusEffectsData.DISCONNECT, StringComparison.Ordinal)),
    ];

    /// <summary>All that can be read on a phone, and what its pictures show.</summary>
    static string[] Shown(Phone phone)
    {
        var shown = new List<string>();
        foreach (var canvas in phone.Process.Scenes.All<Canvas>())
            // Announcements and the role's card come once.
            if (canvas.Name is not ("Popups" or "Roles")) Look(canvas, canvas.Name);
        return [.. shown.Distinct().Order()];

        void Look(Widget at, string where)
        {
            if (!at.Active || at.Opacity <= .05f || at.Name is "Phone" or "Mini popup") return;
            if (at is Label { Text.Length: > 0 } label && !label.Text.EndsWith("می‌توانی نوبتت را بدهی", StringComparison.Ordinal)) shown.Add($"{where}: {Digits().Replace(label.Text, "#")}");
            if (at is Image { Picture: { } picture }) shown.Add($"{where}: {picture}");
            foreach (var child in at.Children.OfType<Widget>()) Look(child, child.Name.Length > 0 ? $"{where}/{child.Name}" : where);
        }
    }

    [GeneratedRegex(", \\d+ left")] private static partial Regex Seconds();
    [GeneratedRegex("\\d+")] private static partial Regex Digits();
}
