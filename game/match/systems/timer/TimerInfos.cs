namespace Tarnwick.Match.Systems;

/// <summary>What a countdown counts. Extra is the moderator's pause.</summary>
public enum TimerTag { PreGame, Turn, Breath, Extra, Hybird_PreGame }
