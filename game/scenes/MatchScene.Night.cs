namespace Tarnwick.Scenes;

// Actions by night, guns by day, and gestures.
public sealed partial class MatchScene
{
    readonly MasterWorkerIndicator indicator = new();
    readonly MasterWorkerLinkIndicatorNetwork indicatorNetwork = new();

    void BindNight()
    {
        var indicatorLink = new MasterWorkerLinkIndicator();
        indicator.Links = [indicatorLink];
        indicator.onSendListIndicator.Add(indicatorNetwork.SendListIndicator);
        command.On(CommandNames.RequestForIndicatorList, From.TheLiving, indicatorLink.Ask, senderKey: "ControllerId");
    }

    /// <summary>The huds for the night and for gestures, and their widgets at the foot of the screen and at the table.</summary>
    /// <param name="atHand">Buttons for what the player can do by day, such as firing a gun.</param>
    (Widget[] Panels, UiContentButtonStatusEffect Reactions, Image Lids, Canvas Above) Night(
        MasterWorkerPlayersHud seats, Panel table, RulingPanel orders, TurnPanel turn, Row atHand, MasterWorkerAbilityHud? abilities,
        MasterWorkerCharacterHud character)
    {
        var (night, acts, reactions) = (new NightPanel(), new ActionsPanel(), new UiContentButtonStatusEffect());
        atHand.Add(acts.dayActions);
        var (bag, list) = (new EmojiBagView(), new IndicatorView());
        // In a wide window the moon would hang before a sleeper's face.
        var lids = new Image { Anchor = Anchor.Fill, Fit = Fit.Cover }
            .Shaped(static (lids, isWide) => lids.Picture = isWide ? "room/sleep-wide" : "room/sleep");
        var above = new Canvas("Choices") { Order = 13, KeepSafe = true, Children = [bag, list] };

        var choices = new MasterWorkerIndicatorHud(list);
        var actions = new MasterWorkerActionManagerHud(acts, orders, choices, seats);
        var bubbles = new MasterWorkerHudMiniPopup(above, atHand);
        var gestures = new MasterWorkerGesturesHud(reactions, bag, new TargetCoverView(), turn.opinions, table);
        var sleep = new MasterWorkerNightHud(night, lids, table, seats, actions, abilities);
        sleep.onNeeded.Add(character.MakeWay);
        actions.onLastChance.Add(character.MakeWay);
        actions.onActionHudErrored.Add(error => bubbles.Explain(error.Action.Button, error.Message));
        actions.onActionExplained.Add(told => bubbles.Explain(
            told.Action.Button, "Action Description", told.Seconds, told.IsOver, told.Action.HudInfo.descriptions));
        abilities?.onRefused.Add(refused => bubbles.Explain(refused.Icon, refused.Message));
        abilities?.onExplained.Add(explained => bubbles.Explain(
            explained.Icon, explained.Message, 5, isOver: () => !explained.Icon.IsSelected, panel: turn));
        abilities?.onRoleAsked.Add(asked => choices.RunListIndicator(asked.Roles, asked.Choose).Detach(choices));
        seats.onEntityTouch.Add(gestures.Touch);
        huds.AddRange(
        [
            choices, actions, bubbles, gestures,
            sleep,
            new MasterWorkerStatusEffectHud(seats),
            new MasterWorkerHudPlayerInterAction(),
            new MasterWorkerGameSoundController(seats),
        ]);
        return ([night, acts.withdrawRow, acts], reactions, lids, above);
    }
}
