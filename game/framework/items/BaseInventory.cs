namespace Tarnwick.Framework;

/// <summary>Arguments of a module that get the inventory's items.</summary>
public interface IInventoryModuleArgs<TItem>
{
    List<TItem> ItemList { get; set; }
}

/// <summary>A collection of items. Its modules work on all of them.</summary>
public class BaseInventory<TItem> where TItem : class, IItem
{
    ModulesHandler modules = new();

    public List<TItem> ItemLists { get; private set; } = [];

    /// <summary>Starts again with an empty collection.</summary>
    public virtual void Setup(params BaseModule[] modules) => (this.modules, ItemLists) = (new(modules), []);

    public virtual TItem? GetItem(string catalog, string itemId) => ItemLists.Find(item => item.Catalog == catalog && item.ItemId == itemId);

    public Task<TCallback> ModuleRequest<TArgs, TCallback>(TArgs iArgs)
        where TArgs : IModuleArgs<TCallback>, IInventoryModuleArgs<TItem> where TCallback : IModuleCallback
    {
        iArgs.ItemList = ItemLists;
        return modules.ModuleRequest(iArgs);
    }
}
