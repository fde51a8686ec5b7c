namespace Tarnwick.Match.Systems;

/// <summary>The purpose of a countdown. Extra is a moderator's pause.</summary>
public enum TimerTag { PreGame, Turn, Breath, Extra, Hybird_PreGame }
