using System.Text.Json;

namespace Tarnwick.Match.Client;

/// <summary>Lets the player say something without words: to the speaker while he listens, and of another while he speaks himself.</summary>
/// <param name="table">Where the panel stands beside whoever was touched.</param>
public sealed class MasterWorkerGesturesHud(UiContentButtonStatusEffect uiContentEmoji, EmojiBagView emojiBag, TargetCoverView statusEffectPanel, Panel table)
    : MasterWorkerAsync, IMasterWorkerOwnerId
{
    /// <summary>What everybody has in his bag who hasn't filled it himself.</summary>
    static readonly string[] common = ["2-1-0-1", "2-1-0-2", "2-1-0-3", "2-1-0-4", "2-1-0-5", "2-1-0-6"];

    const float ThumbTime = 2.5f, EmojiTime = 4, OpinionTime = 5;
    const double adjectiveCooldown = 5;

    IEntity? targetEntity;
    string speaker = "";

    public string OwnerId { get; set; } = "";

    public override Task ActiveMasterWorker()
    {
        table.Add(statusEffectPanel);
        emojiBag.Fill(Stored(), (name, isEmoji) =>
        {
            emojiBag.Hide();
            uiContentEmoji.GoToCooldown(adjectiveCooldown);
            Send(name, isEmoji ? EmojiTime : ThumbTime).Detach(this);
        });
        uiContentEmoji.Pressed = emojiBag.Show;
        statusEffectPanel.target.Pressed = () => Point(StatusEffectsData.TARGET);
        statusEffectPanel.cover.Pressed = () => Point(StatusEffectsData.COVER);
        MasterBroadcast.SubscripBroadcast(this, (TurnSpeakPlayerStartEvent turn) => Listen(turn.ControllerId, true));
        MasterBroadcast.SubscripBroadcast(this, (TurnSpeakPlayerEndEvent _) => Listen("", false));
        // On the last day all speak at once.
        MasterBroadcast.SubscripBroadcast(this, (StateMachineChangeStateEvent match) => Listen("", match.CurrentStateName == "LastDay"));
        return Task.CompletedTask;
    }

    async Task Listen(string speaker, bool mayReact)
    {
        this.speaker = speaker;
        emojiBag.Hide();
        statusEffectPanel.Hide();
        uiContentEmoji.Active = mayReact && !(await MasterJobManager.DoJob(new MasterJobIsPlayerDead(OwnerId))).IsDead;
    }

    /// <summary>The bag as the player has filled it in the lobby.</summary>
    EmojiData[] Stored()
    {
        var stored = PublicData.Instance.dataHandler.Text(PublicDataKeys.EmojiCustomJson);
        try
        {
            if (!string.IsNullOrWhiteSpace(stored))
                return [.. JsonHelper.FromJson<EmojiData>(stored).Where(static emoji => !string.IsNullOrWhiteSpace(emoji?.outfitId))];
        }
        catch (JsonException e) { Process.Log.Error("Emoji Bag", e.Message); }
        return [.. common.Select(static (id, slot) => new EmojiData(false, slot, id))];
    }

    /// <summary>The speaker has touched somebody.</summary>
    public void Touch(SeatView seat)
    {
        if (speaker != OwnerId || speaker.Length == 0 || seat.Player.ConnectionId == OwnerId || seat.IsDead) return;
        targetEntity = seat.Player.Entity;
        statusEffectPanel.ShowAt(seat);
    }

    void Point(string effect)
    {
        statusEffectPanel.Hide();
        if (targetEntity is { } target) Send(effect, OpinionTime, target).Detach(this);
    }

    /// <summary>Has the effect shown at another's seat, or at the player's own.</summary>
    async Task Send(string effect, float time, IEntity? target = null)
    {
        if ((await MasterJobManager.DoJob(new MasterJobGetPlayer(OwnerId))).Player is { } me)
            await MasterJobManager.DoJob(new MasterJobSendCommand(CommandNames.AddStatusEffectDurable,
                new("EntityId", target?.EntityId ?? me.EntityId), new("ApplierId", OwnerId), new("ApplierEntityId", me.EntityId),
                new("Name", effect), new("Self", target is null), new("SyncType", 0), new("SyncTarget", ""), new("Time", time)));
    }
}
