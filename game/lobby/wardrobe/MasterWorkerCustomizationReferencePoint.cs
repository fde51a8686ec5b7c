namespace Tarnwick.Lobby;

/// <summary>Opens the view of the wardrobe to which the player has gone from elsewhere.</summary>
public sealed class MasterWorkerCustomizationReferencePoint : MasterWorkerAsync
{
    public readonly Signal
        onEmojiCustomByReferenceOpenEvent = new(), onCustomEditByReferenceOpenEvent = new(), onGiftCodeByReferenceOpenEvent = new();

    public override Task ActiveMasterWorker() => Task.CompletedTask;

    public void Init() => Run(async me =>
    {
        await me.Seconds(.25);
        switch ((await MasterJobManager.DoJob(new MasterJobGetLastReference(Remove: true))).Tag)
        {
            case ReferenceTag.EmojiCustom: onEmojiCustomByReferenceOpenEvent.Raise(); break;
            case ReferenceTag.OutfitEditCustom: onCustomEditByReferenceOpenEvent.Raise(); break;
            case ReferenceTag.GiftCode: onGiftCodeByReferenceOpenEvent.Raise(); break;
        }
    });
}
