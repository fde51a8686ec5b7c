namespace Tarnwick.Match.Client;

/// <summary>Shows a card for each add-on that the player knows of.</summary>
public sealed class MasterWorkerAddonsHud(Row hudParent) : MasterWorkerAsync
{
    readonly Dictionary<string, AddonHudInfo> looks = AddonHudInfo.All;
    readonly Dictionary<string, AddonCard> addonsHud = [];

    /// <summary>The player wants to read about this add-on.</summary>
    public readonly Signal<string> onAddonTouched = new();

    public override Task ActiveMasterWorker() => Task.CompletedTask;

    public override Task InactiveMasterWorker()
    {
        foreach (var card in addonsHud.Values) card.Destroy();
        addonsHud.Clear();
        return Task.CompletedTask;
    }

    public void CreateAddonContent(RuntimeAddon addon)
    {
        if (!looks.TryGetValue(addon.AddonName, out var look))
        {
            Process.Log.Warning("Add-on", $"No icon or text is defined for {addon.AddonName}.");
            look = new() { title = addon.AddonName };
        }
        DestroyAddonContent(addon);
        hudParent.Add(addonsHud[addon.AddonName] = new(addon, look) { Pressed = () => onAddonTouched.Raise(addon.AddonName) });
    }

    public void DestroyAddonContent(RuntimeAddon addon)
    {
        if (addonsHud.Remove(addon.AddonName, out var card)) card.Destroy();
    }

    public string[] GetAllAddons() => [.. addonsHud.Keys];
}
