namespace Tarnwick.Match.Net;

/// <summary>Requests that a phone can send to the match server.</summary>
public enum CommandNames
{
    GoNight, GoDay, SetActiveCommunicationReceiver, SetActiveCommunicationSender,
    AddStatusEffect, AddStatusEffectDurable, RemoveStatusEffect, RemoveStatusDurableEffect,
    PlayerAddVote, PlayerRemoveVote, SetVoteTarget, StartVoting, EndVoting, ResetVotes,
    AddAction, RemoveAction, StatusQueryVote, SetPlayerRequest, AcceptPlayerRequest, RejectPlayerRequest,
    GoNextPlayer, PlayerStats, ActionSelect, ChangePlayerCharacterStatus,
    StartReport, AcceptReport, RejectReport, ChallengeRequest, RequestForIndicatorList, AddOn, UseAbility,
    HoldStates, GoToNextState, ReleaseStates, PauseStates,
}

/// <summary>A request. On the server the sender is taken from the connection. Never trust an id in the data where the sender is meant.</summary>
public sealed record BaseCommand(CommandNames Name, CustomDynamicDataHandler DataHandler, string SenderId = "");

public sealed record CommandEvent(BaseCommand Command) : IOptionalEvent;

public readonly record struct MasterJobSendCommand(CommandNames Name, params CustomDynamicData[] Data) : IMasterJobArgs;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers.Command.Messages.MessageSendCommand", Direction.ToServer)]
public sealed class MessageSendCommand : Message
{
    public CommandNames Name;
    public CustomDynamicDataHandler DataHandler = new();

    public override void Travel(Wire wire)
    {
        wire.Enum(ref Name);
        wire.Data(DataHandler);
    }
}
