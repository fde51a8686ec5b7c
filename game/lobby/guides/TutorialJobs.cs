namespace Tarnwick.Lobby;

/// <summary>Tutorials that a player sees once. The backend stores these names.</summary>
public enum EnumSimpleTutorial
{
    Shop, GlobalChat, Menu, PlayWithFriends, Leaderboard, Custom, RandomMatch, Profile, MatchHistory, MainIntroduction, Training, InGameIntroWarning,
    InGameGetChallenge, InGameGiveChallenge,
}

public sealed class TutorialInfo(EnumSimpleTutorial tutorial)
{
    public EnumSimpleTutorial tutorial { get; } = tutorial;
    public bool isPassed { get; set; }
}

/// <summary>Shows a tutorial, unless the player had it before.</summary>
public readonly record struct MasterJobSimpleTutorial(EnumSimpleTutorial Tutorial) : IMasterJobArgs<MasterJobSimpleTutorialCallback>;

/// <param name="HadTutorial">Whether he had it before this was asked.</param>
public readonly record struct MasterJobSimpleTutorialCallback(bool HadTutorial) : IMasterJobCallback;

/// <summary>Recalls what the signed-in player has had.</summary>
public readonly record struct MasterJobFetchSimpleTutorial : IMasterJobArgs;

public readonly record struct MasterJobGetSimpleTutorialInfos : IMasterJobArgs<MasterJobGetSimpleTutorialInfosCallback>;
public readonly record struct MasterJobGetSimpleTutorialInfosCallback(TutorialInfo[]? TutorialInfos) : IMasterJobCallback;

/// <summary>Queues what a tutorial has to say, whether the player knows it or not. Served by the present scene.</summary>
public readonly record struct MasterJobShowSimpleTutorial(EnumSimpleTutorial Tag) : IMasterJobArgs;
