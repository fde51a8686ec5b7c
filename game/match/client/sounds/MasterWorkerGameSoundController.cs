namespace Tarnwick.Match.Client;

/// <summary>Plays the sounds of the night, softly for players who talk at that time.</summary>
public sealed class MasterWorkerGameSoundController(MasterWorkerPlayersHud players) : MasterWorkerAsync, IMasterWorkerOwnerId
{
    const float VolumeWhileTalking = .25f, UsualVolume = .3f;

    readonly VellSoundPlayer nightBackgroundSound = new(EnumSoundSourceType.Background, new("Crickets"), loop: true);

    public string OwnerId { get; set; } = "";

    public override Task ActiveMasterWorker()
    {
        MasterBroadcast.SubscripBroadcast(this, (GoNightSuccessEvent _) => NightBackgroundSound());
        MasterBroadcast.SubscripBroadcast(this, (GoDaySuccessEvent _) => DoneNightSounds());
        // Scripted matches can end by night, without a day that would stop the sounds.
        MasterBroadcast.SubscripBroadcast(this, (EventGameOverHyBirdSynced _) => DoneNightSounds());
        return Task.CompletedTask;
    }

    /// <summary>Stops the sounds when the player leaves by night.</summary>
    public override Task InactiveMasterWorker() => DoneNightSounds();

    async Task NightBackgroundSound()
    {
        if ((await MasterJobManager.DoJob(new MasterJobFindEntityCharacter(OwnerId))).Entity is not { Character.team: var team }) return;
        if (team == TeamNames.Mafia && players.TakesPart)
            await MasterJobManager.DoJob(new MasterJobSetVolume(EnumSoundSourceType.Background, VolumeWhileTalking));
        nightBackgroundSound.Play();
    }

    static async Task DoneNightSounds()
    {
        await MasterJobManager.DoJob(new MasterJobSetVolume(EnumSoundSourceType.Background, UsualVolume));
        await MasterJobManager.DoJob(new MasterJobSoundStop(EnumSoundSourceType.Background));
    }
}
