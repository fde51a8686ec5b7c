namespace Tarnwick.Lobby;

/// <summary>Tutorials that a player sees only once. The backend stores these names.</summary>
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

/// <summary>Shows a tutorial, unless the player has already seen it.</summary>
public readonly record struct MasterJobSimpleTutorial(EnumSimpleTutorial Tutorial) : IMasterJobArgs<MasterJobSimpleTutorialCallback>;

/// <param name="HadTutorial">Whether he had already seen it.</param>
public readonly record struct MasterJobSimpleTutorialCallback(bool HadTutorial) : IMasterJobCallback;

/// <summary>Loads which tutorials the signed-in player has seen.</summary>
public readonly record struct MasterJobFetchSimpleTutorial : IMasterJobArgs;

public readonly record struct MasterJobGetSimpleTutorialInfos : IMasterJobArgs<MasterJobGetSimpleTutorialInfosCallback>;
public readonly record struct MasterJobGetSimpleTutorialInfosCallback(TutorialInfo[]? TutorialInfos) : IMasterJobCallback;

/// <summary>Queues a tutorial's steps, even if the player knows them. Answered by the present scene.</summary>
public readonly record struct MasterJobShowSimpleTutorial(EnumSimpleTutorial Tag) : IMasterJobArgs;
