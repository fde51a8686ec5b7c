namespace Tarnwick.Match.Systems;

/// <summary>Takes whoever is voted out from the game, unless his armour or his guard holds once more.</summary>
public sealed class KillSomeBody : MatchState
{
    const string RealGunsSpent = "REAL_GUN_GIVE_COUNT";

    public override async Task Start()
    {
        if (await GetVotedOut() is not { } player) return;
        var role = await RoleOf(player);
        if (Spend(role, AttributesData.ATTRIBUTE_ARMORED_ARMOR))
            await ShowPopup($"بازیکن {NameOf(player)} زره پوش است و از بازی خارج نخواهد شد اما زره خودرا از دست می دهد");
        else if (Spend(role, AttributesData.ATTRIBUTE_GUARDIAN_ARMOR))
        {
            await ShowPopup($"بازیکن {NameOf(player)} نگهبان است و از بازی خارج نخواهد شد اما توانایی خود را از دست می دهد");
            await RemoveAction(role!, "Guardian Guard");
        }
        else await Remove(player, role);
        await TakeABreath(10);
    }

    /// <summary>Uses up one piece of a protection, if there is any.</summary>
    static bool Spend(EntityBaseCharacter? role, string protection)
    {
        if (role?.FindWorker<WorkerAttribute>()?.FindAttribute(protection) is not { Current: >= 1 } attribute) return false;
        attribute.Decrease(1);
        return true;
    }

    static async Task Remove(Player player, EntityBaseCharacter? role)
    {
        if (role is not null) await DoJob(new MasterJobAddDeadPlayer(role.Character.team));
        await DoJob(new MasterJobRemovePlayer(player.ConnectionId, player.EntityId));
        await ShowPopup($"بازیکن {NameOf(player)} از بازی خارج شد");
        if (role is null) return;
        await RemoveAction(role, "Cititzen Fake Gun Shot");
        if (!await RemoveAction(role, "Cititzen Real Gun Shot")) return;
        // It is gone for the gunslinger too, though nobody fired it.
        var spent = (await DoJob(new MasterJobGetInGameData(RealGunsSpent))).Value?.intValue ?? 0;
        await DoJob(new MasterJobAddInGameData(RealGunsSpent, spent + 1));
    }

    static async Task<bool> RemoveAction(EntityBaseCharacter role, string action) =>
        (await DoJob(new MasterJobRemoveActionFromWorker(role.ControllerId, role.EntityId, action))).Success;
}
