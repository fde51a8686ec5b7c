namespace Tarnwick.Framework;

/// <summary>A module's arguments that are told what is in the inventory.</summary>
public interface IInventoryModuleArgs<TItem>
{
    List<TItem> ItemList { get; set; }
}

/// <summary>A collection of items. Modules act on all of them together.</summary>
public class BaseInventory<TItem> where TItem : class, IItem
{
    ModulesHandler modules = new();

    public List<TItem> ItemLists { get; private set; } = [];

    /// <summary>Begins it anew, empty.</summary>
    public virtual void Setup(params BaseModule[] modules) => (this.modules, ItemLists) = (new(modules), []);

    public virtual TItem? GetItem(string catalog, string itemId) => ItemLists.Find(item => item.Catalog == catalog && item.ItemId == itemId);

    public Task<TCallback> ModuleRequest<TArgs, TCallback>(TArgs iArgs)
        where TArgs : IModuleArgs<TCallback>, IInventoryModuleArgs<TItem> where TCallback : IModuleCallback
    {
        iArgs.ItemList = ItemLists;
        return modules.ModuleRequest(iArgs);
    }
}
