namespace Tarnwick.Scenes;

// Shows phones what scripts give to players and to the match.
public sealed partial class MatchScene
{
    /// <summary>The huds of a scripted match, and their widgets at the foot, in the hand and at the head of the screen. Empty without scripts.</summary>
    (MasterWorkerAbilityHud? Abilities, Widget[] Foot, Widget[] AtHand, Widget[] Head) Holdings(MasterWorkerPlayersHud seats,
        MasterWorkerCharacterHud character)
    {
        if (scriptSystems is []) return (null, [], [], []);
        var (panel, cards) = (new AbilitiesPanel(), new Row("Add-ons") { Spacing = 12, Grow = 1 });
        var abilities = new MasterWorkerAbilityHud(panel, seats);
        var buffs = new MasterWorkerBuffHud(seats);
        character.onStatusChanged.Add(buffs.ShowRoles);
        var addons = new MasterWorkerAddonsHud(cards) { Links = [new MasterWorkerLinkAddonsHud()] };
        addons.onAddonTouched.Add(character.ShowAddon);
        huds.AddRange(
        [
            buffs,
            new MasterWorkerMatesHud(seats),
            abilities,
            addons,
        ]);
        return (abilities, [panel], [panel.atHand], [cards]);
    }
}
