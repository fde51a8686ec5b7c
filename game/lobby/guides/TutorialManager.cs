using System.IO.Enumeration;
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

    /// <summary>Height of a bubble with two lines.</summary>
    const float Height = 200;

    readonly HashSet<string> passed = [];
    (TutorialStep Step, Widget Widget, double Since)? seen;
    UiContentMiniPopup? bubble;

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
        if (seen is { } last)
        {
            if (IsNew(last.Step) && IsSeen(last.Widget) && IsFree(last.Widget))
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
            if (all.Where(button => Fits(button, step.widget) && IsSeen(button)).MaxBy(static button => button.OnCanvas.Y) is { } widget && IsFree(widget))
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

    /// <summary>Whether a bubble there would cover neither the buttons that the player needs now nor the players concerned.</summary>
    bool IsFree(Widget widget) =>
        Card(widget) is var card && !Process.Scenes.All<OwnPanel>().Any(panel => panel != card && panel.OnCanvas.Y < card.OnCanvas.Y)
            && !Process.Scenes.All<SeatView>().Any(seat => seat.IsInFocus && IsRightAbove(card, seat))
            && !Process.Scenes.All<Button>().Any(button => button.IsActive && button.Canvas == card.Canvas && Meets(card, button));

    /// <summary>Whether a bubble above the card would cover the button.</summary>
    static bool Meets(Widget card, Widget button) =>
        card.OnCanvas.Y - button.OnCanvas.Bottom is > -1 and < Height && button.OnCanvas.X < card.OnCanvas.Right && card.OnCanvas.X < button.OnCanvas.Right;

    bool IsRightAbove(Widget card, Widget seat)
    {
        var gap = above.FromScreen(card.Canvas!.ToScreen(card.OnCanvas.At)).Y - above.FromScreen(seat.Canvas!.ToScreen(new(0, seat.OnCanvas.Bottom))).Y;
        return !Process.The<Screen>().IsWide && gap < Height;
    }

    static IEnumerable<SceneObject> PathTo(SceneObject? from)
    {
        for (var at = from; at is not null; at = at.Parent) yield return at;
    }

    void Say(TutorialStep step, Widget widget)
    {
        bubble = new(new() { texts = [new(step.text)] }, UiContentMiniPopup.Above(Card(widget), above), Time);
        above.Add(bubble);
        bubble.Place(above);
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
