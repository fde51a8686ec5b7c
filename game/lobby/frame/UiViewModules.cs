namespace Tarnwick.Lobby;

public readonly record struct ModuleUiOpenViewArgs(UIViewGroupInfo[] GroupInfos, UIOpenInfo OpenInfo) : IModuleArgs<ModuleUiOpenViewCallback>;
public readonly record struct ModuleUiOpenViewCallback(bool Success, UiViewInfo? Info) : IModuleCallback;

/// <summary>Shows a view that is hidden.</summary>
public sealed class ModuleUiOpenView : BaseModule<ModuleUiOpenViewArgs, ModuleUiOpenViewCallback>
{
    public override Task<ModuleUiOpenViewCallback> Execute(ModuleUiOpenViewArgs iArgs)
    {
        var (group, tag, instant) = iArgs.OpenInfo;
        var found = iArgs.GroupInfos.Find(group, tag);
        if (found is not { view: { IsHidden: true } view }) return Task.FromResult(new ModuleUiOpenViewCallback(false, found));
        if (found.show is { } show) show();
        else view.Show();
        if (instant && view.IsVisible) view.ShowNow();
        return Task.FromResult(new ModuleUiOpenViewCallback(view.IsVisible, found));
    }
}

public readonly record struct ModuleUiCloseViewArgs(UIViewGroupInfo[] GroupInfos, UICloseInfo CloseInfo) : IModuleArgs<ModuleUiCloseViewCallback>;
public readonly record struct ModuleUiCloseViewCallback(bool Success, UiViewInfo? Info) : IModuleCallback;

/// <summary>Hides a view that is visible.</summary>
public sealed class ModuleUiCloseView : BaseModule<ModuleUiCloseViewArgs, ModuleUiCloseViewCallback>
{
    public override Task<ModuleUiCloseViewCallback> Execute(ModuleUiCloseViewArgs iArgs)
    {
        var (group, tag, instant) = iArgs.CloseInfo;
        var found = iArgs.GroupInfos.Find(group, tag);
        if (found is not { view: { IsVisible: true } view }) return Task.FromResult(new ModuleUiCloseViewCallback(false, found));
        if (instant) view.HideNow();
        else view.Hide();
        return Task.FromResult(new ModuleUiCloseViewCallback(true, found));
    }
}

static class UiViewGroups
{
    /// <summary>Finds a view. If several groups have the same name, the first is used.</summary>
    public static UiViewInfo? Find(this UIViewGroupInfo[] groups, string group, string tag)
    {
        var found = Array.Find(Array.Find(groups, known => known.group == group)?.infos ?? [], info => info.tag == tag);
        if (found is null) GameProcess.Current.Log.Warning("Views", $"There is no view {group}/{tag}.");
        return found;
    }
}
