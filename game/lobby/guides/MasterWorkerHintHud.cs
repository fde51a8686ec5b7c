namespace Tarnwick.Lobby;

/// <summary>Leads the player to what the backend calls new on a screen, until he has seen it.</summary>
public sealed class MasterWorkerHintHud : MasterWorkerAsync
{
    /// <summary>The backend's name for the screen; without one it isn't asked.</summary>
    public string sceneName { get; init; } = "";
    public required IReadOnlyList<Hint> hints { get; init; }
    public required IReadOnlyList<HintHud> hintsHud { get; init; }

    public HintController Controller => field ??= new(hints, hintsHud);

    public override Task ActiveMasterWorker()
    {
        Controller.HintReachedEvent += OnHintReachedCallback;
        Controller.InActiveAllHints();
        if (sceneName.Length > 0) ActiveHints().Detach(this);
        return Task.CompletedTask;
    }

    public override Task InactiveMasterWorker()
    {
        Controller.HintReachedEvent -= OnHintReachedCallback;
        return Task.CompletedTask;
    }

    async Task ActiveHints()
    {
        await Later.WhenDrawn();
        if (await VellApi.GetHints("Scene", sceneName) is null) await VellApi.SyncHints();
        foreach (var hint in await VellApi.GetHints("Scene", sceneName) ?? [])
            if (PublicHintReachedBefore(hint)) continue;
            else if (Controller.FindHintHud(hint.Tag) is { } hud) Controller.ActiveHint(hud.directory);
            else Process.Log.Error("Hints", $"Hint hud is null: {hint.Tag}");
    }

    /// <summary>Whether a hint for all players was already seen. The phone remembers it by its version.</summary>
    bool PublicHintReachedBefore(HintInfo hint) =>
        hint.Type == "Public" && Process.The<Preferences>().Get($"PublicHintVersion-{hint.Tag}") == hint.Version;

    void OnHintReachedCallback(string lTag)
    {
        if (Controller.FindHintHud(lTag) is { } hud && Controller.ReachHint(hud.directory) && sceneName.Length > 0)
            VellApi.ReachHint(sceneName, lTag).Detach(this);
    }
}
