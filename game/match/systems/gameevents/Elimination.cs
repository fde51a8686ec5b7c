namespace Tarnwick.Match.Systems;

/// <summary>Takes a player out of the game by day, in front of everybody, and handles what can save him.</summary>
public static class Elimination
{
    /// <summary>Whether the player's armour saves him, which it does only once.</summary>
    public static async Task<bool> UseArmour(Player player)
    {
        if (!UseCharge(await RoleOf(player), AttributesData.ATTRIBUTE_ARMORED_ARMOR)) return false;
        await Tell($"بازیکن {NameOf(player)} زره پوش است و از بازی خارج نخواهد شد اما زره خودرا از دست می دهد");
        return true;
    }

    /// <summary>Whether a guardian is saved by his guard. After that he can't guard anybody.</summary>
    /// <param name="isShot">Whether he was shot, and not voted out.</param>
    public static async Task<bool> UseGuard(Player player, bool isShot = false)
    {
        var role = await RoleOf(player);
        if (!UseCharge(role, AttributesData.ATTRIBUTE_GUARDIAN_ARMOR)) return false;
        await Tell(isShot
            ? $"بازیکن {NameOf(player)} نگهبان بازی است و از بازی خارج نمی شود اما توانایی خود را از این پس از دست می دهد."
            : $"بازیکن {NameOf(player)} نگهبان است و از بازی خارج نخواهد شد اما توانایی خود را از دست می دهد");
        await RemoveAction(role!, ActionsData.GUARDIAN_GUARD_ACTION_NAME);
        return true;
    }

    /// <summary>Takes a player out of the game, with the gun that he may hold.</summary>
    public static async Task Remove(Player player, string farewell)
    {
        var role = await RoleOf(player);
        if (role is not null) await MasterJobManager.DoJob(new MasterJobAddDeadPlayer(role.Character.team));
        await MasterJobManager.DoJob(new MasterJobRemovePlayer(player.ConnectionId, player.EntityId));
        await Tell(farewell);
        if (role is null) return;
        await RemoveAction(role, ActionsData.CITITZEN_FAKEGUNSHOT_ACTION_NAME);
        if (!await RemoveAction(role, ActionsData.CITITZEN_REALGUNSHOT_ACTION_NAME)) return;
        // An unfired real gun counts as used by the gunslinger.
        var spent = (await MasterJobManager.DoJob(new MasterJobGetInGameData(InGameDataData.REAL_GUN_GIVE_COUNT))).Value?.intValue ?? 0;
        await MasterJobManager.DoJob(new MasterJobAddInGameData(InGameDataData.REAL_GUN_GIVE_COUNT, spent + 1));
    }

    /// <summary>Uses up one charge of a protection, if there is any.</summary>
    static bool UseCharge(EntityBaseCharacter? role, string protection)
    {
        if (role?.FindWorker<WorkerAttribute>()?.FindAttribute(protection) is not { Current: >= 1 } attribute) return false;
        attribute.Decrease(1);
        return true;
    }

    static async Task<EntityBaseCharacter?> RoleOf(Player player) =>
        (await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(player.ConnectionId))).Entity;

    static string NameOf(Player player) => Markup.Escape(player.DisplayName);

    static Task Tell(string text) => MasterJobManager.DoJob(new MasterJobCreateCustomPopup(text));

    static async Task<bool> RemoveAction(EntityBaseCharacter role, string action) =>
        (await MasterJobManager.DoJob(new MasterJobRemoveActionFromWorker(role.ControllerId, role.EntityId, action))).Success;
}
