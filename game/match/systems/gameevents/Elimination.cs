namespace Tarnwick.Match.Systems;

/// <summary>How somebody leaves the game by day, before everybody's eyes, and what may keep him in it.</summary>
public static class Elimination
{
    /// <summary>An armour holds once.</summary>
    public static async Task<bool> ArmourHolds(Player player)
    {
        if (!Spend(await RoleOf(player), AttributesData.ATTRIBUTE_ARMORED_ARMOR)) return false;
        await Tell($"بازیکن {NameOf(player)} زره پوش است و از بازی خارج نخواهد شد اما زره خودرا از دست می دهد");
        return true;
    }

    /// <summary>So does a guardian's guard, and then he guards nobody any more.</summary>
    public static async Task<bool> GuardHolds(Player player)
    {
        var role = await RoleOf(player);
        if (!Spend(role, AttributesData.ATTRIBUTE_GUARDIAN_ARMOR)) return false;
        await Tell($"بازیکن {NameOf(player)} نگهبان است و از بازی خارج نخواهد شد اما توانایی خود را از دست می دهد");
        await RemoveAction(role!, "Guardian Guard");
        return true;
    }

    /// <summary>Takes him out of the game, and what he still holds with him.</summary>
    public static async Task Remove(Player player, string farewell)
    {
        var role = await RoleOf(player);
        if (role is not null) await MasterJobManager.DoJob(new MasterJobAddDeadPlayer(role.Character.team));
        await MasterJobManager.DoJob(new MasterJobRemovePlayer(player.ConnectionId, player.EntityId));
        await Tell(farewell);
        if (role is null) return;
        await RemoveAction(role, "Cititzen Fake Gun Shot");
        if (!await RemoveAction(role, "Cititzen Real Gun Shot")) return;
        // It is gone for the gunslinger too, though nobody fired it.
        var spent = (await MasterJobManager.DoJob(new MasterJobGetInGameData(InGameDataData.REAL_GUN_GIVE_COUNT))).Value?.intValue ?? 0;
        await MasterJobManager.DoJob(new MasterJobAddInGameData(InGameDataData.REAL_GUN_GIVE_COUNT, spent + 1));
    }

    /// <summary>Uses up one piece of a protection, if there is any.</summary>
    static bool Spend(EntityBaseCharacter? role, string protection)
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
