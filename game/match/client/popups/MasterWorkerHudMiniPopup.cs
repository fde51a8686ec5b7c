using System.Numerics;

namespace Tarnwick.Match.Client;

/// <summary>Shows a bubble with a message of the data for some seconds. It points at a place, counted from the middle of the screen.</summary>
public readonly record struct MasterJobCreateNewMiniPopup(string Group, string MessageName, Vector2 Position, double FadeTime) : IMasterJobArgs
{
    /// <summary>Whether it has nothing more to say, however much of its time is left.</summary>
    public Func<bool>? IsOver { get; init; }

    /// <summary>Stands in place of the message's first text.</summary>
    public string? Text { get; init; }
}

/// <summary>Says in small bubbles why something can't be done, and what the player must know at once.</summary>
public sealed class MasterWorkerHudMiniPopup(Canvas parent) : MasterWorkerAsync, IMasterWorkerOwnerId
{
    const string Actions = "Action";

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
        var popup = new UiContentMiniPopup(message, job.Position, job.FadeTime, job.IsOver);
        parent.Add(popup);
        popup.Place(parent);
        popup.Show();
    }

    /// <summary>Says above a widget why it can't be used, or what it does.</summary>
    public void Explain(Widget widget, string message, double seconds = 2, Func<bool>? isOver = null, string? text = null)
    {
        if (widget.Canvas is null) return;
        Create(new(Actions, message, UiContentMiniPopup.Above(widget, parent), seconds) { IsOver = isOver, Text = text }).Detach(this);
    }

    /// <summary>The commando strikes back in the night in which he was hit, so he must hear of it.</summary>
    async Task AttributeChanged(AttributeChangedEvent told)
    {
        if (told is not { Entity: EntityPlayer player, AttributeName: AttributesData.ATTRIBUTE_HEALTH, Current: 0 }
            || player.ControllerId != OwnerId) return;
        if ((await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(OwnerId))).Entity?.Character.characterName == CharacterNames.Commando
            && (await MasterJobManager.DoJob(new MasterJobIsNight())).IsNight)
            await Create(new(Actions, "Commando Is Hitted", default, 5));
    }
}
