namespace Tarnwick.Match.Server;

public enum TeamNames { Unknown, Citizen, Mafia, Independent, WatchMan }
