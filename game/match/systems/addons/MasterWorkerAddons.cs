namespace Tarnwick.Match.Systems;

/// <summary>The add-ons of a match. The scenario runs them on the server; the phones that see them repeat it.</summary>
[SystemTag("MasterWorker-Addon")]
public sealed class MasterWorkerAddons : MasterWorkerNetworkAsync
{
    public readonly MasterWorkerEvent<EventAddonAdded> eventAddonAdded = new();
    public readonly MasterWorkerEvent<EventAddonRemoved> eventAddonRemoved = new();
    public readonly MasterWorkerEvent<EventAddonExecuted> eventAddonExecuted = new();
    public readonly MasterWorkerEvent<EventAddonUnExecuted> eventAddonUnExecuted = new();

    readonly List<RuntimeAddon> activeAddons = [];

    public required IReadOnlyList<Template<Addon>> globalAddonsList { get; init; }

    /// <summary>Names of the match's add-ons: those of the deck, or else those that the scenario brings.</summary>
    public required Getter<List<string>> m_ListAddons { get; init; }

    /// <summary>Gets every add-on's object, for the scripts that let them act in turn.</summary>
    public required Getter<ListVariables?> localListAddonsList { get; init; }

    public RuntimeAddon[] GetAllActiveAddons() => [.. activeAddons];
    public RuntimeAddon? FindAddon(string name) => activeAddons.Find(addon => addon.AddonName == name);

    public async Task CollectInitialAddons()
    {
        foreach (var name in m_ListAddons.Get(new(Object))?.ToArray() ?? []) await AddAddon(name);
    }

    public async Task AddAddon(string name)
    {
        if (FindAddon(name) is not null || globalAddonsList.FirstOrDefault(addon => addon.Name == name) is not { } template)
        {
            Process.Log.Warning("Add-on", FindAddon(name) is null ? $"There is no add-on \"{name}\"." : $"Is Already Exist '{name}'!");
            return;
        }
        var addon = template.Copy();
        if (IsServer) await addon.InitAudience.Run(new(addon.Object), addon).IgnoreErrors();
        string[] audience = [.. addon.Object.List()?.OfType<string>().Distinct() ?? []];
        var added = new RuntimeAddon(addon, audience);
        activeAddons.Add(added);
        localListAddonsList.Get(new(Object))?.Add(addon.Object);
        eventAddonAdded.Announce(new(added, audience));
        Getter<List<string>> told = audience.ToList();
        if (addon.Object.Names() is not { } names) return;
        names["Id"] = name;
        names.Changed.Add(key => MasterBroadcast.Broadcast(
            new EventAddonLocalNamesChanged(added, names, names.Get<List<string>>(NetworkVariables.IgnoreParameters), key)).Detach(this));
        addon.Object.Add(new NetworkLocalNameVariables { Id = name, m_Audience = told, Message = static () => new MessageAddonNameVariablesChanged() });
        if (!names.Get<bool>("Sync-Local-List")) return;
        if (IsServer && addon.Object.List() is { } list)
            list.Changed.Add(now => MasterBroadcast.Broadcast(new EventAddonLocalListChanged(added, list, now.Change, now.Index)).Detach(this));
        addon.Object.Add(new NetworkLocalListVariables { m_Id = name, m_Audience = told, Message = static () => new MessageAddonListVariablesChanged() });
    }

    public void RemoveAddon(string name)
    {
        if (FindAddon(name) is not { } addon) return;
        activeAddons.Remove(addon);
        eventAddonRemoved.Announce(new(addon));
        addon.AddonSceneObject.Destroy();
    }

    public void ExecuteAddon(string name)
    {
        if (FindAddon(name) is not { } addon) return;
        addon.Addon.Execute.Start(new(addon.AddonSceneObject), addon.Addon);
        eventAddonExecuted.Announce(new(addon, addon.AudienceIds));
    }

    public void UnExecuteAddon(string name)
    {
        if (FindAddon(name) is not { } addon) return;
        addon.Addon.UnExecute.Start(new(addon.AddonSceneObject), addon.Addon);
        eventAddonUnExecuted.Announce(new(addon, addon.AudienceIds));
    }

    /// <summary>Passes a player's command to the add-on that it names, if he sees that one. His next command doesn't wait for the script.</summary>
    public void ReceiveCommand(Player sender, CustomDynamicDataHandler data) => Execute(sender, data).Detach(this);

    async Task Execute(Player sender, CustomDynamicDataHandler data)
    {
        if (FindAddon(data.Text("Addon-Name")) is not { } addon || !addon.AudienceIds.Contains(sender.ConnectionId)) return;
        var said = new SceneObject("Command") { Components = [new LocalNameVariables()] };
        said.Names()!.SetDynamicVariablesInLocalVariables([.. data.data]);
        said.Names()!["Sender-Id"] = sender.ConnectionId;
        addon.AddonSceneObject.Add(said);
        try { await addon.Addon.ReceiveCommand.Run(new(addon.AddonSceneObject, said), addon.Addon).IgnoreErrors(); }
        finally { said.Destroy(); }
    }
}
