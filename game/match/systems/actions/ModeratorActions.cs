namespace Tarnwick.Match.Systems;

// Moderators' actions take effect at once.

/// <summary>Switches the moderator's own microphone on or off during a pause.</summary>
public sealed class ActionSetMicrophoneOn(string name) : BaseAction(name)
{
    public override async Task<bool> Added(IEntity executor, IEntity? target)
    {
        if ((await MasterJobManager.DoJob(new MasterJobGetTimerDetail())).Tag != TimerTag.Extra) return false;
        var seat = (await PlayerOf(executor)).Entity;
        await MasterJobManager.DoJob(new MasterJobReverseMicStatus(seat.EntityId, seat.ControllerId));
        return true;
    }

    public override Task<bool> Removed(IEntity executor, IEntity? target) => Task.FromResult(true);

    public override async Task Refresh(IEntity executor) =>
        await MasterJobManager.DoJob(new MasterJobSetEnablePlayerMicrophone((await PlayerOf(executor)).EntityId, false));
}

public sealed class ActionSetMicrophoneOff(string name) : BaseAction(name)
{
    public override async Task<bool> Added(IEntity executor, IEntity? target)
    {
        await MasterJobManager.DoJob(new MasterJobSetEnablePlayerMicrophone((await PlayerOf(executor)).EntityId, false));
        return true;
    }

    public override Task<bool> Removed(IEntity executor, IEntity? target) => Task.FromResult(true);
}

/// <summary>Recorded without any effect.</summary>
public sealed class ActionBanPlayer(string name) : BaseAction(name)
{
    public override Task<bool> Added(IEntity executor, IEntity? target) => Task.FromResult(true);
    public override Task<bool> Removed(IEntity executor, IEntity? target) => Task.FromResult(true);
}

/// <summary>Mutes a player or unmutes him. Each is possible only after the other.</summary>
public sealed class ActionMutePlayer(string name, bool mutes) : BaseAction(name)
{
    static readonly string[] marks = [StatusEffectsData.UNMUTEPLAYER, StatusEffectsData.MUTEPLAYER];

    public override async Task<bool> Added(IEntity executor, IEntity? target)
    {
        var (mark, other) = mutes ? (marks[1], marks[0]) : (marks[0], marks[1]);
        if (Marks(target!).HaveStatusEffect(mark)) return false;
        BaseStatusEffect Effect(string named) => new(executor.ControllerId, named, StatusEffectsData.GROUP_TYPE_ENDTIMER);
        Marks(target!).RemoveStatusEffect(Effect(other), []);
        Marks(target!).AddStatusEffect(Effect(mark), SyncInfo.Everybody);
        await MasterJobManager.DoJob(new MasterJobSetEnablePlayerMicrophone(target!.EntityId, !mutes));
        return true;
    }
}

public sealed class ActionPauseGame(string name) : BaseAction(name)
{
    public override async Task<bool> Added(IEntity executor, IEntity? target)
    {
        await MasterJobManager.DoJob(new MasterJobPauseRequest(0));
        return true;
    }
}

public sealed class ActionUnPause(string name) : BaseAction(name)
{
    public override async Task<bool> Added(IEntity executor, IEntity? target)
    {
        if ((await MasterJobManager.DoJob(new MasterJobGetTimerDetail())).Tag != TimerTag.Extra) return false;
        await MasterJobManager.DoJob(new MasterJobMutePlayer((await PlayerOf(executor)).EntityId));
        await MasterJobManager.DoJob(new MasterJobMuteAllPlayers());
        await MasterJobManager.DoJob(new MasterJobBreakTimer());
        return true;
    }
}

/// <summary>Kicks a player. He leaves when the scenario next checks who has left.</summary>
public sealed class ActionKickPlayer(string name) : BaseAction(name)
{
    public override async Task<bool> Added(IEntity executor, IEntity? target)
    {
        await MasterJobManager.DoJob(new MasterJobForceLeaveOnePlayer(target!.ControllerId, LeaveReasons.Moderator));
        return true;
    }
}

/// <summary>Withdraws a kick, as long as the player is still in the game.</summary>
public sealed class ActionUndoKickPlayer(string name) : BaseAction(name)
{
    public override async Task<Player[]> Reach()
    {
        var leavers = (await MasterJobManager.DoJob(new MasterJobGetLeavedGames())).LeavedPlayers ?? [];
        return [.. (await MasterJobManager.DoJob(new MasterJobGetAllPlayers(true))).Players.Where(player => Array.Exists(leavers, leaver =>
            leaver.UniqId == player.UniqId && leaver is { Kicked: false, ReasonId: LeaveReasons.Moderator }))];
    }

    public override async Task<bool> Added(IEntity executor, IEntity? target)
    {
        await MasterJobManager.DoJob(new MasterJobUndoLeaveForOnePlayer(target!.ControllerId));
        return true;
    }
}

/// <summary>Shows a moderator everybody's role for a while. Can be repeated at once, and by several moderators.</summary>
public sealed class ActionShowPlayerRole(string name) : BaseAction(name)
{
    const float Seconds = 10;

    public override async Task<bool> Added(IEntity executor, IEntity? target)
    {
        foreach (var role in (await MasterJobManager.DoJob(new MasterJobGetAllCharacterEntities(TeamNames.Unknown))).Characters)
            if ((await MasterJobManager.DoJob(new MasterJobGetPlayer(role.ControllerId))).Player is { } player)
                Marks(player.Entity).Add(
                    new StatusEffectStackOwner(executor.ControllerId, $"{role.Character.characterName}{StatusEffectsData.REVEALED}",
                        StatusEffectsData.GROUP_TYPE_ENDTIMER)
                    {
                        Duration = Seconds,
                    },
                    SyncInfo.Only(executor.ControllerId));
        return true;
    }
}
