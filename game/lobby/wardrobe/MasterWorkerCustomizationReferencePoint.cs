namespace Tarnwick.Lobby;

/// <summary>Opens the page of the wardrobe that another scene has asked for.</summary>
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
