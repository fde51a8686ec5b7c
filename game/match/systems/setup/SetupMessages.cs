/*
 * Carries a whole deck to a phone. Travel takes Deck apart into locals, passes them to the wire by
 * reference and builds a new Deck from them, so that values read from the wire end up in the
 * field.
 */
namespace Tarnwick.Match.Systems;

[Message("ServerSide.SyncFolder.Scripts.MasterWorkers._Setups.CharactersSetup.Messages.MessageSyncDeck", Direction.ToPhone)]
public sealed class MessageSyncDeck : Message
{
    /// <summary>
    /// Starts with an empty deck rather than null because Travel takes it apart before anything is
    /// read.
    /// </summary>
    public DeckInformation Deck = new("", [], default, []);

    public override void Travel(Wire wire)
    {
        var (name, roles, settings, addons) = Deck;
        var (speakingHead, speakTime, nightPhaseTime, defenceVotes, exitVotes) = settings;
        wire.Text(ref name);
        wire.List(ref roles, 4, static (Wire wire, ref CharacterNames role) => wire.Enum(ref role));
        wire.List(ref addons, 8, static (Wire wire, ref DeckInformationAddon addon) =>
        {
            var (id, setting) = addon;
            wire.Text(ref id);
            wire.Text(ref setting);
            // Without this, an id and setting read from the wire would stay in the locals.
            addon = new(id, setting);
        });
        wire.Int(ref speakingHead);
        wire.Int(ref speakTime);
        wire.Int(ref nightPhaseTime);
        wire.Float(ref defenceVotes);
        wire.Float(ref exitVotes);
        Deck = new(name, roles, new(speakingHead, speakTime, nightPhaseTime, defenceVotes, exitVotes), addons);
    }
}
