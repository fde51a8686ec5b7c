using System.Numerics;
using Store = Tarnwick.Framework.Stores.Store;

namespace Tarnwick.Devtools;

/// <summary>Asks how fast somebody walks with everything that he carries.</summary>
sealed record GetPaceModuleArgs(StatsCatalogGroup Stats) : IModuleArgs<GetPaceModuleCallback>, IInventoryModuleArgs<ItemObject>
{
    public List<ItemObject> ItemList { get; set; } = [];
}

readonly record struct GetPaceModuleCallback(bool Success, float Pace) : IModuleCallback;

sealed class GetPaceModule : BaseModule<GetPaceModuleArgs, GetPaceModuleCallback>
{
    const string Pace = nameof(Pace);

    public override Task<GetPaceModuleCallback> Execute(GetPaceModuleArgs iArgs)
    {
        var pace = new BaseStat(new StatHandler(iArgs.Stats.DefaultStats).GetStat(Pace)?.BaseValue ?? 0);
        foreach (var item in iArgs.ItemList)
            if (iArgs.Stats.FindStatWithId(item.ItemId, Pace) is var (id, stat))
                pace.AddModifier(new(stat.Value, Enum.Parse<StatModType>(id[(Pace.Length + 1)..]), item));
        return Task.FromResult(new GetPaceModuleCallback(true, pace.Value));
    }
}

/// <summary>A place on the stall's carpet, with the item there.</summary>
sealed class Ware : Sprite
{
    readonly Label price = new() { Style = Styles.NamePlate };

    public Ware(float x)
    {
        Position = new(x, .6f, 0);
        Height = 1.3f;
        Tag = new Row { Style = Panels.NamePlate, Spacing = 10, Children = [price, new Image("icons/boot") { Size = new(40), Tint = Palette.SaffronLight }] };
        Put(null, 0);
    }

    /// <summary>Shows the price in steps.</summary>
    public Widget Tag { get; }
    public ItemObject? Item { get; private set; }
    public int Price { get; private set; }

    public bool IsInReach { set => Height = value ? 1.7f : 1.3f; }

    public void Put(ItemObject? item, int cost)
    {
        Item = item;
        Price = cost;
        Picture = item?.Icon?.Path;
        price.Text = $"{cost}";
        Active = Tag.Active = item is not null;
    }
}

/// <summary>A stall with three items: the first and the last of the shelf, and one from between. They are paid with steps.</summary>
sealed class Stall
{
    readonly Store store = VellResources.GetStores()[0];
    readonly Dictionary<string, ItemObject> items;
    IntSequence shelf = null!;
    int left;

    public Stall()
    {
        items = GameProcess.Current.The<Resources>().All<ItemObject>().Where(item => item.Catalog == store.Catalog).ToDictionary(static item => item.ItemId);
        Fill();
    }

    public string Name => store.DisplayName;
    public string Catalog => store.Catalog;
    public Ware[] Places { get; } = [new(3), new(0), new(-3)];

    public void Fill()
    {
        (shelf, left) = (new(0, 1, store.Items.Length, Name), store.Items.Length);
        foreach (var place in Places) Lay(place);
    }

    /// <summary>Sells the item at a place, and replaces it if there is another one.</summary>
    public ItemObject Sell(Ware place)
    {
        var sold = place.Item!;
        Lay(place);
        return sold;
    }

    void Lay(Ware place)
    {
        if (left == 0)
        {
            place.Put(null, 0);
            return;
        }
        var number = left / 2;
        if (place == Places[0]) shelf.PopFromHead(out number, remove: true);
        else if (place == Places[^1]) shelf.PopFromTail(out number, remove: true);
        else number = shelf.PickElement(number, remove: true);
        left--;
        place.Put(items[store.Items[number].ItemId], store.Items[number].Price);
    }

    /// <summary>The item within reach of somebody at this position.</summary>
    public Ware? Nearest(SceneObject to) =>
        to.GetClosestTarget(Places.Where(static place => place.Item is not null)) is { } near
            && Vector3.Distance(near.WorldPosition, to.WorldPosition) < 2.6f ? near : null;
}
