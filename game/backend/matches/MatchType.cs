namespace Tarnwick.Backend;

public enum MatchType { Random, Party, Tornument }
