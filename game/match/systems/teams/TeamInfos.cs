namespace Tarnwick.Match.Systems;

/// <summary>A part of a team that acts together at night.</summary>
public enum EnumTeamGroups { Group_A, Group_B, Group_C }
