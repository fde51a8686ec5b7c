namespace Tarnwick.Match.Client;

/// <summary>Plays sounds for what concerns the player, one at a time.</summary>
public sealed class MasterWorkerSoundHud(MasterWorkerPlayersHud players) : MasterWorkerAsync, IMasterWorkerOwnerId
{
    /// <summary>Seconds after joining in which nothing is played, because a returning player is told old news.</summary>
    const double QuietAfterJoining = 3;

    /// <summary>If sounds follow each other within these seconds, the later ones are softer.</summary>
    const double Crowd = 1.5;

    readonly HashSet<string> dead = [];
    AudioSource? source;
    MatchSound last;
    double lastTime = double.NegativeInfinity, upToDate = double.PositiveInfinity;
    bool hasToAct;

    public string OwnerId
    {
        get;
        set
        {
            field = value;
            upToDate = Process.Time + QuietAfterJoining;
        }
    } = "";

    public override Task ActiveMasterWorker()
    {
        MasterBroadcast.SubscripBroadcast(this, (TurnSpeakPlayerStartEvent turn) => Open(MatchSound.MyTurn, turn.ControllerId == OwnerId));
        MasterBroadcast.SubscripBroadcast(this, (TurnSpeakPlayerEndEvent _) => { hasToAct = false; });
        MasterBroadcast.SubscripBroadcast(this, (StartVotingForSpecificPlayerEvent vote) =>
            Open(MatchSound.VoteOpened, players.TakesPart && vote.ControllerId != OwnerId));
        MasterBroadcast.SubscripBroadcast(this, (EndVotingForSpecificPlayerEvent _) => { hasToAct = false; });
        MasterBroadcast.SubscripBroadcast(this, (VoteChangedEvent told) =>
        {
            if (told.Entity.ControllerId == OwnerId) hasToAct = told is { Vote: null, Reset: false };
        });
        MasterBroadcast.SubscripBroadcast(this, (TurnTimerChangedEvent turn) => Play(MatchSound.LastSeconds, hasToAct && turn.Time is > 0 and <= 3));
        MasterBroadcast.SubscripBroadcast(this, (EndVotingEvent _) => Play(MatchSound.VoteCounted, players.TakesPart));
        // Played for the player who is asked, and if he agrees also for the one who asked.
        MasterBroadcast.SubscripBroadcast(this, (SetPlayerRequestEvent told) => Play(MatchSound.Challenge, told.Request?.RequestAcceptor == OwnerId));
        MasterBroadcast.SubscripBroadcast(this, (AcceptRequestEvent told) => Play(MatchSound.Challenge, told.ControllerId == OwnerId));
        MasterBroadcast.SubscripBroadcast(this, (EventEntityPositionChanged told) => Play(MatchSound.Steps, MasterWorkerStepsHud.Walks(told)));
        MasterBroadcast.SubscripBroadcast(this, (CharacterCreatedEvent told) => told switch
        {
            { IsSyncOperation: true } => Task.CompletedTask,
            { Character: { Character.team: TeamNames.Citizen } role } => Play(MatchSound.CitizenDealt, role.ControllerId == OwnerId),
            { Character: { Character.team: TeamNames.Mafia } role } => Play(MatchSound.MafiaDealt, role.ControllerId == OwnerId),
            _ => Task.CompletedTask,
        });
        MasterBroadcast.SubscripBroadcast(this, (GoNightSuccessEvent _) => Play(MatchSound.Night));
        MasterBroadcast.SubscripBroadcast(this, (GoDaySuccessEvent _) => Play(MatchSound.Day));
        // A dead player who leaves is removed a second time, and moderators don't die.
        MasterBroadcast.SubscripBroadcast(this, (PlayerRemovedEvent told) =>
            Play(MatchSound.Death, told.PlayerType == PlayerTypeEnum.InGame && dead.Add(told.Player.ConnectionId)));
        MasterBroadcast.SubscripBroadcast(this, (PostGameProcessEvent over) => Celebrate(over.WinnerTeam));
        MasterBroadcast.SubscripBroadcast(this, (EventGameOverHyBirdSynced over) => Celebrate(ScriptedSides.Of(over.GameOverHyBirdData.WinnerGroup)));
        return Task.CompletedTask;
    }

    /// <summary>Called when the player can do something, while there is time for it.</summary>
    Task Open(MatchSound sound, bool concernsMe)
    {
        hasToAct = concernsMe;
        return Play(sound, concernsMe);
    }

    Task Celebrate(TeamNames winner) => winner switch
    {
        TeamNames.Citizen => Play(MatchSound.CityWins),
        TeamNames.Mafia => Play(MatchSound.MafiaWins),
        TeamNames.Independent => Play(MatchSound.IndependentWins),
        _ => Task.CompletedTask,
    };

    static bool NeedsPlayer(MatchSound sound) =>
        sound is MatchSound.CitizenDealt or MatchSound.MafiaDealt or MatchSound.MyTurn or MatchSound.VoteOpened or MatchSound.Challenge;

    async Task Play(MatchSound sound, bool concernsMe = true)
    {
        if (!concernsMe || Process.Time < upToDate) return;
        if (NeedsPlayer(sound)) Process.The<Device>().CallPlayer();
        // More important sounds aren't interrupted.
        if (source is { IsPlaying: true } && sound <= last) return;
        await MasterJobManager.DoJob(new MasterJobSetVolume(EnumSoundSourceType.Fx, sound != last && Process.Time - lastTime < Crowd ? .5f : 1));
        (last, lastTime) = (sound, Process.Time);
        source = (await MasterJobManager.DoJob(new MasterJobSoundPlay(EnumSoundSourceType.Fx, VellResources.GetAudio(new($"{sound}"))))).Source;
    }
}
