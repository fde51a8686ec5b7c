namespace Tarnwick.Lobby;

/// <summary>The lobby's buttons that open pages of the wardrobe.</summary>
public sealed class MasterWorkerLobbyReferencePoint : MasterWorkerAsync
{
    public override Task ActiveMasterWorker() => Task.CompletedTask;

    public void OnReferenceCall(int refIndex) => MasterJobManager.DoJob(new MasterJobGoToReference((ReferenceTag)refIndex)).Detach(this);

    public void OnOpenEmojiCustom() => OnReferenceCall((int)ReferenceTag.EmojiCustom);
    public void OnOpenOutfitBundleCustom() => OnReferenceCall((int)ReferenceTag.OutfitBundleCustom);
    public void OnOpenOutfitEditCustom() => OnReferenceCall((int)ReferenceTag.OutfitEditCustom);
}
