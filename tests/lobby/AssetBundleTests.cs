using Tarnwick.Lobby;

namespace Tarnwick.Tests.Lobby;

public class AssetBundleTests
{
    [Fact]
    public void One_bundle_is_open_until_it_is_unloaded()
    {
        var (process, clock) = (new GameProcess("phone"), new HandClock());
        clock.Add(process);
        process.Do(MasterJobManager.Init);
        clock.Await(process, new MasterWorkerAssetBundle().ActiveMasterWorker);
        T Ask<T>(IMasterJobArgs<T> job) where T : IMasterJobCallback => clock.Await(process, () => MasterJobManager.DoJob(job));

        Assert.False(Ask(new MasterJobGetAsset("1-1-0-1", "Outfit")).Success);
        Assert.False(Ask(new MasterJobInitAssetBundle("/nowhere")).Success);
        Assert.True(Ask(new MasterJobInitAssetBundle(Tarnwick.Engine.Content.Root)).Success);
        Assert.True(Ask(new MasterJobInitAssetBundle("/nowhere")).Success);

        Assert.Equal("1-1-0-1", Assert.IsType<OutfitCustom>(Ask(new MasterJobGetAsset("1-1-0-1", "Outfit")).Asset).id);
        Assert.IsType<ItemObject>(Ask(new MasterJobGetAsset("1-1-0-1", "Item")).Asset);
        Assert.IsType<ItemObject>(Ask(new MasterJobGetAssetFromVellResource(new VellResourcesObject("Items/Item(1-1-0-1).asset"), EnumItemType.ItemObject)).Asset);
        Assert.IsType<Picture>(Ask(new MasterJobGetAssetFromVellResource(new VellResourcesImage("icons/coin"), EnumItemType.Sprite)).Asset);
        Assert.False(Ask(new MasterJobGetAsset("1-1-0-1", "Emoji")).Success);
        Assert.False(Ask(new MasterJobGetAsset("../../secret", EnumItemType.Sprite)).Success);

        Ask(new MasterJobUnloadAllAssetBundles());
        Assert.False(Ask(new MasterJobGetAsset("1-1-0-1", "Outfit")).Success);
    }
}
