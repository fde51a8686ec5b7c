namespace Tarnwick.Tests.Content;

public class OutfitContentTests
{
    /// <summary>Reading the content checks that all its pictures exist. Whatever figures wear must also be an item that players can own.</summary>
    [Fact]
    public void OutfitsFillTwoTablesWithDifferentPeople()
    {
        var process = new GameProcess("content");
        var errors = new List<string>();
        process.Log.Written.Add(entry => errors.Add(entry.Text));
        process.Do(() =>
        {
            var bundle = new AssetBundle(Tarnwick.Engine.Content.Root);
            var outfits = DataFile.ReadFolder<OutfitCustom>("outfits").Values.ToArray();
            Assert.Equal(outfits.Length, outfits.DistinctBy(static outfit => outfit.id).Count());
            Assert.All(outfits, outfit =>
            {
                var item = bundle.LoadAsset<ItemObject>(AssetBundle.Item(outfit.id));
                Assert.Equal((outfit.displayName, "Outfit"), (item?.DisplayName, item?.Catalog));
                Assert.NotEmpty(item!.Description);
                var slots = new Figure().Parts.ToDictionary(static part => part.key, static part => part.value.Length);
                Assert.All(outfit.slots, slot => Assert.InRange(slot.elements!.Length, 1, slots[slot.type]));
            });
            // The bazaar sells each of these items.
            var clothes = DataFile.ReadFolder<ItemObject>("items").Values.Where(static item => item.Catalog == "Outfit");
            Assert.Equal(clothes.Select(static item => item.ItemId).Order(), outfits.Select(static outfit => outfit.id).Order());
            Assert.True(bundle.People.Count >= 24);
            Assert.Distinct(bundle.People.Select(static person => string.Join(' ', person.slots.SelectMany(static slot => slot.elements!))));
        });
        Assert.Empty(errors);
    }
}
