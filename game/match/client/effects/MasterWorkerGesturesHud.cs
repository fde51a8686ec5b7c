using System.Text.Json;

namespace Tarnwick.Match.Client;

/// <summary>Holds while players speak one after another.</summary>
public sealed class ConditionCanUseTargetCover : ConditionObject
{
    public override async Task<bool> CheckCondition(IConditionTarget? iTarget, CustomDynamicDataHandler variableHandler) =>
        (await MasterJobManager.DoJob(new MasterJobGetStateMachineCoreStatus())).CurrentStateName is "Speaking" or "FirstDaySpeaking" or "DefenseSpeaking" or "LastWord";
}

/// <summary>Lets the player send gestures: to the speaker while he listens, and about others while he speaks.</summary>
/// <param name="opinions">Buttons to choose first an opinion and then a player.</param>
/// <param name="table">Contains the panel beside a touched player.</param>
public sealed class MasterWorkerGesturesHud(
    UiContentButtonStatusEffect uiContentEmoji, EmojiBagView emojiBag, TargetCoverView statusEffectPanel, OpinionButtons opinions, Panel table)
    : MasterWorkerAsync, IMasterWorkerOwnerId
{
    /// <summary>For players who haven't chosen emojis of their own.</summary>
    static readonly string[] defaultEmojis = ["2-1-0-1", "2-1-0-2", "2-1-0-3", "2-1-0-4", "2-1-0-5", "2-1-0-6"];

    const float ThumbTime = 2.5f, EmojiTime = 4, OpinionTime = 5;
    const double adjectiveCooldown = 5;

    IEntity? targetEntity;
    string speaker = "";
    bool mayReact;

    public string OwnerId { get; set; } = "";

    /// <summary>When the player can choose others for an opinion; always if it isn't set.</summary>
    public ConditionObject? conditionUseTargetCover { get; init; }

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
        statusEffectPanel.close.Pressed = statusEffectPanel.Hide;
        opinions.target.Pressed = () => IfAllowed(() => ChooseTarget(StatusEffectsData.TARGET));
        opinions.cover.Pressed = () => IfAllowed(() => ChooseTarget(StatusEffectsData.COVER));
        Process.The<Input>().Pressed.Add(OnPressed);
        MasterBroadcast.SubscripBroadcast(this, (TurnSpeakPlayerStartEvent turn) => Listen(turn.ControllerId, true));
        MasterBroadcast.SubscripBroadcast(this, (TurnSpeakPlayerEndEvent _) => Listen("", false));
        // On the last day everybody speaks at the same time.
        MasterBroadcast.SubscripBroadcast(this, (StateMachineChangeStateEvent match) => Listen("", match.CurrentStateName == "LastDay"));
        MasterBroadcast.SubscripBroadcast(this, (DisconnectedPlayersChangedEvent _) => OfferEmojis());
        return Task.CompletedTask;
    }

    Task Listen(string speaker, bool mayReact)
    {
        (this.speaker, this.mayReact) = (speaker, mayReact);
        opinions.Chosen = null;
        emojiBag.Hide();
        statusEffectPanel.Hide();
        return OfferEmojis();
    }

    /// <summary>During his own speech, a player can't show gestures on himself. Nor can he once he is out.</summary>
    async Task OfferEmojis() =>
        uiContentEmoji.Active = mayReact && speaker != OwnerId && !(await MasterJobManager.DoJob(new MasterJobIsPlayerDead(OwnerId))).IsDead;

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Process.The<Input>().Pressed.Remove(OnPressed);
    }

    /// <summary>The emojis that the player has chosen in the lobby.</summary>
    EmojiData[] Stored()
    {
        var stored = PublicData.Instance.dataHandler.Text(PublicDataKeys.EmojiCustomJson);
        try
        {
            if (!string.IsNullOrWhiteSpace(stored))
                return [.. JsonHelper.FromJson<EmojiData>(stored).Where(static emoji => !string.IsNullOrWhiteSpace(emoji?.outfitId))];
        }
        catch (JsonException e) { Process.Log.Error("Emoji Bag", e.Message); }
        return [.. defaultEmojis.Select(static (id, slot) => new EmojiData(false, slot, id))];
    }

    void IfAllowed(Action act)
    {
        if (conditionUseTargetCover is null) act();
        else Ask().Detach(this);

        async Task Ask()
        {
            if (await conditionUseTargetCover.CheckCondition(null, new())) act();
        }
    }

    /// <summary>Called when the speaker touches another player.</summary>
    public void Touch(SeatView seat) => IfAllowed(() => ShowPanel(seat));

    void ShowPanel(SeatView seat)
    {
        if (speaker != OwnerId || speaker.Length == 0 || seat.Player.ConnectionId == OwnerId || seat.IsDead) return;
        targetEntity = seat.Player.Entity;
        statusEffectPanel.ShowAt(seat);
    }

    void Point(string effect)
    {
        statusEffectPanel.Hide();
        if (targetEntity is { } target) Send(effect, OpinionTime, target.EntityId).Detach(this);
    }

    /// <summary>Lets the speaker choose a player for this opinion. A second press withdraws it.</summary>
    void ChooseTarget(string effect)
    {
        statusEffectPanel.Hide();
        var isSame = opinions.Chosen == effect;
        if (isSame) MasterJobManager.DoJob(new MasterJobDestroyTargets()).Detach(this);
        else MasterJobManager.DoJob(new MasterJobCreateTargets([OwnerId], target =>
        {
            opinions.Chosen = null;
            MasterJobManager.DoJob(new MasterJobDestroyTargets()).Detach(this);
            Send(effect, OpinionTime, target.EntityId).Detach(this);
        })
        {
            Icon = new(OpinionButtons.IconOf(effect)), Colour = OpinionButtons.ColourOf(effect), Dropped = () => opinions.Chosen = null,
        }).Detach(this);
        // Last, because the new request has dropped that of the other opinion.
        opinions.Chosen = isSame ? null : effect;
    }

    /// <summary>A touch outside of the panel closes it.</summary>
    void OnPressed(Pointer pointer)
    {
        for (SceneObject? at = pointer.Target; at is not null; at = at.Parent)
            if (at == statusEffectPanel) return;
        statusEffectPanel.Hide();
    }

    /// <summary>Shows a gesture at another player's seat, or by default at the player's own.</summary>
    async Task Send(string effect, float time, int? target = null)
    {
        if ((await MasterJobManager.DoJob(new MasterJobGetPlayer(OwnerId))).Player is { } me)
            await MasterJobManager.DoJob(new MasterJobSendCommand(CommandNames.AddStatusEffectDurable,
                new("EntityId", target ?? me.EntityId), new("ApplierId", OwnerId), new("ApplierEntityId", me.EntityId),
                new("Name", effect), new("Self", target is null), new("SyncType", 0), new("SyncTarget", ""), new("Time", time)));
    }
}
