namespace Tarnwick.Match.Systems;

/// <summary>Takes the deck from the match server on a phone.</summary>
public sealed class MasterWorkerLinkCharacterSetup : MasterWorkerLink<MasterWorkerCharacterSetup>
{
    protected override void OnSetup() => MessageManager.SubscribeReusable<MessageSyncDeck>(this, told => Worker.SetDeck(told.Deck));
}
