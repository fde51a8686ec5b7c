namespace Tarnwick.Backend;

public enum TeamNames { Unknown, Citizen, Mafia, Independent, WatchMan }
