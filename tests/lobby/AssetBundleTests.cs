namespace Tarnwick.Tests.Lobby;

public class AssetBundleTests
{
    [Fact]
    public void ABundleStaysOpenUntilItIsUnloaded()
    {
        var (process, clock) = (new GameProcess("phone"), new HandClock());
        clock.Add(process);
        process.Do(MasterJobManager.Init);
        clock.Await(process, new MasterWorkerAssetBundle().ActiveMasterWorker);
        Assert.False(clock.Ask(process, new MasterJobGetAsset("1-1-0-1", "Outfit")).Success);
        Assert.False(clock.Ask(process, new MasterJobInitAssetBundle("/nowhere")).Success);
        Assert.True(clock.Ask(process, new MasterJobInitAssetBundle(Tarnwick.Engine.Content.Root)).Success);
        Assert.True(clock.Ask(process, new MasterJobInitAssetBundle("/nowhere")).Success);

        Assert.Equal("1-1-0-1", Assert.IsType<OutfitCustom>(clock.Ask(process, new MasterJobGetAsset("1-1-0-1", "Outfit")).Asset).id);
        Assert.IsType<ItemObject>(clock.Ask(process, new MasterJobGetAsset("1-1-0-1", "Item")).Asset);
        Assert.IsType<ItemObject>(clock.Ask(process,
            new MasterJobGetAssetFromVellResource(new VellResourcesObject("Items/Item(1-1-0-1).asset"), EnumItemType.ItemObject)).Asset);
        Assert.IsType<Picture>(clock.Ask(process, new MasterJobGetAssetFromVellResource(new VellResourcesImage("icons/coin"), EnumItemType.Sprite)).Asset);
        Assert.False(clock.Ask(process, new MasterJobGetAsset("1-1-0-1", "Emoji")).Success);
        Assert.False(clock.Ask(process, new MasterJobGetAsset("../../secret", EnumItemType.Sprite)).Success);

        clock.Ask(process, new MasterJobUnloadAllAssetBundles());
        Assert.False(clock.Ask(process, new MasterJobGetAsset("1-1-0-1", "Outfit")).Success);
    }
}
