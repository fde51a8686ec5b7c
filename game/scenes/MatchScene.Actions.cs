namespace Tarnwick.Scenes;

// The match's memory of its nights, and their consequences for everybody.
public sealed partial class MatchScene
{
    readonly MasterWorkerInGameData gameData = new() { Links = [new MasterWorkerLinkInGameData()] };
    readonly MasterWorkerLinkInGameDataNetwork gameDataNetwork = new();
    readonly MasterWorkerGameEventsHandler gameEvents = new();
    readonly MasterWorkerActionManager actions = new();
    readonly MasterWorkerLinkActionManagerNetwork actionNetwork;

    void BindActions()
    {
        var actionLink = new MasterWorkerLinkActionManager();
        actions.Links = [actionLink, new MasterWorkerLinkActionManagerTest()];
        gameData.dataChangedEvent.Add(gameDataNetwork.InGameDataChangedCallback);

        actions.onActionAddedEvent.Add(attributeLink.ActionAddedCallback);
        actions.onActionAddedEvent.Add(actionNetwork.ActionAddedCallback);
        actions.onActionRemovedEvent.Add(attributeLink.ActionRemovedCallback);
        actions.onActionCanceledEvent.Add(actionNetwork.ActionCanceledCallback);
        actions.onActionSelectEvent.Add(actionNetwork.ActionSelectedCallback);
        actions.onChangePlayerAbilityActivation.Add(actionNetwork.ChangePlayerAbilityActivationCallback);
        actions.onHighlightAction.Add(actionNetwork.OnHighlightAction);
        actions.onNewActionAddedToPlayerEvent.Add(actionNetwork.OnNewActionAddedToPlayerCallback);
        actions.onActionRemovedFromPlayerEvent.Add(actionNetwork.OnActionRemovedFromPlayerCallback);
        actions.onSyncActionsForWorkerEvent.Add(actionNetwork.OnSyncActionsCallback);
        dayNight.onGoNightSuccessEvent.Add(actionLink.OnGoNight);
        dayNight.onGoNightSuccessEvent.Add(actionNetwork.OnGoNight);
        command.On(CommandNames.ActionSelect, From.Anybody, actionLink.Select);
        command.On(CommandNames.AddAction, From.Anybody, actionLink.Choose);
        command.On(CommandNames.RemoveAction, From.Anybody, actionLink.Withdraw);
    }
}
