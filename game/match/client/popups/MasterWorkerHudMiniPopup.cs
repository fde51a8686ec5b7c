using System.Numerics;

namespace Tarnwick.Match.Client;

/// <summary>Shows a message in a bubble for some seconds. It points at a position relative to the middle of the screen.</summary>
public readonly record struct MasterJobCreateNewMiniPopup(string Group, string MessageName, Vector2 Position, double FadeTime) : IMasterJobArgs
{
    /// <summary>Whether the message is no longer needed, and can close early.</summary>
    public Func<bool>? IsOver { get; init; }

    /// <summary>Replaces the message's first text.</summary>
    public string? Text { get; init; }

    /// <summary>Whether the bubble hangs below the position instead of standing above it.</summary>
    public bool IsBelow { get; init; }
}

/// <summary>Explains in small bubbles why something can't be done, and what the player has to know at once.</summary>
/// <param name="atHand">Buttons that lie just below the nearest players in an upright window.</param>
public sealed class MasterWorkerHudMiniPopup(Canvas parent, Widget atHand) : MasterWorkerAsync, IMasterWorkerOwnerId
{
    const string Actions = "Action";

    /// <summary>Seconds that slow readers need. A long text stays longer than it was asked to.</summary>
    const double TimePerLetter = .08;

    UiContentMiniPopup? shown;

    public string OwnerId { get; set; } = "";

    public override Task ActiveMasterWorker()
    {
        MasterJobManager.SubscriptJob<MasterJobCreateNewMiniPopup>(this, Create);
        MasterBroadcast.SubscripBroadcast<AttributeChangedEvent>(this, AttributeChanged);
        return Task.CompletedTask;
    }

    async Task Create(MasterJobCreateNewMiniPopup job)
    {
        if ((await MasterJobManager.DoJob(new MasterJobGetPopupMessage(job.Group, job.MessageName))).Message is not { } message) return;
        if (job.Text is { } text) message = message with { texts = [new(text)] };
        var seconds = Math.Max(job.FadeTime, message.texts.Sum(static text => text.GetText().Length) * TimePerLetter);
        var popup = new UiContentMiniPopup(message, job.Position, seconds, job.IsOver, job.IsBelow);
        // Two would cover each other.
        shown?.Close().Detach(this);
        shown = popup;
        parent.Add(popup);
        popup.Place(parent);
        popup.Show();
    }

    /// <summary>Shows a message at a widget, such as why it can't be used.</summary>
    /// <param name="panel">A panel above the widget that the message mustn't cover.</param>
    public void Explain(Widget widget, string message, double seconds = 2, Func<bool>? isOver = null, string? text = null, Widget? panel = null)
    {
        if (widget.Canvas is null) return;
        // The player may have to touch one of those who sit above the button.
        var isBelow = !GameProcess.Current.The<Screen>().IsWide && atHand.Below<Widget>().Contains(widget);
        var at = isBelow ? UiContentMiniPopup.Below(widget, parent) : UiContentMiniPopup.Above(widget, parent);
        if (panel is { IsActive: true } && !isBelow) at.Y = UiContentMiniPopup.Above(panel, parent).Y;
        Create(new(Actions, message, at, seconds) { IsOver = isOver, Text = text, IsBelow = isBelow }).Detach(this);
    }

    /// <summary>Tells the commando that he was shot, because he can shoot back only in the same night.</summary>
    async Task AttributeChanged(AttributeChangedEvent told)
    {
        if (told is not { Entity: EntityPlayer player, AttributeName: AttributesData.ATTRIBUTE_HEALTH, Current: 0 }
            || player.ControllerId != OwnerId) return;
        if ((await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(OwnerId))).Entity?.Character.characterName == CharacterNames.Commando
            && (await MasterJobManager.DoJob(new MasterJobIsNight())).IsNight)
            await Create(new(Actions, "Commando Is Hitted", default, 5));
    }
}
