using System.ComponentModel.DataAnnotations;
using static Tarnwick.Backend.CharacterNames;
using static Tarnwick.Match.Systems.ActionsData;
using static Tarnwick.Match.Systems.AttributesData;

namespace Tarnwick.Match.Systems;

/// <summary>Starts a night, and gives each role its resources for it.</summary>
public class StartNight : MatchState
{
    public bool canExecuteActions { get; init; }
    [Range(Least, Most)] public float nightDurationTime { get; init; } = 30;

    /// <summary>Whether a message is shown before the first night with actions.</summary>
    public bool showPopup { get; init; }
    public string nightMessage { get; init; } = "";

    public override async Task Init()
    {
        await base.Init();
        await ClearStatusEffects();
        foreach (var player in await GetPlayers(alive: true))
            if (await RoleOf(player) is { } role) await DoJob(new MasterJobRemoveAttributeFromWorker(role.EntityId, ATTRIBUTE_SILENCE));
        if (showPopup && await Day() == 1) await ShowPopup(nightMessage);
        await DoJob(new MasterJobGCRun());
    }

    public override async Task Start()
    {
        await DoJob(new MasterJobGoNight(nightDurationTime, canExecuteActions && await Day() >= 1));
        foreach (var player in await GetPlayers(alive: true))
        {
            if (await RoleOf(player) is not { } role) continue;
            if (role.Character.team == TeamNames.Mafia) await DoJob(new MasterJobChangeChannel(player.ConnectionId, GameChannel.Night_Mafia));
            if (role.FindWorker<WorkerAttribute>() is not { } attributes) continue;
            foreach (var (name, amount) in await Resources(role.Character.characterName, attributes)) attributes.SetAttribute(name, amount);
            // Set again even if unchanged, so that the player's phone is told each night.
            if (attributes.HaveAttribute(ATTRIBUTE_AMO, 0)) attributes.SetAttribute(ATTRIBUTE_AMO, attributes.GetAttributeValue(ATTRIBUTE_AMO));
        }
    }

    protected static async Task<int> Day() => (await DoJob(new MasterJobGetDayNumber())).DayNumber;

    protected static Task<int> Left(CharacterNames role, string action) => ActionsCountData.GetCharacterActionCurrentCount(role, action);

    protected static readonly (string, float)[] usual = [(ATTRIBUTE_ENERGY, 1), (ATTRIBUTE_MANA, 1), (ATTRIBUTE_VISIBLE_FOR_DETECTIVE, 1)];

    protected virtual async Task<(string Name, float Amount)[]> Resources(CharacterNames role, WorkerAttribute attributes) => role switch
    {
        Doctor => [(ATTRIBUTE_ENERGY, await Left(Doctor, DOCTOR_HEALTH_ACTION_NAME))],
        // The sniper keeps the bullets that he was given at the start. They must not depend on other players' shots.
        Sniper => [],
        _ => usual,
    };
}

/// <summary>For matches with guns: first takes back those that weren't fired.</summary>
public sealed class StartNight_GunSlinger : StartNight
{
    public override async Task Start()
    {
        await CollectGuns();
        await base.Start();
    }

    static async Task CollectGuns()
    {
        foreach (var player in await GetPlayers(alive: false))
        {
            if (await RoleOf(player) is not { } role) continue;
            var isLoaded = role.FindWorker<WorkerAttribute>()?.HaveAttribute(ATTRIBUTE_BULLET, 1) ?? false;
            await RemoveGun(role, CITITZEN_FAKEGUNSHOT_ACTION_NAME);
            if (!await RemoveGun(role, CITITZEN_REALGUNSHOT_ACTION_NAME)) continue;
            if (isLoaded) await DoJob(new MasterJobAddInGameData(InGameDataData.REAL_GUN_SHOT_WASTED, true));
            var given = (await DoJob(new MasterJobGetInGameData(InGameDataData.REAL_GUN_GIVE_COUNT))).Value?.intValue ?? 0;
            await DoJob(new MasterJobAddInGameData(InGameDataData.REAL_GUN_GIVE_COUNT, given + 1));
        }
    }

    static async Task<bool> RemoveGun(EntityBaseCharacter role, string gun) =>
        (await DoJob(new MasterJobRemoveActionFromWorker(role.ControllerId, role.EntityId, gun))).Success;

    protected override async Task<(string Name, float Amount)[]> Resources(CharacterNames role, WorkerAttribute attributes)
    {
        switch (role)
        {
            case Doctor:
                return [(ATTRIBUTE_ENERGY, await Left(Doctor, DOCTOR_HEALTH_ACTION_NAME))];
            case Guardian:
                return [(ATTRIBUTE_ENERGY, await Left(Guardian, GUARDIAN_GUARD_ACTION_NAME))];
            // The commando keeps his bullets, too.
            case Commando:
                return [];
            case Gunslinger:
                // His real guns are his own, too. Fake ones only serve to hide them, so they end with them.
                var guns = await Day() == 0 ? await GunShots.EachHas() : attributes.GetAttributeValue(ATTRIBUTE_AMO);
                return [(ATTRIBUTE_AMO, guns), (ATTRIBUTE_ENERGY, guns > 0 ? 2 : 0)];
            default:
                return usual;
        }
    }
}
