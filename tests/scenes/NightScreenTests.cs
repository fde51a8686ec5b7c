using Tarnwick.Look;
using Tarnwick.Match.Client;
using Tarnwick.Tests.Match;
using static SDL.SDL3;

namespace Tarnwick.Tests.Scenes;

[Collection("Windows")]
public class NightScreenTests
{
    readonly Table table = new(6, plays: true, change: static match => match with
    {
        // Everybody except the godfather is a doctor.
        Deck = new DeckInformation("میز", [CharacterNames.Dun, .. Enumerable.Repeat(CharacterNames.Doctor, 5)],
            DeckInformationSettings.Create() with { SpeakTime = 5 }, []).Write(),
    });

    GameProcess Me => table.Phones[0].Process;
    UiContentTarget[] Targets => [.. Me.Scenes.All<UiContentTarget>()];
    string[] Marked =>
        [.. Me.Scenes.All<SeatView>().Where(static seat => seat.Below<UiContentStatusEffect>().Any()).Select(static seat => seat.Player.ConnectionId)];

    /// <summary>A person at the real window who touches only what he sees.</summary>
    [Fact]
    public void ANightIsPlayedByClicksAlone()
    {
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "x11,dummy"u8);
        Me.Use(Controls.Theme);
        using var window = new Window(Me, "Test", 360, 800);
        foreach (var phone in table.Phones) phone.Process.FramesASecond = 15;
        table.JoinAll();
        var sleeps = new List<string>();
        bool Until(Func<bool> seen)
        {
            for (var end = table.Clock.Time + 600; !seen() && table.Clock.Time < end; table.Clock.Run(.5))
            {
                window.Refresh();
                if (Me.Scenes.Find<NightPanel>() is { } night) sleeps.Add(((Label)night.Children[0]).Text);
            }
            return seen();
        }

        Assert.True(Until(() => Targets.Length > 0), "He is never asked for anybody.");
        Assert.Contains(sleeps, static title => title.StartsWith("خوابی؛ تا صبح", StringComparison.Ordinal));
        Assert.Null(Me.Scenes.Find<NightPanel>());
        Assert.Empty(Marked);

        Tap(Targets[0]);
        Assert.True(Until(() => Marked.Length > 0), "He doesn't see whom he has chosen.");
        Tap(Me.Scenes.Find<ActionsPanel>()!.cancelExecutedActions);
        Assert.True(Until(() => Marked.Length == 0 && Targets.Length > 0), "He can't choose anew.");
        var other = Targets[^1];
        Tap(other);
        Assert.True(Until(() => Marked.Length > 0), "His second choice is lost.");

        Assert.Equal(other.Name, $"Target {Marked.Single()}");
        var actions = table.Server.Scenes.Find<MasterWorkerActionManager>()!;
        Assert.Equal(Marked, actions.WaitingOf(table.Phones[0].Id).Select(static chosen => chosen.TargetCid));
        Assert.Empty(table.Errors);
    }

    void Tap(Button button) => Me.Run(() => Me.The<Input>().TapOn(button));
}
