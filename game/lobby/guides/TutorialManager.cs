using System.IO.Enumeration;
using System.Numerics;
using Tarnwick.Match.Client;

namespace Tarnwick.Lobby;

/// <summary>
/// Explains the screen to a new player: if he seems to hesitate, a bubble says what a widget is for. What he has used or read isn't explained again, on any
/// phone.
/// </summary>
/// <param name="above">Canvas for the bubbles.</param>
public sealed class TutorialManager(Canvas above) : MasterWorkerAsync
{
    const string Key = "TutorialSteps";

    /// <summary>Matches after which a player gets no more explanations.</summary>
    const int Known = 3;

    /// <summary>Seconds before a bubble appears, seconds needed to read it, and seconds for which it stays.</summary>
    const double BeforeBubble = 1.2, Reading = 2.5, Time = 7;
    const double CheckInterval = .2;

    readonly HashSet<string> passed = [];
    (TutorialStep Step, Widget Widget, double Since)? seen;
    UiContentMiniPopup? bubble;

    /// <summary>The canvas's size for which the bubble was placed.</summary>
    Vector2 room;

    public required IReadOnlyList<TutorialStep> steps { get; init; }

    public override Task ActiveMasterWorker()
    {
        Run(Lead);
        return Task.CompletedTask;
    }

    async Task Lead(Routine me)
    {
        if (await VellApi.GetProfile() is not { } profile || profile.Display.Played >= Known) return;
        passed.UnionWith(MasterWorkerTutorialManager.Names(await VellApi.GetCustomData(Key)));
        var input = Process.The<Input>();
        input.Released.Add(Touched);
        try
        {
            while (steps.Any(IsNew))
            {
                Look();
                await me.Seconds(CheckInterval);
            }
        }
        finally { input.Released.Remove(Touched); }
    }

    bool IsNew(TutorialStep step) => !passed.Contains(step.stepName);

    void Look()
    {
        // After the window's size has changed, the bubble would point at the wrong place. It is soon shown again.
        if (bubble is not null && above.Room != room) Close();
        if (seen is { } last)
        {
            if (IsNew(last.Step) && IsSeen(last.Widget) && IsFree(last.Step, last.Widget))
            {
                if (bubble is null && Process.Time - last.Since >= BeforeBubble) Say(last.Step, last.Widget);
                else if (bubble is { IsHidden: true }) Pass(last.Step);
                return;
            }
            // A bubble that closed before it could be read is shown again next time.
            if (bubble is not null && Process.Time - last.Since >= BeforeBubble + Reading) Pass(last.Step);
            Close();
        }
        Button[] all = [.. Process.Scenes.All<Button>().Where(static button => button.Interactable)];
        foreach (var step in steps.Where(IsNew))
            // If several buttons match, the lowest one is nearest to the player's thumb.
            if (all.Where(button => Fits(button, step.widget) && IsSeen(button)).MaxBy(static button => button.OnCanvas.Y) is { } widget && IsFree(step, widget))
            {
                seen = (step, widget, Process.Time);
                return;
            }
    }

    static bool Fits(SceneObject at, string name) => FileSystemName.MatchesSimpleExpression(name, at.Name, ignoreCase: false);

    /// <summary>Whether a touch would reach the widget now: nothing covered by a card or message is explained.</summary>
    bool IsSeen(Widget widget)
    {
        if (widget.IsDestroyed || !widget.IsActive || widget.Canvas is not { } canvas) return false;
        return PathTo(Process.The<Input>().Under(canvas.ToScreen(widget.OnCanvas.Centre))).Contains(widget);
    }

    /// <summary>The card around a widget shows what it is about, so the bubble must not cover it.</summary>
    static Widget Card(Widget widget) => PathTo(widget).OfType<OwnPanel>().FirstOrDefault() ?? widget;

    /// <summary>
    /// Whether the bubble would cover neither what the player needs now nor the player concerned. Other bubbles answer a touch, so they go first.
    /// </summary>
    bool IsFree(TutorialStep step, Widget widget)
    {
        if (Process.Scenes.All<UiContentMiniPopup>().Any(other => other != bubble && !other.IsHidden)) return false;
        var card = Card(widget);
        var covered = (bubble ?? Bubble(step, widget)).Covered;
        return !Process.Scenes.All<SeatView>().Any(seat => seat.IsInFocus && Meets(seat))
            && !Process.Scenes.All<Widget>().Any(other =>
                other is OwnPanel or Button && other.Canvas == card.Canvas && !PathTo(other).Contains(card) && Meets(other));

        bool Meets(Widget other)
        {
            if (other is not { IsActive: true, Canvas: { } canvas }) return false;
            var (at, end) = (Place(other.OnCanvas.At), Place(other.OnCanvas.At + other.OnCanvas.Size));
            return at.X < covered.Right && covered.X < end.X && at.Y < covered.Bottom && covered.Y < end.Y;

            Vector2 Place(Vector2 units) => above.FromScreen(canvas.ToScreen(units));
        }
    }

    static IEnumerable<SceneObject> PathTo(SceneObject? from)
    {
        for (var at = from; at is not null; at = at.Parent) yield return at;
    }

    UiContentMiniPopup Bubble(TutorialStep step, Widget widget)
    {
        var made = new UiContentMiniPopup(new() { texts = [new(step.text)] }, UiContentMiniPopup.Above(Card(widget), above), Time);
        made.Place(above);
        return made;
    }

    void Say(TutorialStep step, Widget widget)
    {
        (bubble, room) = (Bubble(step, widget), above.Room);
        above.Add(bubble);
        bubble.Show();
        EventTracerExtensions.AddEvent($"Show Tutorial - {step.stepName}", "Time", $"{Process.Date:HH:mm}");
    }

    void Close()
    {
        bubble?.Close().Detach(this);
        (bubble, seen) = (null, null);
    }

    void Touched(Pointer pointer)
    {
        var touched = PathTo(pointer.Target).ToArray();
        foreach (var step in steps.Where(IsNew).ToArray())
            if ((step.conditions ?? [step.widget]).Any(name => touched.Any(at => Fits(at, name)))) Pass(step);
    }

    void Pass(TutorialStep step)
    {
        passed.Add(step.stepName);
        if (seen?.Step == step) Close();
        VellApi.SetCustomData(Key, VellSimpleJson.SerializeObject(passed)).Detach(this);
    }
}
