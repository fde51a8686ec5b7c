using System.ComponentModel.DataAnnotations;

namespace Tarnwick.Match.Systems;

/// <summary>
/// The guardian's own turn. If he is dead it lasts just as long, so that nobody notices; it is only left out if everybody saw him die by a gun.
/// </summary>
public sealed class NightTurn_Guardian : AwakeState
{
    bool isLeftOut;

    [Range(Least, Most)] public float? nightTurn_Guardian_Duration { get; init; }

    protected override GameVisualEffectTag? Light => GameVisualEffectTag.BlueFade;

    protected override bool ClearsMarks => false;
    protected override bool ShowsHandsAtTheEnd => false;
    protected override bool Talks(CharacterInformationObject role) => false;
    protected override bool Acts(CharacterInformationObject role) => role.characterName == CharacterNames.Guardian;
    protected override bool IsShown(CharacterInformationObject role) => false;

    public override async Task Start()
    {
        isLeftOut = await IsShot();
        if (isLeftOut) return;
        await WakeUp();
        await Countdown(nightTurn_Guardian_Duration ?? await TurnTime());
    }

    public override Task End() => isLeftOut ? Task.CompletedTask : Sleep();

    static async Task<bool> IsShot()
    {
        for (var shot = await GunShots.Count(); shot > 0; shot--)
            if (await GunShots.Target(shot) is { } target && (await DoJob(new MasterJobFindEntityCharacter(target))).Entity is
                { Character.characterName: CharacterNames.Guardian } role)
                return role.FindWorker<WorkerCharacterDead>() is { IsDead: true };
        return false;
    }
}
