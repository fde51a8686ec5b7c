namespace Tarnwick.Match.Client;

/// <summary>Moderators' commands for a player.</summary>
public enum PlayerAction { Hear, DontHear, Speak, DontSpeak, VoteTarget }

/// <summary>Shows the moderators' panel to players whom the server obeys as moderators, and sends their commands.</summary>
public sealed class MasterWorkerRulingHud(RulingPanel panel) : MasterWorkerAsync, IMasterWorkerOwnerId
{
    PlayerAction? chosen;

    public string OwnerId { get; set; } = "";

    public override Task ActiveMasterWorker()
    {
        panel.buttonNight.Pressed = () => Send(CommandNames.GoNight);
        panel.buttonDay.Pressed = () => Send(CommandNames.GoDay);
        panel.buttonResetVotes.Pressed = () => Send(CommandNames.ResetVotes);
        // A second press cancels the command.
        panel.Asked = action => Choose(chosen == action ? null : action).Detach(this);
        Process.The<Input>().KeyPressed.Add(OnKey);
        MasterBroadcast.SubscripBroadcast(this, (PlayerAddedEvent _) => ShowToModerators());
        MasterBroadcast.SubscripBroadcast(this, (CharacterCreatedEvent _) => ShowToModerators());
        MasterBroadcast.SubscripBroadcast(this, (VoteTargetChangesEvent _) => { panel.MayVote = true; });
        MasterBroadcast.SubscripBroadcast(this, (EndVotingForSpecificPlayerEvent _) => CloseVote());
        MasterBroadcast.SubscripBroadcast(this, (EndVotingEvent _) => CloseVote());
        return Task.CompletedTask;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Process.The<Input>().KeyPressed.Remove(OnKey);
    }

    /// <summary>If the match can be stopped between states, keys let the moderator do so and go on.</summary>
    void OnKey(Key key)
    {
        CommandNames? command = key switch
        {
            Key.H => CommandNames.HoldStates,
            Key.N => CommandNames.GoToNextState,
            Key.G => CommandNames.ReleaseStates,
            Key.P => CommandNames.PauseStates,
            _ => null,
        };
        if (panel.Active && command is { } known) Send(known);
    }

    Task CloseVote()
    {
        panel.MayVote = false;
        return chosen == PlayerAction.VoteTarget ? Choose(null) : Task.CompletedTask;
    }

    async Task ShowToModerators() => panel.Active = await Moderators.IsModerator(OwnerId);

    async Task Choose(PlayerAction? action)
    {
        if (action is null) await MasterJobManager.DoJob(new MasterJobDestroyTargets());
        else await MasterJobManager.DoJob(new MasterJobCreateTargets(action == PlayerAction.VoteTarget ? await WithoutVote() : [], target =>
        {
            Send(action.Value, target);
            Choose(null).Detach(this);
        })
        {
            AtAnyTime = true, Dropped = () => Mark(null),
        });
        Mark(action);
    }

    /// <summary>Players who aren't candidates of the running vote.</summary>
    static async Task<string[]> WithoutVote()
    {
        var candidates = (await MasterJobManager.DoJob(new MasterJobIsVoteTime())).Targets ?? [];
        return [.. (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(false))).Players.Select(static player => player.ConnectionId).Except(candidates)];
    }

    void Mark(PlayerAction? action) => panel.Chosen = chosen = action;

    void Send(PlayerAction action, UiContentCallbackTarget target)
    {
        CustomDynamicData[] player = [new("ControllerId", target.ControllerId), new("EntityId", target.EntityId)];
        switch (action)
        {
            case PlayerAction.Hear or PlayerAction.DontHear:
                Send(CommandNames.SetActiveCommunicationReceiver, [.. player, new("Active", action == PlayerAction.Hear)]);
                break;
            case PlayerAction.Speak or PlayerAction.DontSpeak:
                Send(CommandNames.SetActiveCommunicationSender, [.. player, new("Active", action == PlayerAction.Speak)]);
                break;
            default: Send(CommandNames.SetVoteTarget, player); break;
        }
    }

    void Send(CommandNames command, params CustomDynamicData[] data) =>
        MasterJobManager.DoJob(new MasterJobSendCommand(command, data)).Detach(this);
}
