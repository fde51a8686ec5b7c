namespace Tarnwick.Match.Client;

/// <summary>Lets the player hear what concerns him, one thing at a time.</summary>
public sealed class MasterWorkerSoundHud(MasterWorkerPlayersHud players) : MasterWorkerAsync, IMasterWorkerOwnerId
{
    /// <summary>Seconds after his coming in which a player is told what he has missed. That is no news.</summary>
    const double CatchingUp = 3;

    /// <summary>Sounds that follow each other within so many seconds are a crowd, in which the later ones are softer.</summary>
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
            upToDate = Process.Time + CatchingUp;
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
        // Whoever is asked hears it, and whoever asked when the answer is yes.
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
        // A dead player who leaves is removed once more, and moderators are no deaths at all.
        MasterBroadcast.SubscripBroadcast(this, (PlayerRemovedEvent told) =>
            Play(MatchSound.Death, told.PlayerType == PlayerTypeEnum.InGame && dead.Add(told.Player.ConnectionId)));
        MasterBroadcast.SubscripBroadcast(this, (PostGameProcessEvent over) => Celebrate(over.WinnerTeam));
        MasterBroadcast.SubscripBroadcast(this, (EventGameOverHyBirdSynced over) => Celebrate(ScriptedSides.Of(over.GameOverHyBirdData.WinnerGroup)));
        return Task.CompletedTask;
    }

    /// <summary>The player can do something now, as long as his time lasts.</summary>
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

    async Task Play(MatchSound sound, bool concernsMe = true)
    {
        // What matters more is heard to its end.
        if (!concernsMe || Process.Time < upToDate || source is { IsPlaying: true } && sound <= last) return;
        await MasterJobManager.DoJob(new MasterJobSetVolume(EnumSoundSourceType.Fx, sound != last && Process.Time - lastTime < Crowd ? .5f : 1));
        (last, lastTime) = (sound, Process.Time);
        source = (await MasterJobManager.DoJob(new MasterJobSoundPlay(EnumSoundSourceType.Fx, VellResources.GetAudio(new($"{sound}"))))).Source;
    }
}
