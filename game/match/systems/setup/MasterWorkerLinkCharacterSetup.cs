namespace Tarnwick.Match.Systems;

/// <summary>Lets a phone know the deck that the match server deals.</summary>
public sealed class MasterWorkerLinkCharacterSetup : MasterWorkerLink<MasterWorkerCharacterSetup>
{
    protected override void OnSetup() => MessageManager.SubscribeReusable<MessageSyncDeck>(this, told => Worker.SetDeck(told.Deck));
}
